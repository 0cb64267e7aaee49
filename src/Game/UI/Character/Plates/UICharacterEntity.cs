namespace Vantrel.Game.UI;

/// <summary>Floats over a character and shows how it is.</summary>
public class UICharacterEntity : Component // not built yet
{
    public BaseCharacterEntity? Data { get; set; }
}

/// <summary>Floats over somebody to talk to.</summary>
public class UINpcEntity : Component; // not built yet
