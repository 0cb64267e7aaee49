namespace Vantrel.Game.UI;

/// <summary>Who or what makes a recipe.</summary>
public enum CrafterType : byte
{
    Character = 0,
    Npc = 1,
    Workbench = 2,
}
