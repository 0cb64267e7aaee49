namespace Vantrel.Game.Core;

public class AmmoItem : BaseItem, IAmmoItem
{
    public AmmoType? ammoType;

    /// <summary>
    /// Added only to shots that take ammunition straight from the inventory; magazines store just a count.
    /// </summary>
    public List<DamageIncremental> increaseDamages = [];

    public override ItemType ItemType => ItemType.Ammo;

    public virtual AmmoType? AmmoType => ammoType;

    public virtual List<DamageIncremental> IncreaseDamages => increaseDamages;
}
