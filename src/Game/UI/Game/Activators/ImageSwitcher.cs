namespace Vantrel.Game.UI;

/// <summary>Shows a sprite chosen by a property of the local player.</summary>
public abstract class ImageSwitcher<TKey> : Component where TKey : BaseGameData
{
    /// <summary>The one on the same object when unset.</summary>
    public Image? image;

    /// <summary>Shown when no entry matches.</summary>
    public Sprite? defaultSprite;

    private readonly Dictionary<TKey, Sprite?> variesSpritesDict = [];

    /// <summary>Of two entries for the same key the later one wins.</summary>
    protected abstract IEnumerable<(TKey? Key, Sprite? Sprite)> Entries { get; }

    protected abstract TKey? GetKey(BasePlayerCharacterEntity player);

    protected override void OnCreate()
    {
        image ??= SceneObject.Get<Image>();
        foreach (var (key, sprite) in Entries)
        {
            if (key != null)
                variesSpritesDict[key] = sprite;
        }
    }

    protected override void OnFrame()
    {
        if (image == null || BasePlayerCharacterController.OwningCharacter is not { } player)
            return;
        var sprite = GetKey(player) is { } key ? variesSpritesDict.GetValueOrDefault(key) : null;
        image.sprite = sprite ?? defaultSprite;
    }
}
