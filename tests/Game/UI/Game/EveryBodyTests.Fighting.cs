using Vantrel.Game.Tests.Control;

namespace Vantrel.Game.Tests.UI;

// Fights. The bodies that aren't here differ from these in looks and buttons only.
public partial class EveryBodyTests
{
    /// <summary>Between two players, in metres: no monster sees the next one.</summary>
    private const float GAP = 40;

    /// <summary>
    /// The Wayfarer taps F once, six metres away. The others don't walk up by themselves: they point at the foe before them
    /// and press F again and again.
    /// </summary>
    [Test]
    public void FAloneHitsEveryKindOfMonster([Values("WatchBlade", "SmokeCenser", "AshBow")] string weapon)
    {
        var session = Enter(PLAIN, 60);
        var server = session.Peers.Server;
        foreach (var seat in session.Seats)
        {
            seat.Wield(weapon);
            seat.Give("GooseArrow", 99);
        }
        var players = session.Seats.Select(static seat => new Fighter(seat.ServerCopy)).ToArray();
        var astray = new List<string>();
        foreach (var kind in server.Do(static () => GameInstance.MonsterCharacterEntities.Values.ToArray()))
        {
            Place(session, static i => new Vector3(i * GAP, 0, 0));
            var foes = players.Select((player, i) => player.Meet(server.Spawn<BaseMonsterCharacterEntity>(
                kind.SceneObject.Name,
                set: foe => foe.Transform.Position = new Vector3(i * GAP, 0, i == 0 ? 6 : 1.5f)))).ToArray();
            session.Host.Tap(KeyCode.F);
            for (int i = 0; i < 8; i++)
            {
                foreach (var (seat, foe) in session.Seats.Zip(foes).Skip(1))
                {
                    seat.PointAt(foe.Character.OpponentAimTransform.Position);
                    (i % 2 == 0 ? seat.World.Input.Next.WentDown : seat.World.Input.Next.WentUp).Add(KeyCode.F);
                }
                session.Run(0.5);
                // Choked or lame, they would have to wait.
                server.Do(() => Array.ForEach(players, static player => player.Character.Buffs.Clear()));
            }
            foreach (var (player, foe) in players.Zip(foes))
            {
                if (player.Blows == 0 || player.IsInVain || foe.IsInVain)
                    astray.Add($"{player} and {foe}");
                server.Do(() => server.World.Destroy(foe.Character.SceneObject));
            }
        }
        Assert.That(astray, Is.Empty);
    }

    /// <summary>Beside a foe that comes, and below one that stands still.</summary>
    [Test]
    public void FAloneHitsInThePainting(
        [Values("PaintedWayfarer", "PaintedPilgrim")] string body, [Values] bool isBelow)
    {
        using var session = new Session(map: "ChapelFrieze", className: "Pilgrim", body: body, startScene: "StartPainted");
        session.Host.MoveTo(new Vector3(isBelow ? 51 : 54, 21.6f, 0));
        var player = new Fighter(session.Host.ServerCopy);
        var foe = player.Meet(session.Peers.Server.Spawn<BaseMonsterCharacterEntity>("PaintedGutterling", set: foe =>
        {
            foe.Transform.Position = new Vector3(51, isBelow ? 24.6f : 21.6f, 0);
            var mind = foe.SceneObject.Get<MonsterActivityComponent>()!;
            // It sees him while it walks.
            (mind.Enabled, mind.findEnemyDelay) = (!isBelow, 0);
        }));
        session.Host.Tap(KeyCode.F);
        session.Run(6);
        Assert.That(player.Blows > 0 && !player.IsInVain && !foe.IsInVain, $"{player} and {foe}");
    }

    [Test]
    public void PaintedFoesReachWhoeverStandsAboveThem()
    {
        using var session = new Session(map: "ChapelFrieze", className: "Pilgrim", startScene: "StartPainted");
        // The worst place in a cell of the grid.
        session.Host.MoveTo(new Vector3(51, 24.05f, 0));
        session.Peers.Server.Spawn<BaseMonsterCharacterEntity>("PaintedGutterling", set: static foe =>
        {
            foe.Transform.Position = new Vector3(51, 21.6f, 0);
            foe.SceneObject.Get<MonsterActivityComponent>()!.findEnemyDelay = 0;
        });
        session.Run(4);
        Assert.That(session.Host.ServerCopy.CurrentHp, Is.LessThan(session.Host.ServerCopy.MaxHp));
    }

    /// <summary>By a click, from higher up on the picture.</summary>
    [TestCase("PaintedAlder", "Hatchet")]
    [TestCase("PaintedSeam", "RockPick")]
    public void HarvestsFromBehindInThePainting(string kind, string tool)
    {
        using var session = new Session(map: "ChapelFrieze", className: "Pilgrim", startScene: "StartPainted");
        session.Host.Wield(tool);
        session.Host.MoveTo(new Vector3(51, 24.6f, 0));
        var thing = session.Peers.Server.Spawn<HarvestableEntity>(
            kind, set: static thing => thing.Transform.Position = new Vector3(51, 21.6f, 0));
        session.Run(0.5);
        session.Host.PointAt(thing.Transform.Position);
        session.Host.Tap(KeyCode.Mouse0);
        session.Run(4);
        Assert.That(thing.CurrentHp, Is.LessThan(thing.MaxHp));
    }

    /// <summary>Guards are as tall as he is, so the way back leads to the same point.</summary>
    [Test]
    public void TheWayfarerStepsUpAgainWhenHeIsPushedAway()
    {
        var session = Enter(PLAIN, 60);
        Place(session, static i => new Vector3(i * GAP, 0, 0));
        session.Host.Wield("WatchBlade");
        var player = new Fighter(session.Host.ServerCopy);
        var foe = player.Meet(session.Peers.Server.Spawn<BaseMonsterCharacterEntity>("KeepGuard", set: static foe =>
        {
            foe.Transform.Position = new Vector3(0, 0, 6);
            foe.SceneObject.Get<MonsterActivityComponent>()!.Enabled = false;
        }));
        session.Host.Tap(KeyCode.F);
        session.Peers.Until(() => player.Hits > 0, "he strikes");
        session.Host.MoveTo(player.Character.Transform.Position - Vector3.UnitZ);
        int hits = player.Hits;
        session.Run(3);
        session.Peers.Server.Do(() => session.Peers.Server.World.Destroy(foe.Character.SceneObject));
        Assert.That(player.Hits, Is.GreaterThan(hits + 1));
    }

    /// <summary>The pilgrim's path ends at the foe itself, so it is the same path again.</summary>
    [Test]
    public void ThePilgrimGoesWhereTheKeysLeadAndThenBackToTheFoe()
    {
        using var session = new Session(
            map: "ChapelFrieze", className: "Pilgrim", body: "PaintedPilgrim", startScene: "StartPainted");
        session.Peers.FrameSeconds = 1 / 30.0;
        session.Host.MoveTo(new Vector3(51, 21.6f, 0));
        var player = new Fighter(session.Host.ServerCopy);
        player.Meet(session.Peers.Server.Spawn<BaseMonsterCharacterEntity>("PaintedGutterling", set: static foe =>
        {
            foe.Transform.Position = new Vector3(46, 21.6f, 0);
            foe.SceneObject.Get<MonsterActivityComponent>()!.Enabled = false;
        }));
        session.Host.Hold(KeyCode.D);
        session.Run(0.5);
        session.Host.Hold(KeyCode.F);
        session.Run(1);
        Assert.That(player.Character.Transform.Position.X, Is.GreaterThan(55));
        session.Host.LetGo(KeyCode.D);
        session.Run(5);
        Assert.That(player.Hits, Is.GreaterThan(0));
    }

    /// <summary>Only arrows reach the foe.</summary>
    [Test]
    public void ASkillThatCannotReachKeepsNobodyFromShooting()
    {
        var session = MeetOutOfReach(out var player, out var foe);
        KickKnees(session.Host);
        session.Host.Hold(KeyCode.F);
        session.Run(5);
        session.Host.LetGo(KeyCode.F);
        session.Peers.Server.Do(() => session.Peers.Server.World.Destroy(foe.SceneObject));
        Assert.That(player.Hits, Is.GreaterThan(0));
    }

    [Test]
    public void ASkillForTheNextFoeHasAllItsTimeToReachHim()
    {
        var session = MeetOutOfReach(out var player, out var first);
        // He walks up as far as he can, and gives up.
        KickKnees(session.Host);
        session.Run(2);
        KickKnees(session.Host);
        session.Run(0.45);
        var foe = player.Meet(session.Peers.Server.Spawn<BaseMonsterCharacterEntity>("TallowBrute", set: static foe =>
        {
            foe.Transform.Position = new Vector3(0, 0, -6);
            foe.SceneObject.Get<MonsterActivityComponent>()!.Enabled = false;
        })).Character;
        session.Host.Do(() => BasePlayerCharacterController.Singleton!.SelectedEntity = foe);
        KickKnees(session.Host);
        session.Run(3);
        foreach (var monster in new[] { first, foe })
            session.Peers.Server.Do(() => session.Peers.Server.World.Destroy(monster.SceneObject));
        Assert.That(player.Hits, Is.GreaterThan(0));
    }

    /// <summary>The Wayfarer, with a bow and Knee Kick, before a foe up to whom no way leads.</summary>
    private Session MeetOutOfReach(out Fighter player, out BaseCharacterEntity foe)
    {
        var session = Enter(PLAIN, 60);
        Place(session, static i => new Vector3(i * GAP, 0, 0));
        session.Host.Wield("AshBow");
        session.Host.Give("GooseArrow", 9);
        session.Host.OnServer(static player =>
        {
            Refresh(player);
            player.Skills = [CharacterSkill.Create(BaseGameData.MakeDataId("KneeKick"), 1)];
        });
        player = new Fighter(session.Host.ServerCopy);
        foe = player.Meet(session.Peers.Server.Spawn<BaseMonsterCharacterEntity>("TallowBrute", set: static foe =>
        {
            foe.Transform.Position = new Vector3(0, 4, 6);
            foe.SceneObject.Get<BaseEntityMovement>()!.Enabled = false;
        })).Character;
        return session;
    }

    private static void KickKnees(Seat seat) => UseSkill(seat, "KneeKick");

    private static void UseSkill(Seat seat, string skill) =>
        seat.Do(() => BasePlayerCharacterController.Singleton!.UseHotkey(HotkeyType.Skill, skill, null));

    /// <summary>It comes from afar, or has stood beside its victim and looked elsewhere.</summary>
    [Test]
    public void AMonsterOpensWithASkillThatHits([Values(12, 4)] float distance)
    {
        var session = Enter(PLAIN, 25);
        var server = session.Peers.Server;
        var players = session.Seats.Select(static seat => new Fighter(seat.ServerCopy)).ToArray();
        foreach (var kind in server.Do(static () => GameInstance.MonsterCharacterEntities.Values
            .Where(static entity => entity.CharacterDatabase!.monsterSkills.Count > 0).ToArray()))
        {
            Place(session, static i => new Vector3(i * GAP, 0, 0));
            var foes = players.Select((player, i) => player.Meet(server.Spawn<BaseMonsterCharacterEntity>(
                kind.SceneObject.Name,
                set: foe => foe.Transform.Position = new Vector3(i * GAP + distance, 0, 0)))).ToArray();
            server.Do(() =>
            {
                foreach (var (player, foe) in players.Zip(foes))
                    ((BaseMonsterCharacterEntity)foe.Character).SetAttackTarget(player.Character);
            });
            session.Peers.Until(() => foes.All(static foe => foe.Blows > 0), "all have used it");
            session.Run(0.6);
            Assert.That(foes.Select(static foe => foe.Hits), Has.All.EqualTo(1), kind.SceneObject.Name);
            server.Do(() => Array.ForEach(foes, foe => server.World.Destroy(foe.Character.SceneObject)));
        }
    }

    /// <summary>
    /// Both learned and lent by an item. What needs no ammunition is used with an empty weapon. Nobody walks up but the
    /// Wayfarer.
    /// </summary>
    [Test]
    public void EverySkillHitsWithEveryWeaponThatAllowsIt()
    {
        var session = Enter(PLAIN, 25);
        var server = session.Peers.Server;
        var astray = new List<string>();
        foreach (var (skill, level, weapon, item) in server.Do(static () => ListAttacks().ToArray()))
        {
            var foes = server.Do(() => session.Seats.Select((seat, i) =>
            {
                var player = seat.ServerCopy;
                Refresh(player);
                player.Teleport(new Vector3(i * GAP, 0, 0));
                player.Skills = item == null ? [CharacterSkill.Create(skill.DataId, level)] : [];
                player.NonEquipItems = item == null ? [] : [CharacterItem.Create(item)];
                var held = CharacterItem.Create(weapon);
                held.ammo = skill.GetUseAmmoAmount();
                player.EquipWeapons = new EquipWeapons { rightHand = held };
                return server.Spawn<BaseMonsterCharacterEntity>("GutterlingSpitter", set: foe =>
                {
                    foe.Transform.Position = new Vector3(i * GAP, 0, i == 0 ? 5 : 1.2f);
                    foe.SceneObject.Get<MonsterActivityComponent>()!.Enabled = false;
                });
            }).ToArray());
            var unhurt = foes.ToHashSet();
            foreach (var foe in foes)
            {
                foe.onReceiveDamage += (_, _, _, _, by, _) =>
                {
                    if (by == skill)
                        unhurt.Remove(foe);
                };
            }
            for (int i = 0; i < 4; i++)
            {
                session.Run(0.15);
                foreach (var (seat, foe) in session.Seats.Zip(foes))
                    seat.PointAt(foe.OpponentAimTransform.Position);
            }
            foreach (var (seat, foe) in session.Seats.Zip(foes))
            {
                seat.Do(() => BasePlayerCharacterController.Singleton!.UseHotkey(
                    item == null ? HotkeyType.Skill : HotkeyType.Item, item?.Id ?? skill.Id,
                    skill.HasCustomAimControls ? foe.Transform.Position : null));
            }
            for (int i = 0; i < 16 && unhurt.Count > 0; i++)
                session.Run(0.25);
            foreach (var (seat, foe) in session.Seats.Zip(foes))
            {
                if (unhurt.Contains(foe))
                    astray.Add($"{seat.Player.SceneObject.Name}: {item ?? (object)skill} {level}, {weapon}");
                server.Do(() => server.World.Destroy(foe.SceneObject));
            }
            session.Peers.Until(() => session.Seats.All(static seat => seat.Player.CanDoActions()), "all are free again");
        }
        Assert.That(astray, Is.Empty);
    }

    /// <summary>By the Wayfarer. Structures are placed elsewhere, and on this map the dead get up by themselves.</summary>
    [Test]
    public void EveryOtherSkillAndItemHasAnEffect()
    {
        var session = Enter(PLAIN, 25);
        var (seat, player) = (session.Host, session.Host.ServerCopy);
        var useless = new List<string>();
        foreach (var (i, used) in seat.Do(static () => ListOtherUses().ToArray()).Index())
        {
            seat.OnServer(_ =>
            {
                Refresh(player);
                (player.CurrentHp, player.CurrentFood, player.CurrentWater) = (10, 10, 10);
                // Each in a place of its own: a Warm Ring stays for a while.
                player.Teleport(Vector3.UnitX * i * -8);
                player.Attributes = [CharacterAttribute.Create(BaseGameData.MakeDataId("Brawn"), 3)];
                player.Skills =
                    [CharacterSkill.Create(BaseGameData.MakeDataId(used is BaseSkill ? used.Id : "ThickSkin"), 1)];
                player.NonEquipItems = [.. ((string[])["AlderLog", "Flax", used is BaseSkill ? "Tallow" : used.Id])
                    .Select(static id => CharacterItem.Create(BaseGameData.MakeDataId(id)))];
            });
            string before = Describe(player);
            seat.Do(() =>
            {
                var controller = BasePlayerCharacterController.Singleton!;
                controller.SelectedEntity = seat.Player;
                controller.UseHotkey(
                    used is BaseSkill ? HotkeyType.Skill : HotkeyType.Item, used.Id, seat.Player.Transform.Position);
            });
            for (int wait = 0; wait < 20 && Describe(player) == before; wait++)
                session.Run(0.25);
            if (Describe(player) == before)
                useless.Add(used.Id);
            seat.OnServer(static player => player.ExitVehicle());
            session.Peers.Until(player.CanDoActions, "the action is over");
        }
        Assert.That(useless, Is.Empty);
    }

    private static IEnumerable<BaseGameData> ListOtherUses() => ListSkills()
        .Where(static skill => !skill.IsAttack && !skill.IsPassive && skill is not SimpleResurrectionSkill)
        .Concat<BaseGameData>(GameInstance.Items.Values
            .Where(static item => item.IsUsable() && !item.IsSkill() && !item.IsBuilding()));

    /// <summary>What a skill or an item can change. HP, food and water also change by themselves, but by less.</summary>
    private static string Describe(BasePlayerCharacterEntity player) => string.Join(' ',
        player.Buffs.Count, player.Summons.Count, player.IsRiding, player.StatPoint, player.SkillPoint,
        player.Attributes.Sum(static attribute => attribute.amount), player.Skills.Sum(static skill => skill.level),
        player.NonEquipItems.Count(static item => item.GetItem() is AmmoItem),
        player.CurrentHp / 30, player.CurrentFood / 30, player.CurrentWater / 30);

    private static IEnumerable<BaseSkill> ListSkills() =>
        GameInstance.PlayerCharacters.Values.SelectMany(static kind => kind.CacheSkillLevels.Keys).Distinct();

    /// <summary>All attacks with all weapons, and once more at the highest level.</summary>
    private static IEnumerable<(BaseSkill Skill, short Level, WeaponItem Weapon, BaseItem? Item)> ListAttacks()
    {
        var learned = ListSkills().Select(static skill => (Skill: skill, Item: (BaseItem?)null));
        var lent = GameInstance.Items.Values.Where(static item => item.IsSkill())
            .Select(static item => (Skill: ((ISkillItem)item).UsingSkill!, Item: (BaseItem?)item));
        foreach (var (skill, item) in learned.Concat(lent).Where(static use => use.Skill.IsAttack))
        {
            WeaponItem[] weapons = [.. GameInstance.Items.Values.OfType<WeaponItem>()
                .Where(weapon => skill.availableWeapons.Count == 0 || skill.availableWeapons.Contains(weapon.WeaponType))];
            foreach (var weapon in weapons)
                yield return (skill, 1, weapon, item);
            if (item == null)
                yield return (skill, skill.maxLevel, weapons[^1], item);
        }
    }

    /// <summary>One is pressed while they walk, the next in its blow. The foe stands beside their way.</summary>
    [Test]
    public void WhoeverWalksPastAFoeUsesSkills()
    {
        var session = Enter(PLAIN, 60);
        var server = session.Peers.Server;
        Place(session, static i => new Vector3(i * GAP, 0, 0));
        string[] skills = ["WaxBolt", "SteadyHands"];
        var used = new HashSet<(BasePlayerCharacterEntity, string)>();
        var foes = session.Seats.Select((seat, i) =>
        {
            seat.Wield("WatchBlade");
            seat.OnServer(player =>
            {
                Refresh(player);
                player.Skills = [.. skills.Select(static skill => CharacterSkill.Create(BaseGameData.MakeDataId(skill), 1))];
                player.onUseSkillRoutine += (skill, _, _, _, _, _, _) => used.Add((player, skill.Id));
            });
            return server.Spawn<BaseMonsterCharacterEntity>("TallowBrute", set: foe =>
            {
                foe.Transform.Position = new Vector3(i * GAP + 2, 0, 2);
                foe.SceneObject.Get<MonsterActivityComponent>()!.Enabled = false;
            });
        }).ToArray();
        session.Run(0.3);
        foreach (var seat in session.Seats)
            seat.Hold(KeyCode.W);
        foreach (string skill in skills)
        {
            session.Run(0.2);
            foreach (var seat in session.Seats)
                UseSkill(seat, skill);
        }
        session.Run(3);
        foreach (var seat in session.Seats)
            seat.LetGo(KeyCode.W);
        server.Do(() => Array.ForEach(foes, foe => server.World.Destroy(foe.SceneObject)));
        Assert.That(used, Has.Count.EqualTo(session.Seats.Count * skills.Length), string.Join(' ', used));
    }

    /// <summary>They hold the attack key down.</summary>
    [Test]
    public void AnEmptyBowKeepsNobodyFromSkills()
    {
        var session = Enter(PLAIN, 60);
        Place(session, static i => new Vector3(i * GAP, 0, 0));
        var bolts = new HashSet<BasePlayerCharacterEntity>();
        foreach (var seat in session.Seats)
        {
            seat.Wield("AshBow");
            seat.OnServer(player =>
            {
                Refresh(player);
                player.Skills = [CharacterSkill.Create(BaseGameData.MakeDataId("WaxBolt"), 1)];
                player.NonEquipItems = [];
                player.onUseSkillRoutine += (_, _, _, _, _, _, _) => bolts.Add(player);
            });
            seat.Hold(KeyCode.F);
        }
        session.Run(0.5);
        foreach (var seat in session.Seats)
            seat.Do(static () => BasePlayerCharacterController.Singleton!.UseHotkey(HotkeyType.Skill, "WaxBolt", null));
        session.Run(3);
        foreach (var seat in session.Seats)
            seat.LetGo(KeyCode.F);
        Assert.That(bolts, Is.EquivalentTo(session.Seats.Select(static seat => seat.ServerCopy)));
    }

    /// <summary>After the Book of Forgetting its hotkey is still there.</summary>
    [Test]
    public void TheKeyOfAForgottenSkillKeepsNobodyFromAttacking()
    {
        var session = Enter(PLAIN, 60);
        Place(session, static i => new Vector3(i * GAP, 0, 0));
        var attackers = new HashSet<BasePlayerCharacterEntity>();
        foreach (var seat in session.Seats)
        {
            seat.Wield("WatchBlade");
            seat.OnServer(player =>
            {
                Refresh(player);
                player.Skills = [];
                player.onAttackRoutine += (_, _, _, _, _, _, _) => attackers.Add(player);
            });
        }
        session.Seats.ToList().ForEach(KickKnees);
        session.Run(0.3);
        Hold(session, KeyCode.F, 1);
        Assert.That(attackers, Is.EquivalentTo(session.Seats.Select(static seat => seat.ServerCopy)));
    }

    /// <summary>At many moments of a blow and between two, on a line of 120 ms there and back.</summary>
    [Test]
    public void WhoeverHoldsTheAttackKeyUsesEachSkillOnce()
    {
        const int USES = 20;
        var session = Enter(PLAIN, 60);
        session.Peers.Network.Delay = 0.06;
        var uses = session.Seats.ToDictionary(static seat => seat.ServerCopy, static _ => 0);
        foreach (var seat in session.Seats)
        {
            seat.Wield("WatchBlade");
            seat.OnServer(player =>
            {
                player.Skills = [CharacterSkill.Create(BaseGameData.MakeDataId("SteadyHands"), 1)];
                player.onUseSkillRoutine += (_, _, _, _, _, _, _) => uses[player]++;
            });
        }
        for (int i = 0; i < USES; i++)
        {
            session.Peers.Server.Do(() => uses.Keys.ToList().ForEach(Refresh));
            // Again and again, since the Marksman strikes once for each press.
            foreach (var seat in session.Seats)
                seat.Hold(KeyCode.F);
            session.Run(0.8 + i * 0.05);
            foreach (var seat in session.Seats)
                UseSkill(seat, "SteadyHands");
            session.Run(2);
            foreach (var seat in session.Seats)
                seat.LetGo(KeyCode.F);
            session.Run(0.1);
        }
        session.Peers.Network.Delay = 0;
        Assert.That(uses.Values, Has.All.EqualTo(USES));
    }

    /// <summary>Pressed in a blow, after which they look at the foe again.</summary>
    [Test]
    public void ASkillForAFriendWaitsForTheEndOfABlowAndReachesHim()
    {
        var session = Enter(PLAIN, 60);
        var server = session.Peers.Server;
        int skill = BaseGameData.MakeDataId("LendLight");
        var foe = server.Spawn<BaseMonsterCharacterEntity>("TallowBrute", set: static foe =>
        {
            foe.Transform.Position = new Vector3(-1.6f, 0, 0);
            foe.SceneObject.Get<MonsterActivityComponent>()!.Enabled = false;
        });
        var astray = new List<string>();
        foreach (var (i, seat) in session.Seats.Index())
        {
            var friend = session.Seats[(i + 1) % session.Seats.Count];
            Place(session, other => other == i ? Vector3.Zero
                : session.Seats[other] == friend ? Vector3.UnitZ * 3 : new Vector3(GAP * (other + 1), 0, 0));
            seat.Wield("WatchBlade");
            seat.OnServer(player =>
            {
                Refresh(player);
                player.Skills = [CharacterSkill.Create(skill, 1)];
            });
            friend.OnServer(Refresh);
            Face(foe);
            seat.Hand.Tap(KeyCode.F);
            session.Run(0.1);
            Face(friend.ServerCopy);
            UseSkill(seat, "LendLight");
            Face(foe);
            session.Run(3);
            // The Wayfarer would go on following his friend.
            seat.Tap(KeyCode.W);
            if (friend.ServerCopy.IndexOfBuff(skill, BuffType.SkillBuff) < 0)
                astray.Add($"{seat.Player}");

            void Face(BaseCharacterEntity character)
            {
                for (int step = 0; step < 10; step++)
                {
                    seat.PointAt(character.Transform.Position + Vector3.UnitY);
                    session.Run(0.03);
                }
                // Only the host's body chooses by clicks.
                if (seat == session.Host)
                    seat.Do(() => BasePlayerCharacterController.Singleton!.SelectedEntity = character);
            }
        }
        server.Do(() => server.World.Destroy(foe.SceneObject));
        Assert.That(astray, Is.Empty);
    }

    /// <summary>A skill or a structure is being placed, or a skill waits for the end of a blow.</summary>
    [TestCase("Candlewharf", "EmberRain")]
    [TestCase("Candlewharf", "SteadyHands")]
    [TestCase("Candlewharf", "Strongbox")]
    [TestCase("Candlewharf", "Strongbox", true)]
    [TestCase(PLAIN, "EmberRain", Description = "the dead get up at once")]
    public void NothingThatWasBegunBeforeADeathHappensAfterIt(string map, string begun, bool isAsked = false)
    {
        var session = Enter(map, 60);
        Place(session, static i => new Vector3(i * 3 - 4, 0, -20));
        int id = BaseGameData.MakeDataId(begun);
        foreach (var seat in session.Seats)
        {
            seat.Wield("WatchBlade");
            seat.OnServer(player =>
            {
                Refresh(player);
                player.Skills = begun == "Strongbox" ? [] : [CharacterSkill.Create(id, 1)];
                player.NonEquipItems = begun == "Strongbox" ? [CharacterItem.Create(id)] : [];
            });
            var kind = begun == "Strongbox" ? HotkeyType.Item : HotkeyType.Skill;
            seat.Do(() => seat.Player.CallServerAssignHotkey("1", kind, begun));
            seat.World.Input.Next.Pointer = seat.World.ScreenSize * new Vector2(0.55f, 0.4f);
        }
        session.Run(0.5);
        if (begun == "SteadyHands")
            Hold(session, KeyCode.F, 0.1);
        Hold(session, KeyCode.Digit1, 0.1);
        if (isAsked)
            Hold(session, KeyCode.Mouse0, 0.1);
        foreach (var seat in session.Seats)
            seat.OnServer(Kill);
        session.Run(0.5);
        foreach (var seat in session.Seats)
            seat.OnServer(static player => player.Respawn());
        session.Run(0.5);
        Hold(session, KeyCode.Mouse0, 0.1);
        session.Run(2);
        foreach (var seat in session.Seats)
        {
            Assert.That(seat.ServerCopy.SkillUsages, Is.Empty, $"{seat.Player}");
            Assert.That(seat.Do(static () => BasePlayerCharacterController.Singleton!.ConstructingBuildingEntity), Is.Null);
            Assert.That(seat.Shows("Construct"), Is.False);
        }
        // Whose click has met a friend follows him, also into the next test.
        Hold(session, KeyCode.S, 0.1);
    }

    /// <summary>At many moments of a blow, and with an empty bow. A double click drinks one.</summary>
    [Test]
    public void WhoeverHoldsTheAttackKeyCanDrink([Values("WatchBlade", "AshBow")] string weapon)
    {
        const short DRAUGHTS = 12;
        var session = Enter(PLAIN, 60);
        foreach (var seat in session.Seats)
        {
            seat.Wield(weapon);
            seat.OnServer(static player =>
                player.NonEquipItems = [CharacterItem.Create(BaseGameData.MakeDataId("HoneyDraught"), 1, 2 * DRAUGHTS)]);
            seat.Hold(KeyCode.F);
        }
        for (int i = 0; i < 2 * DRAUGHTS; i++)
        {
            session.Run(i % 2 == 0 ? 0.3 : 0.05);
            foreach (var seat in session.Seats)
            {
                seat.Do(static () =>
                    BasePlayerCharacterController.Singleton!.UseHotkey(HotkeyType.Item, "HoneyDraught", null));
            }
        }
        session.Run(0.5);
        foreach (var seat in session.Seats)
            seat.LetGo(KeyCode.F);
        Assert.That(
            session.Seats.Select(static seat => seat.ServerCopy.NonEquipItems.Sum(static item => item.amount)),
            Has.All.EqualTo(DRAUGHTS));
    }

    [TestCase(10)]
    [TestCase(60)]
    [TestCase(60, true, Description = "the dead get up at once, but drink nothing then")]
    public void ADraughtIsDrunkRightAfterASkill(int framesASecond, bool isKilled = false)
    {
        var session = Enter(PLAIN, framesASecond);
        foreach (var seat in session.Seats)
        {
            seat.OnServer(static player =>
            {
                Refresh(player);
                player.Skills.Add(CharacterSkill.Create(BaseGameData.MakeDataId("SteadyHands"), 1));
                player.NonEquipItems = [CharacterItem.Create(BaseGameData.MakeDataId("WillowTea"))];
            });
        }
        UseAll(HotkeyType.Skill, "SteadyHands");
        session.Run(0.04);
        UseAll(HotkeyType.Item, "WillowTea");
        foreach (var seat in session.Seats.Where(_ => isKilled))
            session.Peers.Server.Do(() => Kill(seat.ServerCopy));
        session.Run(1);
        Assert.That(
            session.Seats.Select(static seat => (seat.ServerCopy.SkillUsages.Count, seat.ServerCopy.Buffs.Count(IsDraught))),
            Has.All.EqualTo(isKilled ? (0, 0) : (1, 1)));

        static bool IsDraught(CharacterBuff buff) => buff.type == BuffType.PotionBuff;

        void UseAll(HotkeyType type, string id)
        {
            foreach (var seat in session.Seats)
                seat.Do(() => BasePlayerCharacterController.Singleton!.UseHotkey(type, id, null));
        }
    }

    private static void Kill(BasePlayerCharacterEntity player)
    {
        player.CurrentHp = 0;
        player.ValidateRecovery();
    }

    private static void Refresh(BasePlayerCharacterEntity player)
    {
        foreach (var summon in player.Summons)
            summon.UnSummon(player);
        player.Summons.Clear();
        player.Buffs.Clear();
        player.SkillUsages.Clear();
        foreach (var gauge in BaseCharacterEntity.Gauges)
            player.SetGauge(gauge, player.GetGaugeLimit(gauge));
    }

    private static void LevelTheKeep(PeerWorld<LanRpgNetworkManager> peer)
    {
        peer.World.ReadContent($"""
            <content>
              <scene name="{PLAIN}">
                <object name="Ground" position="0 -1 0"><BoxCollider size="400 2 400"/></object>
                <object name="Ways"><NavigationMesh size="400 20 400"/></object>
              </scene>
            </content>
            """);
        GameInstance.MapInfos[KEEP].scene = new SceneReference { SceneName = PLAIN };
        peer.Manager.onlineScene = PLAIN;
        // Two metres beside its place there, a monster may be out of reach for whoever doesn't walk up.
        foreach (var mind in peer.World.Assets<MonsterActivityComponent>())
            mind.randomWanderDistance = 0;
        foreach (var kind in peer.World.Assets<MonsterCharacter>())
            kind.monsterSkills = [.. kind.monsterSkills.Select(static skill => skill with { useRate = 1 })];
    }

    /// <summary>Counts the blows of a character, and those that meet its opponent. It never dies.</summary>
    private sealed class Fighter
    {
        private Fighter? opponent;

        public Fighter(BaseCharacterEntity character)
        {
            Character = character;
            character.onAttackRoutine += (_, _, _, _, _, _, _) => Blows++;
            character.onUseSkillRoutine += (_, _, _, _, _, _, _) => Blows++;
            character.onReceiveDamage += (_, attacker, _, _, _, _) =>
                opponent!.Hits += attacker == opponent.Character ? 1 : 0;
            character.onReceivedDamage += (_, _, _, _, _, _, _) => character.CurrentHp = character.MaxHp;
        }

        public BaseCharacterEntity Character { get; }

        public int Blows { get; private set; }

        public int Hits { get; private set; }

        /// <summary>The first may miss who has just turned, and the last may be on its way.</summary>
        public bool IsInVain => Hits < Blows / 2;

        public Fighter Meet(BaseMonsterCharacterEntity foe)
        {
            (opponent, Blows, Hits) = (new Fighter(foe) { opponent = this }, 0, 0);
            return opponent;
        }

        public override string ToString() => $"{Character.SceneObject.Name} {Hits} of {Blows}";
    }
}
