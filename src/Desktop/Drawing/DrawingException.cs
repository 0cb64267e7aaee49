namespace Vantrel.Desktop.Drawing;

/// <summary>The machine can't draw the game. The message is for the player, who sees nothing else.</summary>
internal sealed class DrawingException(string message) : Exception(message);
