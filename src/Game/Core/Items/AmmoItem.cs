namespace Vantrel.Game.Core;

public class AmmoItem : BaseItem, IAmmoItem
{
    public AmmoType? ammoType;

    /// <summary>Added to shots that take it straight from the bag; a magazine forgets what it was filled with.</summary>
    public List<DamageIncremental> increaseDamages = [];

    public override ItemType ItemType => ItemType.Ammo;

    public AmmoType? AmmoType => ammoType;

    public List<DamageIncremental> IncreaseDamages => increaseDamages;
}
