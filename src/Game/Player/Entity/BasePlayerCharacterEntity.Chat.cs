namespace Vantrel.Game.Player;

// Chatting. The server's network manager delivers the lines.
public abstract partial class BasePlayerCharacterEntity
{
    /// <summary>More than anybody types and can be read.</summary>
    private const int CHAT_LINES_A_SECOND = 3;

    private Allowance chatLines = new(CHAT_LINES_A_SECOND);

    /// <summary>On the server. Counts a line, and refuses those that come too fast.</summary>
    internal bool MayChat() => chatLines.Take(World.RealTime);
}
