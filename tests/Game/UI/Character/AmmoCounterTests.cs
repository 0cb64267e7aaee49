namespace Vantrel.Game.Tests.UI;

public class AmmoCounterTests
{
    [Test]
    public void TheCounterFollowsTheWeaponInHandAndItsAmmunition()
    {
        using var session = new Session(guests: 1);
        var guest = session.Seats[1];
        void Hold(string weapon, short loaded) => guest.OnServer(player =>
        {
            var item = CharacterItem.Create(player.World.Asset<BaseItem>(weapon));
            item.ammo = loaded;
            player.EquipWeapons = new EquipWeapons { rightHand = item };
        });
        Assert.That((guest.Shows("Ammo/Right"), guest.Shows("Ammo/Left")), Is.EqualTo((false, false)), "a blade needs none");

        Hold("AshBow", 0);
        guest.Give("GooseArrow", 40);
        Assert.That((guest.Shows("Ammo/Right/Loaded"), guest.TextOf("Ammo/Right/Reserve")), Is.EqualTo((false, "40")));
        var arrow = guest["Ammo/Right/Icon"].Get<Image>()!.sprite;

        Hold("FlashlockCarbine", 3);
        Assert.That((guest.TextOf("Ammo/Right/Loaded"), guest.TextOf("Ammo/Right/Reserve")), Is.EqualTo(("3", "0")));
        guest.Give("FlashCartridge", 12);
        Assert.That((guest.Shows("Ammo/Right/Loaded"), guest.TextOf("Ammo/Right/Reserve")), Is.EqualTo((true, "12")));
        Assert.That(guest["Ammo/Right/Icon"].Get<Image>()!.sprite, Is.Not.SameAs(arrow));
    }
}
