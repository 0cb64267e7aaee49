namespace Vantrel.Game.UI;

/// <summary>A picture for the local player's class.</summary>
public sealed class ImageBasedOnPlayingCharacterClass : ImageSwitcher<PlayerCharacter>
{
    public List<CharacterClassAndSprite> variesSprites = [];

    protected override IEnumerable<(PlayerCharacter? Key, Sprite? Sprite)> Entries =>
        variesSprites.Select(static entry => (entry.characterClass, entry.sprite));

    protected override PlayerCharacter? GetKey(BasePlayerCharacterEntity player) => player.GetDatabase() as PlayerCharacter;

    public struct CharacterClassAndSprite
    {
        public PlayerCharacter? characterClass;
        public Sprite? sprite;
    }
}
