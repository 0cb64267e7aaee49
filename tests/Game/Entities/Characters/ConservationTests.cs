using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.Entities;

public class ConservationTests
{
    private const int REQUESTS = 20_000;
    private const int REQUESTS_A_FRAME = 4;

    private const string CONTENT = """
        <JunkItem name="Tallow" maxStack="5"/>
        <ArmorType name="Hat"/><ArmorType name="Ring" equippableSlots="2"/>
        <ArmorItem name="Cap" armorType="Hat"/><ArmorItem name="TinRing" armorType="Ring"/>
        <ShieldItem name="Lid"/>
        <WeaponType name="Blade"/><WeaponType name="Knife" equipType="OneHandCanDual"/>
        <WeaponType name="Billhook" equipType="TwoHand"/>
        <WeaponItem name="Blade" weaponType="Blade"/><WeaponItem name="Knife" weaponType="Knife"/>
        <WeaponItem name="Billhook" weaponType="Billhook"/>
        <template name="Magpie" layer="Character">
          <InstantModel/><Magpie/><on event="onDead" target="#" call="OnPlayerDeath"/><CapsuleCollider/>
          <RigidBodyEntityMovement/>
        </template>
        <template name="Heap"><ItemDropEntity destroyDelay="0.2"/><SphereCollider/></template>
        """;

    private static readonly string[] Things =
    [
        "Flax", "Flax", "Tallow", "Cap", "Cap", "TinRing", "TinRing", "TinRing", "Lid",
        "Blade", "Knife", "Knife", "Knife", "Billhook",
    ];

    private readonly Random dice = new(7);

    /// <summary>
    /// All items and gold are counted before and after. The expected counts follow players who leave or join.
    /// </summary>
    [TestCase(InventorySystem.Simple)]
    [TestCase(InventorySystem.LimitSlots)]
    public void RandomRequestsNeitherDuplicateNorLoseItems(InventorySystem inventorySystem)
    {
        using var hamlet = new Hamlet(guests: 3, CONTENT, prepare: peer => Prepare(peer, inventorySystem));
        var (game, host) = (hamlet.Game, hamlet.Host);
        var expected = Count(host);
        var waiting = new Dictionary<PeerWorld<LanManager>, int>();
        for (int requests = 0; requests < REQUESTS || waiting.Count > 0; game.Run(game.FrameSeconds))
        {
            foreach (var client in game.Clients)
            {
                if (waiting.TryGetValue(client, out int frames))
                    LeaveOrReturn(client, frames);
                else if (requests < REQUESTS && dice.Next(300) == 0)
                    waiting[client] = 0;
                else
                {
                    for (int i = 0; i < REQUESTS_A_FRAME; i++, requests++)
                        client.Do(() => (Hamlet.OwnOf(client) as Magpie)?.Ask(dice));
                    host.Do(() => Disturb(host.CopyOf(Hamlet.OwnOf(client)!), host));
                }
            }
        }
        game.Run(1);
        Assert.That(string.Join(' ', Count(host)), Is.EqualTo(string.Join(' ', expected)));

        // A client waits for its last requests to arrive before it disconnects.
        void LeaveOrReturn(PeerWorld<LanManager> client, int frames)
        {
            waiting[client] = frames + 1;
            if (frames == 10)
            {
                Add(expected, Count(host.CopyOf(Hamlet.OwnOf(client)!)), -1);
                client.Do(client.Manager.StopClient);
            }
            else if (frames == 20)
                client.Do(() => client.Manager.StartClient());
            else if (frames > 20 && Hamlet.OwnOf(client) is { } character)
            {
                Add(expected, Count(host.CopyOf(character)), 1);
                waiting.Remove(client);
            }
        }
    }

    private static void Prepare(PeerWorld<LanManager> peer, InventorySystem inventorySystem)
    {
        var game = GameInstance.Singleton;
        (game.inventorySystem, game.baseSlotLimit, game.playerStorage.slotLimit) = (inventorySystem, 16, 8);
        (game.itemAppearDuration, game.itemLootLockDuration) = (float.MaxValue / 1000, 1);
        (game.pickUpItemDistance, game.conversationDistance) = (20, 20);
        game.dismantleFilter.includeJunk = true;
        game.SocialSystemSetting.createGuildRequiredGold = 0;
        game.itemDropLayer.Set(9);
        game.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
        // Dismantling returns the item itself, so the counts stay the same.
        foreach (var item in peer.World.Assets<BaseItem>())
            item.dismantleReturnItems = [new ItemAmount { item = item, amount = 1 }];
        GameInstance.AddItems(peer.World.Assets<BaseItem>());
        GameInstance.AddCharacterEntities([peer.World.Asset<Magpie>("Magpie")]);
        var character = peer.Manager.SelectedCharacter!;
        (character.EntityId, character.Gold) = (BaseGameData.MakeDataId("Magpie"), 1000);
        foreach (string thing in Things)
            character.IncreaseItems(
                CharacterItem.Create(BaseGameData.MakeDataId(thing), 1, thing is "Flax" or "Tallow" ? (short)4 : (short)1));
    }

    /// <summary>Random server-side events: deaths, respawns, storage and bank operations.</summary>
    private void Disturb(BasePlayerCharacterEntity character, PeerWorld<LanManager> host)
    {
        var storageId = SharedBy(host);
        var (from, to, amount) = ((short)dice.Next(-1, 17), (short)dice.Next(-1, 9), (short)dice.Next(-2, 6));
        switch (dice.Next(20))
        {
            // Rare, because a death drops the whole inventory.
            case 0 when from == 0:
                character.CurrentHp = 0;
                character.ValidateRecovery();
                break;
            case 1:
                character.Respawn();
                break;
            case 2:
                host.Manager.MoveItemToStorage(character, storageId, from, amount, to);
                break;
            case 3:
                host.Manager.MoveItemFromStorage(character, storageId, to, amount, from);
                break;
            case 4:
                host.Manager.SwapOrMergeStorageItem(character, storageId, to, (short)dice.Next(-1, 9));
                break;
            case 5:
                host.Manager.DepositGold(character, dice.Next(-100, 300));
                host.Manager.WithdrawGold(character, dice.Next(-100, 300));
                break;
        }
    }

    private static StorageId SharedBy(PeerWorld<LanManager> host) => new(StorageType.Player, Hamlet.OwnOf(host)!.UserId);

    /// <summary>Counts by name what is in inventories, equipment, storages and on the ground.</summary>
    private static SortedDictionary<string, int> Count(PeerWorld<LanManager> host) => host.Do(() =>
    {
        var (counts, keeper) = (new SortedDictionary<string, int>(), Hamlet.OwnOf(host)!);
        foreach (var character in host.Manager.GetPlayerCharacters())
            Add(counts, Count(character), 1);
        keeper.CurrentStorageId = SharedBy(host);
        host.Manager.OpenStorage(keeper);
        for (int id = 1; host.Manager.TryGetGuild(id, out var guild); id++)
            counts["Gold"] += guild.gold;
        Add(counts,
            Count([.. keeper.StorageItems, .. host.World.FindAll<ItemDropEntity>().SelectMany(drop => drop.DropItems)]), 1);
        return counts;
    });

    private static SortedDictionary<string, int> Count(BasePlayerCharacterEntity character)
    {
        var counts = Count([.. character.NonEquipItems, .. character.EquipItems,
            .. character.SelectableWeaponSets.SelectMany(weapons => new[] { weapons.rightHand, weapons.leftHand })]);
        counts["Gold"] = character.Gold + character.UserGold;
        return counts;
    }

    private static SortedDictionary<string, int> Count(List<CharacterItem> items) => new(items
        .Where(item => item.NotEmptySlot()).GroupBy(item => item.GetItem()!.Id)
        .ToDictionary(group => group.Key, group => group.Sum(item => item.amount)));

    private static void Add(SortedDictionary<string, int> counts, SortedDictionary<string, int> others, int factor)
    {
        foreach (var (name, amount) in others)
            counts[name] = counts.GetValueOrDefault(name) + factor * amount;
    }
}

/// <summary>A player whose client sends random, unchecked requests.</summary>
public sealed class Magpie : PlayerCharacterEntity
{
    public void Ask(Random dice)
    {
        var (index, amount, isLeftHand) =
            ((short)dice.Next(-1, NonEquipItems.Count + 1), (short)dice.Next(-1, 6), dice.Next(2) == 0);
        byte place = (byte)dice.Next(4);
        var flock = World.FindAll<Magpie>();
        uint other = flock[dice.Next(flock.Count)].ObjectId;
        switch (dice.Next(26))
        {
            case 0 when World.FindAll<ItemDropEntity>() is { Count: > 0 } drops:
                Call(ServerPickupItem, drops[dice.Next(drops.Count)].ObjectId);
                break;
            case 1 when index % 8 == 0:
                Call(ServerPickupNearbyItems);
                break;
            case 2:
                Call(ServerDropItem, index, amount);
                break;
            case 3:
                CallServerEquipItem(index);
                break;
            case 4:
                Call(ServerEquipWeapon, index, place, isLeftHand);
                break;
            case 5:
                Call(ServerEquipArmor, index, place);
                break;
            case 6:
                Call(ServerUnEquipWeapon, place, isLeftHand);
                break;
            case 7:
                Call(ServerUnEquipArmor, (short)dice.Next(-1, 5));
                break;
            case 8:
                CallServerSwitchEquipWeaponSet(place);
                break;
            case 9:
                CallServerSendDealingRequest(other);
                break;
            case 10 or 11:
                CallServerAcceptDealingRequest();
                break;
            case 12 or 13 or 14 or 15:
                CallServerSetDealingItem(index, (short)dice.Next(3));
                break;
            case 16:
                CallServerSetDealingGold(dice.Next(-10, 3000));
                break;
            case 17 when amount < 2:
                CallServerLockDealing();
                break;
            case 18 or 19:
                CallServerConfirmDealing();
                break;
            case 20 when amount < 0:
                CallServerCancelDealing();
                break;
            case 21:
                Call(ServerDismantleItems, (short[])[index, amount, index, (short)dice.Next(-1, 9)]);
                break;
            case 22:
                Call(ServerDismantleItem, index, amount);
                break;
            case 23:
                CallServerCreateGuild("Magpies");
                CallServerDepositGuildGold(dice.Next(-100, 300));
                CallServerWithdrawGuildGold(dice.Next(-100, 300));
                break;
            default:
                CallServerSwapOrMergeItem(index, (short)dice.Next(-1, NonEquipItems.Count + 1));
                break;
        }
    }
}
