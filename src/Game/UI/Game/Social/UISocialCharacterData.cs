namespace Vantrel.Game.UI;

/// <summary>What a member entry shows.</summary>
public struct UISocialCharacterData
{
    public SocialCharacterData socialCharacter;

    /// <summary>For its buffs; the lists leave it unset.</summary>
    public BasePlayerCharacterEntity? characterEntity;
}
