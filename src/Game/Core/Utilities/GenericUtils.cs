using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;

namespace Vantrel.Game.Core;

/// <summary>General helpers and extension methods.</summary>
public static class GenericUtils
{
    public const string ID_ALPHABET = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890_-";

    /// <summary>A cryptographically random id for characters, items and buildings.</summary>
    public static string GetUniqueId(int length = 12, string mask = ID_ALPHABET) =>
        RandomNumberGenerator.GetString(mask, length);

    /// <summary>As 32 lower-case hexadecimal digits.</summary>
    public static string GetMD5(this string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>1 or −1.</summary>
    public static int GetNegativePositive() => World.Current.Random.Value > 0.5f ? 1 : -1;

    /// <summary>The data id of a name, by the engine's hash for template and animation parameter names.</summary>
    public static int GenerateHashId(string? text) => NameHash.Of(text);

    public static Color SetAlpha(this Color color, float alpha) => color with { A = alpha };

    /// <summary>With a sign in front: "+5", "-5", "+0".</summary>
    public static string ToBonusString<T>(this T value, string format = "N0") where T : INumber<T> =>
        (value >= T.Zero ? "+" : "") + value.ToText(format);

    /// <summary>The sum, or int.MaxValue on overflow in either direction.</summary>
    public static int Increase(this int a, int b)
    {
        long sum = (long)a + b;
        return sum is < int.MinValue or > int.MaxValue ? int.MaxValue : (int)sum;
    }

    /// <summary>How long ago something happened, in words; the date itself after a month.</summary>
    public static string GetPrettyDate(
        this DateTime date, string textNow = "Just now", string textAMinuteAgo = "1 Minute ago",
        string textAHourAgo = "1 Hour ago", string textYesterday = "Yesterday", string formatMinutesAgo = "{0} Minutes ago",
        string formatHoursAgo = "{0} Hours ago", string formatDaysAgo = "{0} Days ago",
        string formatWeeksAgo = "{0} Weeks ago")
    {
        var age = DateTime.Now - date;
        int days = (int)age.TotalDays;
        int seconds = (int)age.TotalSeconds;
        return (days, seconds) switch
        {
            ( < 0 or > 30, _) => date.ToString(LanguageManager.GetText("ShortDate", "d")),
            (0, < 60) => textNow,
            (0, < 120) => textAMinuteAgo,
            (0, < 3600) => string.Format(formatMinutesAgo, seconds / 60),
            (0, < 7200) => textAHourAgo,
            (0, _) => string.Format(formatHoursAgo, seconds / 3600),
            (1, _) => textYesterday,
            ( < 7, _) => string.Format(formatDaysAgo, days),
            _ => string.Format(formatWeeksAgo, (days + 6) / 7),
        };
    }

    public static void Shuffle<T>(this IList<T>? list)
    {
        for (int i = 0; i < list?.Count - 1; i++)
        {
            int j = World.Current.Random.Int(i, list!.Count);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }

    /// <summary>Whether an input field has the focus; game keys are ignored meanwhile.</summary>
    public static bool IsFocusInputField() => World.Current.Ui.EditedField != null;

    public static void RemoveChildren(this Transform? transform)
    {
        for (int i = (transform?.SceneObject.Children.Count ?? 0) - 1; i >= 0; i--)
            World.Current.Destroy(transform!.SceneObject.Children[i]);
    }

    public static void SetChildrenActive(this Transform? transform, bool isActive)
    {
        foreach (var child in transform?.SceneObject.Children.ToArray() ?? [])
            child.SetActive(isActive);
    }

    /// <param name="includeInactive">Off: inactive ones below it keep their layer.</param>
    public static void SetLayerRecursively(this SceneObject? sceneObject, int layer, bool includeInactive)
    {
        if (sceneObject == null)
            return;
        sceneObject.Layer = layer;
        foreach (var child in sceneObject.Children)
        {
            if (includeInactive || child.IsActive)
                child.SetLayerRecursively(layer, includeInactive);
        }
    }

    /// <summary>Makes a widget fill another one.</summary>
    public static void SetAndStretchToParentSize(this RectTransform rect, RectTransform parentRect)
    {
        rect.SceneObject.SetParent(parentRect.SceneObject);
        rect.Transform.LocalScale = Vector3.One;
        rect.anchorMin = Vector2.Zero;
        rect.anchorMax = Vector2.One;
        rect.pivot = new Vector2(0.5f);
        rect.anchoredPosition = Vector2.Zero;
        rect.sizeDelta = Vector2.Zero;
    }

    /// <summary>The first of each object that has one.</summary>
    public static List<T> GetComponents<T>(this IEnumerable<SceneObject?> sceneObjects) where T : class =>
        [.. sceneObjects.Select(sceneObject => sceneObject?.Get<T>()).OfType<T>()];

    /// <param name="onAdded">Called only if the object had none.</param>
    [return: NotNullIfNotNull(nameof(sceneObject))]
    public static T? GetOrAddComponent<T>(this SceneObject? sceneObject, Action<T>? onAdded = null)
        where T : Component, new()
    {
        bool added = false;
        var component = sceneObject?.GetOrAdd<T>(out added);
        if (added)
            onAdded?.Invoke(component!);
        return component;
    }

    public static void RemoveComponents<T>(this SceneObject? sceneObject) where T : Component =>
        Remove(sceneObject?.GetAll<T>());

    /// <summary>Includes the object itself, like the other InChildren and InParent methods.</summary>
    public static void RemoveComponentsInChildren<T>(this SceneObject? sceneObject, bool includeInactive)
        where T : Component => Remove(sceneObject?.GetAllInChildren<T>(includeInactive));

    public static void RemoveComponentsInParent<T>(this SceneObject? sceneObject, bool includeInactive)
        where T : Component => Remove(GetAllInParents<T>(sceneObject, includeInactive));

    public static void RemoveObjectsByComponentInChildren<T>(this SceneObject? sceneObject, bool includeInactive)
        where T : Component => RemoveObjects(sceneObject?.GetAllInChildren<T>(includeInactive));

    public static void RemoveObjectsByComponentInParent<T>(this SceneObject? sceneObject, bool includeInactive)
        where T : Component => RemoveObjects(GetAllInParents<T>(sceneObject, includeInactive));

    private static List<T> GetAllInParents<T>(SceneObject? sceneObject, bool includeInactive) where T : Component
    {
        var found = new List<T>();
        for (; sceneObject != null; sceneObject = sceneObject.Parent)
        {
            if (includeInactive || sceneObject.ActiveInHierarchy)
                found.AddRange(sceneObject.GetAll<T>());
        }
        return found;
    }

    private static void Remove<T>(List<T>? components) where T : Component
    {
        foreach (var component in components ?? [])
            component.World.DestroyNow(component);
    }

    private static void RemoveObjects<T>(List<T>? components) where T : Component
    {
        foreach (var component in components ?? [])
            component.World.DestroyNow(component.SceneObject);
    }
}
