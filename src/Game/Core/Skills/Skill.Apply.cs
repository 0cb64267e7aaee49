namespace Vantrel.Game.Core;

// What a use does at each of its hits.
public sealed partial class Skill
{
    public override void ApplySkill(
        BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand, CharacterItem? weapon, int hitIndex,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, Vector3 aimPosition) { } // not built yet
}
