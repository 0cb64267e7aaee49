namespace Vantrel.Game.Tests.UI;

/// <summary>Steps shared by the tests of chat, groups and trade.</summary>
internal static class SocialSteps
{
    /// <summary>The rows of a list that are shown.</summary>
    public static List<SceneObject> Rows(this Seat seat, string path) =>
        [.. seat[path].Children.Where(static row => row.ActiveInHierarchy)];

    public static List<string> RowTexts(this Seat seat, string path, string text) =>
        seat.Rows(path).ConvertAll(row => row.Find(text)!.Get<Text>()!.text);

    /// <summary>Clicks a field and types over what it holds.</summary>
    public static void Enter(this Seat seat, string path, string text)
    {
        seat.Click(path);
        seat.Do(seat[path].Get<InputField>()!.EditAll);
        seat.Hand.Type(text);
    }

    /// <summary>Answers the global message dialog with its default button.</summary>
    /// <returns>The dialog's text.</returns>
    public static string AnswerMessage(this Seat seat)
    {
        var dialog = seat.Do(static () => UISceneGlobal.Singleton!.uiMessageDialog!);
        Assert.That(dialog.IsVisible(), "No message is shown.");
        // Time to read it: a second Return at once is taken for a slip.
        seat.Tap();
        seat.Tap(KeyCode.Return);
        return dialog.Description;
    }

    /// <summary>Steps up to another player, presses E and clicks a button of the menu.</summary>
    public static void Ask(this Seat seat, Seat other, string button)
    {
        var place = other.Player.Transform.Position + Vector3.UnitZ * 0.7f;
        seat.OnServer(player => player.Teleport(place));
        seat.Tap(KeyCode.E);
        Assert.That(seat.TextOf("PlayerMenu/Title"), Is.EqualTo(other.Player.CharacterName));
        seat.Click($"PlayerMenu/{button}");
    }

    /// <param name="group">"Party" or "Guild".</param>
    public static void Invite(this Seat seat, Seat other, string group)
    {
        seat.Ask(other, group);
        other.Click($"{group}Invitation/Buttons/Accept");
    }

    /// <summary>The global message dialog is shown.</summary>
    public static bool IsAsked(this Seat seat) =>
        seat.Do(static () => UISceneGlobal.Singleton!.uiMessageDialog!.IsVisible());

    /// <summary>The lines of the feed.</summary>
    public static List<string> Said(this Seat seat) => seat.RowTexts("Feed", "Words");

    public static void Disconnect(this Seat seat) => seat.Do(static () => BaseGameNetworkManager.Singleton.StopHost());
}
