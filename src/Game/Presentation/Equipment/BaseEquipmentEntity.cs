namespace Vantrel.Game.Presentation;

/// <summary>The behaviour of an equipment model: launch effects and sounds, and its look by refine level.</summary>
public abstract class BaseEquipmentEntity : Component, IPoolDescriptorCollection
{
    /// <summary>Below this object; off until one of them is launched.</summary>
    public List<GameEffect> weaponLaunchEffects = [];
    public List<SoundClip> weaponLaunchSoundEffects = [];
    public List<GameEffectPoolContainer> poolingWeaponLaunchEffects = [];

    /// <summary>Where shots leave it, in place of the character's own point.</summary>
    public Transform? missileDamageTransform;

    private int level;

    /// <summary>How far the item has been refined.</summary>
    public int Level
    {
        get => level;
        set
        {
            if (level == value)
                return;
            level = value;
            OnLevelChanged(value);
        }
    }

    public virtual IEnumerable<IPoolDescriptor> PoolDescriptors =>
        poolingWeaponLaunchEffects.Select(static entry => entry.template).OfType<IPoolDescriptor>();

    public void PlayWeaponLaunchEffect()
    {
        if (!SceneObject.ActiveInHierarchy)
            return;
        World.Random.Pick(weaponLaunchEffects)?.Play();
        AudioManager.PlaySfxAt(World.Random.Pick(weaponLaunchSoundEffects), Transform.Position);
        World.Random.Pick(poolingWeaponLaunchEffects).GetInstance();
    }

    protected override void OnActivated()
    {
        foreach (var effect in weaponLaunchEffects)
            effect.SceneObject.SetActive(false);
    }

    protected abstract void OnLevelChanged(int level);
}
