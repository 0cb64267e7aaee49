using System.Collections;
using System.Reflection;
using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Network;

/// <summary>
/// Other players send extreme values: a host in the guest's whole record, a guest in the items that it hands over. Whatever
/// gets into the victim's save, the character must live with it, and be saved again.
/// </summary>
public class LeftByPeersTests
{
    private const string KNIVES = """
        <WeaponItem name="Knife" weaponType="Fists" maxSocket="2"/>
        <template name="Heap"><ItemDropEntity/><SphereCollider/></template>
        """;

    private const BindingFlags FIELDS = BindingFlags.Instance | BindingFlags.Public;

    private static readonly int Knife = BaseGameData.MakeDataId("Knife");

    /// <summary>By type; each round takes the next ones.</summary>
    private static readonly Dictionary<Type, object[]> Extremes = new()
    {
        [typeof(int)] = [int.MinValue, int.MaxValue, -1],
        [typeof(short)] = [short.MinValue, short.MaxValue, (short)-1],
        [typeof(byte)] = [byte.MinValue, byte.MaxValue],
        [typeof(uint)] = [uint.MinValue, uint.MaxValue],
        [typeof(float)] = [float.MinValue, float.MaxValue],
        [typeof(bool)] = [false, true],
        [typeof(string)] = ["", new string('W', RecordCheck.LONGEST_TEXT), "\n"],
        [typeof(Vector3)] = [new Vector3(0, -500, 0), new Vector3(0, 500, 0), new Vector3(900, 0, 900), new Vector3(1e9f)],
    };

    /// <summary>Without them the record is another character's, or the entry means nothing.</summary>
    private static readonly string[] Identities = ["Id", "DataId", "EntityId", "dataId", "type"];

    [Test]
    public void ACharacterLivesWithWhateverItsHostWrote()
    {
        using var game = new Session();
        var (alone, manager) = (game.Peers.Server, game.Peers.Server.Manager);
        var clean = manager.SelectedCharacter!;
        for (int round = 0; round < 4; round++)
        {
            alone.Do(() =>
            {
                manager.StopHost();
                var record = MakeFull(clean);
                Spoil(record, round, () => IsAccepted(record));
                SpoilAsOlderVersionsDid(record);
                GameInstance.Singleton.SaveSystem.SaveCharacter(record);
                manager.SelectedCharacter = GameInstance.Singleton.SaveSystem.LoadCharacters().Single();
                manager.startType = GameStartType.SinglePlayer;
                Assert.That(manager.StartGame(), $"round {round}: {manager.CharacterRefusal}");
            });
            game.Peers.Until(() => game.Host.IsPlaying, $"round {round}");
            game.Run(10);
            game.Host.OnServer(player =>
            {
                Assert.That(player.IsDead() || player.CanMove(), $"round {round}: it stands still for ever");
                player.CurrentHp = 0;
                player.ValidateRecovery(null);
                player.Respawn();
                player.Gold = 100 + round;
            });
            game.Run(12);
            var player = game.Host.Player;
            Assert.That(
                player.CurrentHp, Is.GreaterThan(0), $"round {round}: it dies again, at {player.Transform.Position}");
            Assert.That(
                alone.Do(() => GameInstance.Singleton.SaveSystem.LoadCharacters().Single().Gold), Is.EqualTo(100 + round));
        }
    }

    [TestCase("Moor", 0, -500, 0, 5)]
    [TestCase("Moor", 900, 0, 0, 5)]
    [TestCase("Moor", 0, 300, 0, 5)]
    [TestCase("Fen", 0, -500, 0, -5)]
    [TestCase("Fen", 20, 0, 0, 20)]
    public void ARespawnPointWithoutGroundLeadsToTheStart(string map, float x, float y, float z, float expectedX)
    {
        using var hamlet = new Hamlet();
        hamlet.Host.Do(() =>
        {
            var ann = hamlet.Find("Ann");
            (ann.RespawnMapName, ann.RespawnPosition, ann.CurrentHp) = (map, new Vector3(x, y, z), 0);
            ann.ValidateRecovery(null);
            ann.Respawn();
        });
        hamlet.Game.Run(8);
        var (risen, mapId) = hamlet.Host.Do(() => (hamlet.Find("Ann"), hamlet.Host.Manager.CurrentMapInfo!.Id));
        Assert.That((mapId, risen.CurrentHp > 0), Is.EqualTo((map, true)));
        Assert.That(risen.Transform.Position.X, Is.EqualTo(expectedX).Within(0.5f));
    }

    /// <summary>Up to a full bag of it, by all the ways in which items change hands.</summary>
    [Test]
    public void WhatAGuestHandsOverIsSaved([Values("drop", "chest", "trade")] string way, [Range(0, 2)] int round)
    {
        using var hamlet = new Hamlet(guests: 1, more: KNIVES, prepare: peer =>
        {
            GameInstance.AddItems([peer.World.Asset<BaseItem>("Knife")]);
            var game = GameInstance.Singleton;
            game.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
            game.conversationDistance = game.pickUpItemDistance = 20;
            var record = peer.Manager.SelectedCharacter!;
            record.NonEquipItems.Add(CharacterItem.Create(BaseGameData.MakeDataId("Flax")));
            if (peer.Name == "host")
                return;
            var knife = CharacterItem.Create(Knife);
            record.NonEquipItems.Insert(0, knife);
            for (int sockets = 0; sockets < byte.MaxValue && IsAccepted(record); sockets++)
                knife.Sockets.Add(int.MinValue);
            knife.Sockets.RemoveAt(0);
            Spoil(knife, round, () => IsAccepted(record));
            knife.amount = Math.Max((short)1, knife.amount);
        });
        var (game, host, guest) = (hamlet.Game, hamlet.Host, hamlet.Game.Clients[0]);
        var (ann, bob) = (hamlet.Find("Ann"), hamlet.Find("Bob"));
        short amount = host.Do(() => Math.Min(bob.NonEquipItems[0].amount, (short)900));
        if (way == "drop")
        {
            guest.Do(() => Hamlet.OwnOf(guest)!.CallServerDropItem(0, amount));
            game.Run(6);
            host.Do(() => ann.CallServerPickupItem(host.World.FindAll<ItemDropEntity>().Single().ObjectId));
        }
        else if (way == "chest")
        {
            // Both swap it with their flax.
            var chest = new StorageId(StorageType.Building, "chest");
            host.Do(() =>
            {
                host.Manager.IncreaseStorageItems(chest, CharacterItem.Create(BaseGameData.MakeDataId("Flax")));
                host.Manager.MoveItemToStorage(bob, chest, 0, amount, 0);
                host.Manager.MoveItemFromStorage(ann, chest, 0, amount, 0);
            });
        }
        else
        {
            Step(guest, own => own.CallServerSendDealingRequest(ann.ObjectId));
            Step(host, static own => own.CallServerAcceptDealingRequest());
            Step(guest, own => own.CallServerSetDealingItem(0, amount));
            foreach (var peer in (PeerWorld<LanManager>[])[host, guest])
                Step(peer, static own => own.CallServerLockDealing());
            foreach (var peer in (PeerWorld<LanManager>[])[host, guest])
                Step(peer, static own => own.CallServerConfirmDealing());
        }
        game.Run(3);
        var saved = host.Do(() => GameInstance.Singleton.SaveSystem.LoadCharacters().Single());
        Assert.That(
            saved.NonEquipItems.Where(static item => item.dataId == Knife).Sum(static item => item.amount),
            Is.EqualTo(amount));
        Assert.That(host.Do(() => IsAccepted(saved)), "it could join another host");

        void Step(PeerWorld<LanManager> peer, Action<BasePlayerCharacterEntity> act)
        {
            peer.Do(() => act(Hamlet.OwnOf(peer)!));
            game.Run(0.2);
        }
    }

    private static bool IsAccepted(PlayerCharacterData record) =>
        RecordCheck.FindFault(record.CloneTo(new PlayerCharacterData()), isHosts: false) == null;

    /// <summary>The character with an entry for everything that the game has.</summary>
    private static PlayerCharacterData MakeFull(PlayerCharacterData clean)
    {
        var skills = GameInstance.Skills.Values;
        var items = GameInstance.Items.Values;
        var record = clean.CloneTo(new PlayerCharacterData());
        record.Attributes = [.. GameInstance.Attributes.Values.Select(static known => CharacterAttribute.Create(known, 1))];
        record.Skills = [.. skills.Select(static known => CharacterSkill.Create(known, 1))];
        record.SkillUsages =
            [.. skills.Select(static known => CharacterSkillUsage.Create(SkillUsageType.Skill, known.DataId))];
        record.Buffs =
        [
            .. skills.Select(static known => CharacterBuff.Create(BuffType.SkillBuff, known.DataId, 1)),
            .. skills.Select(static known => CharacterBuff.Create(BuffType.SkillDebuff, known.DataId, 1)),
            .. items.Select(static known => CharacterBuff.Create(BuffType.PotionBuff, known.DataId, 1)),
        ];
        record.Summons =
        [
            .. skills.Select(static known => CharacterSummon.Create(SummonType.Skill, known.DataId)),
            .. items.Select(static known => CharacterSummon.Create(SummonType.Pet, known.DataId)),
        ];
        record.Quests = [.. GameInstance.Quests.Values.Select(CharacterQuest.Create)];
        record.Currencies = [.. GameInstance.Currencies.Values.Select(static known => CharacterCurrency.Create(known, 1))];
        record.Hotkeys = [new CharacterHotkey()];
        record.NonEquipItems = [.. items.Select(static known => CharacterItem.Create(known))];
        record.EquipItems = [.. items.OfType<IArmorItem>().Select(static known => CharacterItem.Create((BaseItem)known))];
        record.SelectableWeaponSets =
        [
            .. items.Where(static known => known.IsWeapon())
                .Select(static known => new EquipWeapons { rightHand = CharacterItem.Create(known) }),
        ];
        return record;
    }

    /// <summary>Older versions saved this too.</summary>
    private static void SpoilAsOlderVersionsDid(PlayerCharacterData record)
    {
        record.Level = short.MinValue;
        foreach (var attribute in record.Attributes)
            attribute.amount = short.MinValue;
        foreach (var worn in record.EquipItems)
        {
            worn.level = short.MinValue;
            worn.Sockets = [.. new int[byte.MaxValue]];
        }
    }

    /// <summary>Sets each value in turn to an extreme, and back if the check refuses it.</summary>
    private static void Spoil(object record, int round, Func<bool> isAccepted)
    {
        foreach (var property in record.GetType().GetProperties(FIELDS))
        {
            if (property.Name is nameof(PlayerCharacterData.EquipWeapons) or nameof(CharacterItem.Sockets))
                continue;
            if (property.GetValue(record) is IList entries and not List<int>)
            {
                foreach (object entry in entries)
                    Spoil(entry, round, isAccepted);
            }
            else if (property.CanWrite)
            {
                Try(property.Name, property.PropertyType, property.GetValue(record),
                    value => property.SetValue(record, value));
            }
        }
        foreach (var field in record.GetType().GetFields(FIELDS))
        {
            if (field.GetValue(record) is CharacterItem hand)
                Spoil(hand, round, isAccepted);
            else
                Try(field.Name, field.FieldType, field.GetValue(record), value => field.SetValue(record, value));
        }

        void Try(string name, Type type, object? before, Action<object?> set)
        {
            if (Identities.Contains(name) || !Extremes.TryGetValue(type, out object[]? values))
                return;
            set(values[round % values.Length]);
            if (!isAccepted())
                set(before);
        }
    }
}
