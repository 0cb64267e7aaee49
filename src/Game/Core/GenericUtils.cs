namespace Vantrel.Game.Core;

/// <summary>Small things that all subjects need.</summary>
public static class GenericUtils
{
    private const string ID_ALPHABET = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890_-";

    /// <summary>Of characters, items and buildings. Nobody can guess it.</summary>
    public static string GetUniqueId(int length = 12, string mask = ID_ALPHABET) => ""; // not built yet

    /// <summary>As 32 lower-case hexadecimal digits.</summary>
    public static string GetMD5(this string text) => ""; // not built yet

    /// <summary>1 or −1.</summary>
    public static int GetNegativePositive() => 1; // not built yet

    public static Color SetAlpha(this Color color, float alpha) => color with { A = alpha };

    /// <summary>With a sign in front: "+5", "-5", "+0".</summary>
    public static string ToBonusString<T>(this T value, string format = "N0") where T : INumber<T> => ""; // not built yet

    /// <summary>The sum, or the largest number when it doesn't fit.</summary>
    public static int Increase(this int a, int b) => a + b; // not built yet

    /// <summary>How long ago something happened, in words.</summary>
    public static string GetPrettyDate(
        this DateTime date, string textNow = "Just now", string textAMinuteAgo = "1 Minute ago",
        string textAHourAgo = "1 Hour ago", string textYesterday = "Yesterday", string formatMinutesAgo = "{0} Minutes ago",
        string formatHoursAgo = "{0} Hours ago", string formatDaysAgo = "{0} Days ago",
        string formatWeeksAgo = "{0} Weeks ago") => ""; // not built yet

    public static void Shuffle<T>(this IList<T>? list) { } // not built yet

    /// <summary>A text is being typed, wherever: game keys rest.</summary>
    public static bool IsFocusInputField() => World.Current.Ui.EditedField != null;

    public static void RemoveChildren(this Transform? transform) { } // not built yet

    public static void SetChildrenActive(this Transform? transform, bool isActive) { } // not built yet

    public static void SetLayerRecursively(this SceneObject? sceneObject, int layer, bool includeInactive) { } // not built yet

    /// <summary>Makes a widget fill another one.</summary>
    public static void SetAndStretchToParentSize(this RectTransform rect, RectTransform parentRect) { } // not built yet

    /// <summary>The first of each object that has one.</summary>
    public static List<T> GetComponents<T>(this IEnumerable<SceneObject?> sceneObjects) where T : class => []; // not built yet

    public static void RemoveComponents<T>(this SceneObject? sceneObject) where T : Component { } // not built yet

    public static void RemoveComponentsInChildren<T>(this SceneObject? sceneObject, bool includeInactive) where T : Component { } // not built yet

    public static void RemoveComponentsInParent<T>(this SceneObject? sceneObject, bool includeInactive) where T : Component { } // not built yet

    public static void RemoveObjectsByComponentInChildren<T>(this SceneObject? sceneObject, bool includeInactive) where T : Component { } // not built yet

    public static void RemoveObjectsByComponentInParent<T>(this SceneObject? sceneObject, bool includeInactive) where T : Component { } // not built yet
}
