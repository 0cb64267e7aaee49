namespace Vantrel.Game.Control;

/// <summary>Marks on-screen controls: input on them is gameplay input, not UI input.</summary>
public interface IMobileInputArea;
