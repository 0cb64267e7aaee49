namespace Vantrel.Game.UI;

/// <summary>A short-lived number that rises from an entity that was hit or healed.</summary>
public sealed class UICombatText : Component
{
    /// <summary>In seconds.</summary>
    public float lifeTime = 2;

    /// <summary>{0}: the number.</summary>
    public string format = "{0}";
    public bool showPositiveSign;

    private int amount;

    /// <summary>Keeps the number over its entity.</summary>
    public UIFollowWorldObject? CacheObjectFollower => field ??= SceneObject.Get<UIFollowWorldObject>();

    public TextWrapper CacheText => field ??= SceneObject.GetOrAdd<TextWrapper>();

    public int Amount
    {
        get => amount;
        set
        {
            amount = value;
            CacheText.text = string.Format(format, (value > 0 && showPositiveSign ? "+" : "") + value.ToText());
        }
    }

    protected override void OnCreate() => World.Destroy(SceneObject, lifeTime);
}
