using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Player;

/// <summary>The castle as it stands in the game.</summary>
public class GreywickKeepTests
{
    [Test]
    public void WinnersAreRewardedAndFindTheWayOut()
    {
        using var session = new Session(map: "GreywickKeep");
        var ann = session.Host;
        var manager = session.Peers.Server.Manager;
        session.Run(2);
        ann.Give("GreatCandle");
        ann.OnServer(static player => player.Gold = 1000);
        ann.Do(() =>
        {
            LanguageManager.ChangeLanguage("GER");
            manager.CreateGuild(ann.Player, "Wicks");
        });
        ann.OnServer(static player => player.Teleport(new Vector3(0, 0, -40)));
        foreach (string name in (string[])["KeepGuard", "KeepGate", "Everwick"])
        {
            var (gold, level, exp) = (ann.Player.Gold, ann.Player.Level, ann.Player.Exp);
            int guildExp = GuildExp();
            ann.Do(() =>
            {
                var foe = ann.World.FindAll<GuildWarMonsterCharacterEntity>()
                    .First(one => one.CharacterDatabase?.Id == name);
                while (!foe.IsDead())
                    foe.HitBoxes[0].ReceiveDamage(Vector3.Zero, ann.Player, MakeBlow(ann.World, 9999), null, null, 0);
            });
            Assert.That(ann.Player.Gold, Is.GreaterThan(gold), name);
            Assert.That((ann.Player.Level, ann.Player.Exp), Is.Not.EqualTo((level, exp)), name);
            Assert.That(GuildExp(), Is.GreaterThan(guildExp), name);
        }
        session.Run(0.2);
        string said = ann.Do(static () => UIChatHandler.ChatMessages[^1].message);
        Assert.That(said, Is.EqualTo("Wicks nimmt Burg Graudocht ein!"));
        session.Run(10);
        Assert.That(ann.World.FindAll<GuildWarCastleHeart>(), Is.Empty, "its loot is still to be taken");

        var arch = ann.World.FindAll<WarpPortalEntity>().Single(static portal => portal.warpToMapInfo == null);
        ann.OnServer(player => player.Teleport(arch.Transform.Position + new Vector3(0, 0, 2)));
        Assert.That(ann.Player.IsInSafeArea, Is.False, "in the yard");
        ann.OnServer(player => player.Teleport(arch.Transform.Position));
        session.Run(0.5);
        Assert.That(ann.Player.IsInSafeArea, "in the camp");

        int GuildExp() => manager.TryGetGuild(ann.Player.GuildId, out var guild) ? guild.exp + guild.level * 10000 : 0;
    }

    [Test]
    public void NoBladeReachesThroughTheShutGate()
    {
        using var session = new Session(guests: 1, map: "GreywickKeep");
        var (ann, bob) = (session.Host, session.Seats[1]);
        session.Run(2);
        var gate = ann.World.FindAll<GuildWarMonsterCharacterEntity>().Single(static one => one.SceneObject.Name == "Gate");
        var bounds = gate.SceneObject.Get<BoxCollider>()!.Bounds;
        float width = ann.Player.SceneObject.Get<CapsuleCollider>()!.radius;
        ann.OnServer(player => player.Teleport(new(bounds.Center.X, 0, bounds.Min.Z - width)));
        bob.OnServer(player => player.Teleport(new(bounds.Center.X, 0, bounds.Max.Z + width)));
        session.Run(0.5);
        bool isHit = false;
        bob.OnServer(player => player.onReceivedDamage += (_, attacker, _, _, _, _, _) => isHit |= attacker == ann.Player);
        ann.Do(() =>
        {
            ann.Player.Transform.Rotation = Quaternion.Identity;
            foreach (var weapon in ann.World.Assets<WeaponType>())
            {
                if (weapon.damageInfo.damageType == DamageType.Melee)
                    weapon.damageInfo.LaunchDamageEntity(
                        ann.Player, false, null, MakeBlow(ann.World, 5), null, 0, default, default);
            }
        });
        Assert.That(isHit, Is.False);
    }

    [TestCase(-60, ExpectedResult = false, Description = "in the camp")]
    [TestCase(-35, ExpectedResult = true, Description = "on the field before the gate")]
    public bool NewcomersAreToldToAttackARival(float z)
    {
        using var session = new Session(guests: 1, map: "GreywickKeep");
        session.Seats[1].OnServer(player => player.Teleport(new Vector3(2, 0, z)));
        session.Host.OnServer(player => player.Teleport(new Vector3(-3, 0, z)));
        session.Run(0.5);
        return session.Host.Shows("Hints/Fight");
    }

    private static Dictionary<DamageElement, MinMaxFloat> MakeBlow(World world, float damage) =>
        new() { [world.Asset<DamageElement>("Blow")] = new MinMaxFloat(damage, damage) };
}
