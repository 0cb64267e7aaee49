using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests;

/// <summary>Derived classes that take the place of the game's own change what happens in a running game.</summary>
public class ExtensionTests
{
    private const string CONTENT = """
        <Purse name="Purse"/>
        <ArmorType name="Band"/><ArmorItem name="Belt" armorType="Band"/><Sash name="Sash" armorType="Band"/>
        <Magpie name="Magpie"><stats><baseStats hp="50"/></stats></Magpie>
        <use template="Hare" name="Magpie"><MonsterCharacterEntity characterDatabase="Magpie"/></use>
        <template name="Heap"><ItemDropEntity/></template>
        <template name="Raft"><Raft><seats><item/></seats></Raft><SphereCollider/></template>
        <template name="Herald"><Herald/></template>
        <Currency name="Marks"/>
        <template name="Ledger"><Ledger uiTemplate="Line" uiContainer="#"/></template>
        <template name="Line"><UICharacterCurrency/></template>
        """;

    [TestCase("a potion's use", ExpectedResult = "5 gold, 1 purse")]
    [TestCase("an armour's position", ExpectedResult = "wears Belt Sash")]
    [TestCase("a monster's loot", ExpectedResult = "Flax 7")]
    [TestCase("a player's record", ExpectedResult = "1000 gold")]
    [TestCase("an item's record", ExpectedResult = "the guest sees Belt")]
    [TestCase("a vehicle's seats", ExpectedResult = "may attack: True")]
    [TestCase("an entity's change of name", ExpectedResult = "the guest hears Rose")]
    [TestCase("a model's attacks", ExpectedResult = "3 s")]
    [TestCase("a panel's look-ups", ExpectedResult = "found Screen once")]
    [TestCase("a list's selection", ExpectedResult = "chose 3 marks")]
    [TestCase("a save system that fails", ExpectedResult = "the guest is in Fen")]
    [TestCase("a save system without a world", ExpectedResult = "the host plays on: False")]
    public string AnOverrideHasItsEffect(string what)
    {
        using var hamlet = new Hamlet(guests: 1, CONTENT, prepare: peer =>
        {
            GameInstance.AddItems(new[] { "Purse", "Belt", "Sash" }.Select(peer.World.Asset<BaseItem>));
            GameInstance.AddCharacterEntities([peer.World.Asset<MonsterCharacterEntity>("Magpie")]);
            GameInstance.AddCharacterEntities([peer.World.Asset<Herald>("Herald")]);
            GameInstance.AddVehicleEntities([peer.World.Asset<Raft>("Raft")]);
            GameInstance.AddItemDropEntities([peer.World.Asset<ItemDropEntity>("Heap")]);
            GameInstance.Singleton.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
            if (what == "a player's record")
                peer.Manager.SelectedCharacter = peer.Manager.SelectedCharacter!.CloneTo(new Heiress());
        });
        var (game, host, guest, ann) = (hamlet.Game, hamlet.Host, hamlet.Game.Clients[0], hamlet.Find("Ann"));
        switch (what)
        {
            case "a potion's use":
                Give("Purse");
                host.Do(() => ann.CallServerUseItem(0));
                return $"{ann.Gold} gold, {ann.NonEquipItems.Count(item => !item.IsEmptySlot())} purse";
            case "an armour's position":
                Give("Belt", "Sash");
                host.Do(() => ann.CallServerEquipItem(0) && ann.CallServerEquipItem(0));
                return host.Do(() => $"wears {string.Join(' ', ann.EquipItems.Select(item => item.GetItem()!.Id))}");
            case "a monster's loot":
                host.Spawn<MonsterCharacterEntity>(
                    "Magpie", set: magpie => magpie.Transform.Position = ann.Transform.Position + Vector3.UnitX);
                game.Run(1);
                host.Do(() => ann.CallServerAttack(isLeftHand: false));
                game.Run(1);
                return string.Join(' ', host.World.FindAll<ItemDropEntity>().SelectMany(drop => drop.DropItems)
                    .Select(item => $"{host.Do(() => item.GetItem()!.Id)} {item.amount}"));
            case "a player's record":
                return $"{ann.Gold} gold";
            case "an item's record":
                var disguise = new Disguise { dataId = BaseGameData.MakeDataId("Sash"), level = 1, amount = 1 };
                host.Do(() => ann.EquipItems.Add(disguise));
                game.Run(0.5);
                return guest.Do(() => $"the guest sees {guest.CopyOf(ann).EquipItems.Single().GetItem()!.Id}");
            case "a vehicle's seats":
                var raft = host.Spawn<Raft>("Raft");
                return host.Do(() => $"may attack: {ann.EnterVehicle(raft, 0) && ann.CanAttack()}");
            case "a model's attacks":
                return host.Do(static () =>
                {
                    new SceneObject("Juggler").Add<Juggler>()
                        .GetRightHandAttackAnimation(BaseGameData.MakeDataId("Blade"), 0, out var timing);
                    return $"{timing.TotalDuration} s";
                });
            case "a panel's look-ups":
                return host.Do(static () =>
                {
                    var shutter = new SceneObject("Screen").Add<Shutter>();
                    shutter.Show();
                    return shutter.IsVisible() ? $"found {shutter.Found}" : "hidden";
                });
            case "a list's selection":
                return host.Do(() =>
                {
                    var ledger = host.World.Instantiate(host.World.Asset<Ledger>("Ledger"));
                    ledger.UpdateData(ann, [CharacterCurrency.Create(host.World.Asset<Currency>("Marks")!, 3)]);
                    ledger.CacheSelectionManager.Select(0);
                    return $"chose {ledger.Chosen}";
                });
            case "a save system that fails":
                ChangeMap(guest, new LostConnection());
                return $"the guest is in {guest.Manager.CurrentMapInfo!.Id}";
            case "a save system without a world":
                ChangeMap(host, new LostWorld(Task.FromException(new TaskCanceledException())));
                return $"the host plays on: {host.Manager.IsNetworkActive}";
            default:
                var herald = host.Spawn<Herald>("Herald", set: herald => herald.DataId = BaseGameData.MakeDataId("Warden"));
                game.Run(0.5);
                host.Do(() => herald.CharacterName = "Rose");
                game.Run(0.5);
                return $"the guest hears {guest.CopyOf(herald).Heard}";
        }

        void ChangeMap(PeerWorld<LanManager> peer, BaseGameSaveSystem saveSystem)
        {
            peer.Do(() => GameInstance.Singleton.saveSystem = saveSystem);
            game.ExpectsErrors = true;
            host.Do(() => host.Manager.WarpCharacter(ann, "Fen", Vector3.Zero, false, Vector3.Zero));
            game.Run(1);
            Assert.That(game.TakeErrors(), Is.Not.Empty);
        }

        void Give(params string[] items) => host.Do(() =>
            ann.NonEquipItems = [.. items.Select(name => CharacterItem.Create(BaseGameData.MakeDataId(name)))]);
    }

    [Test]
    public void ASaveSystemMayFailWhenItsGameIsOver()
    {
        using var hamlet = new Hamlet();
        var (game, host, answer) = (hamlet.Game, hamlet.Host, new TaskCompletionSource());
        host.Do(() =>
        {
            GameInstance.Singleton.saveSystem = new LostWorld(answer.Task);
            host.Manager.WarpCharacter(hamlet.Find("Ann"), "Fen", Vector3.Zero, false, Vector3.Zero);
        });
        game.Run(1);
        host.Do(() =>
        {
            host.Manager.StopHost();
            GameInstance.Singleton.saveSystem = null;
            host.Manager.SetMapInfo("Moor");
            host.Manager.StartHost();
        });
        answer.SetException(new TimeoutException());
        game.Run(1);
        Assert.That(host.Manager.IsNetworkActive, "the next game goes on");
    }
}

public sealed class Purse : PotionItem
{
    public override void UseItem(BaseCharacterEntity characterEntity, short itemIndex, CharacterItem characterItem) =>
        ((BasePlayerCharacterEntity)characterEntity).Gold += 5;
}

public sealed class Sash : ArmorItem
{
    public override string EquipPosition => "Shoulder";
}

public sealed class Magpie : MonsterCharacter
{
    public override void RandomItems(Action<BaseItem, short> onRandomItem) =>
        onRandomItem(World.Current.Asset<BaseItem>("Flax")!, 7);
}

public sealed class Heiress : PlayerCharacterData
{
    public override int Gold
    {
        get => base.Gold + 1000;
        set => base.Gold = value;
    }
}

/// <summary>Others see a belt.</summary>
public sealed class Disguise : CharacterItem
{
    public override void Serialize(ByteWriter writer, bool isOwnerClient)
    {
        if (isOwnerClient)
            base.Serialize(writer, isOwnerClient);
        else
            Create(BaseGameData.MakeDataId("Belt")).Serialize(writer, isOwnerClient);
    }
}

public sealed class LostConnection : DefaultGameSaveSystem
{
    public override void SaveCharacter(IPlayerCharacterData playerCharacterData) => throw new TimeoutException();
}

public sealed class LostWorld(Task answer) : DefaultGameSaveSystem
{
    public override Task PreSpawnEntities(
        IPlayerCharacterData? hostPlayerCharacterData,
        IDictionary<string, BuildingEntity> buildingEntities,
        IDictionary<StorageId, List<CharacterItem>> storageItems) =>
        answer;
}

public sealed class Raft : VehicleEntity
{
    public override bool IsAttackable(byte seatIndex) => true;
}

public sealed class Herald : BarePlayer
{
    public string Heard { get; private set; } = "";

    protected override void OnCharacterNameChange(bool isInitial, string characterName)
    {
        base.OnCharacterNameChange(isInitial, characterName);
        Heard = characterName;
    }
}

public sealed class Juggler : AnimationCharacterModel
{
    protected override IEnumerable<WeaponAnimations> GetWeaponAnims() =>
    [
        new() { weaponType = new WeaponType { Name = "Blade" }, rightHandAttackAnimations = [new() { extraDuration = 3 }] },
    ];
}

/// <summary>Looks for its parts below its root.</summary>
public sealed class Shutter : UIBase
{
    public string Found { get; private set; } = "";

    protected override void CacheComponents()
    {
        if (!AlreadyCachedComponents)
            Found += $"{CacheRoot.Name} once";
        base.CacheComponents();
    }
}

public sealed class Ledger : UICharacterCurrencies
{
    public string? Chosen { get; private set; }

    protected override void OnSelectCharacterItem(UICharacterCurrency ui) =>
        Chosen = $"{ui.CharacterCurrency?.amount} marks";
}
