/*
 * Sends the server requests of a player character from a guest with awkward arguments and checks
 * that no player gains from it. The test takes the list from Forger.Requests, puts Bob's body into
 * the wanted state on the host, and lets the guest's copy of that body send through Forge. After
 * each request the host's characters are counted again with CountThings and compared with the
 * counts taken before the loop. Time has to run before sending, so that the state reaches the
 * guest, and again before counting, so that the requests reach the host.
 */
using System.Reflection;
using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.Player;

public class ForgedRequestTests
{
    private const string CONTENT = """
        <template name="Forger" layer="Character"><InstantModel/>
          <Forger/><on event="onDead" target="#" call="OnPlayerDeath"/>
          <CapsuleCollider radius="0.4" height="1.8" center="0 0.9 0"/><RigidBodyEntityMovement/>
        </template>
        <template name="Heap"><ItemDropEntity/><SphereCollider/></template>
        <template name="Box">
          <StorageEntity canUseByEveryone="true"><storage slotLimit="5"/></StorageEntity><SphereCollider radius="0.2"/>
        </template>
        <PotionItem name="Ale" maxStack="10"/><WeaponItem name="Blade" weaponType="Fists" maxSocket="2"/>
        <ArmorType name="Hat"/><ArmorItem name="Cap" armorType="Hat"/><BuildingItem name="Chest" buildingEntity="Box"/>
        """;

    /// <summary>Sends every server request with all combinations of hostile arguments.</summary>
    [TestCase("lives")]
    [TestCase("is dead")]
    [TestCase("trades")]
    public void NothingBreaksAndNobodyGetsRicher(string state)
    {
        using var hamlet = new Hamlet(guests: 2, CONTENT, prepare: Prepare);
        var (host, guest, victim) = (hamlet.Host, hamlet.Game.Clients[0], (Forger)hamlet.Find("Cid"));
        var box = host.Do(() => host.Manager.CreateBuildingEntity(new BuildingSaveData
        {
            Id = "box",
            EntityId = BaseGameData.MakeDataId("Box"),
            CurrentHp = 1,
            Position = new(5, 0, 0),
        }, initialize: false))!;
        // Both counts are taken once, so changes add up over the whole loop. The victim must keep
        // exactly what it had, while the total may shrink, because Bob can use up, drop or spend
        // his own things.
        var (belongings, wealth) = (CountThings([victim]), CountThings(host.Manager.GetPlayerCharacters()));
        foreach (var request in Forger.Requests)
        {
            // Bob is looked up again for each request, so that a body replaced in the meantime is
            // not used.
            var forger = (Forger)hamlet.Find("Bob");
            host.Do(() =>
            {
                // An earlier request may have changed HP or ended the trade, so the state is set
                // up anew each time.
                forger.CurrentHp = state == "is dead" ? 0 : 100;
                forger.ValidateRecovery();
                if (state == "trades")
                    forger.TradeWith(victim);
            });
            hamlet.Game.Run(0.1);
            // The ids mix real objects, namely the sender, the victim and the box, with both ends
            // of the uint range.
            guest.Do(() => ((Forger)Hamlet.OwnOf(guest)!)
                .Forge(request, [0u, forger.ObjectId, victim.ObjectId, box.ObjectId, uint.MaxValue]));
            hamlet.Game.Run(0.2);
            Assert.That(CountThings([victim]), Is.EqualTo(belongings), request.Name);
            Assert.That(CountThings(host.Manager.GetPlayerCharacters()), Is.AtMost(wealth), request.Name);
        }
    }

    private static void Prepare(PeerWorld<LanManager> peer)
    {
        GameInstance.AddItems(peer.World.Assets<BaseItem>());
        GameInstance.AddBuildingEntities(peer.World.Assets<BuildingEntity>());
        GameInstance.AddCharacterEntities([peer.World.Asset<Forger>("Forger")]);
        (GameInstance.Singleton.itemDropEntityTemplate, GameInstance.Singleton.conversationDistance) =
            (peer.World.Asset<ItemDropEntity>("Heap"), 5);
        var character = peer.Manager.SelectedCharacter!;
        (character.EntityId, character.Gold) = (BaseGameData.MakeDataId("Forger"), 1000);
        // One of each thing plus 1000 gold adds 1004 to a player's count.
        foreach (string thing in (string[])["Ale", "Blade", "Cap", "Chest"])
            character.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId(thing)));
    }

    /// <summary>
    /// Gold and item amounts are added into one number. Bag, worn items and weapon sets are all
    /// included, so equipping something only moves it between lists and leaves the sum alone. Empty
    /// slots are skipped.
    /// </summary>
    private static int CountThings(IEnumerable<BasePlayerCharacterEntity> players) => players.Sum(player =>
        player.Gold + player.UserGold + player.NonEquipItems.Concat(player.EquipItems)
            .Concat(player.SelectableWeaponSets.SelectMany(static weapons => new[] { weapons.rightHand, weapons.leftHand }))
            .Where(static item => !item.IsEmptySlot()).Sum(static item => item.amount));
}

public sealed class Forger : PlayerCharacterEntity
{
    /// <summary>
    /// Sample values by exact parameter type: ends of ranges, real item ids, indexes that are
    /// negative, repeated or too large, and very long arrays and texts. The casts matter, because
    /// the values are boxed and must keep the type of the parameter.
    /// </summary>
    private static readonly Dictionary<Type, object[]> Numbers = new()
    {
        [typeof(bool)] = [false, true],
        [typeof(byte)] = [(byte)0, (byte)1, (byte)255],
        [typeof(short)] = [(short)-1, (short)0, (short)1, short.MinValue, short.MaxValue],
        [typeof(int)] =
            [0, -1, int.MinValue, int.MaxValue, BaseGameData.MakeDataId("Ale"), BaseGameData.MakeDataId("Blade")],
        [typeof(short[])] = [Array.Empty<short>(), (short[])[0, 0, -1, 99, 1], new short[10_000]],
        [typeof(string)] = ["", "id-Cid", "id-Bob", new string('<', 10_000)],
        [typeof(Vector3)] = [Vector3.Zero, new Vector3(float.MaxValue, -1e9f, 0)],
        [typeof(Quaternion)] = [default(Quaternion), Quaternion.Identity],
    };

    /// <summary>
    /// Requests are found by their attribute, so a new one is covered without a change here.
    /// Sorting by name gives a steady order, which reflection does not promise.
    /// </summary>
    public static IEnumerable<MethodInfo> Requests =>
        from method in typeof(BasePlayerCharacterEntity)
            .GetMethods(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)
        where method.GetCustomAttribute<ToServerAttribute>() != null
        orderby method.Name
        select method;

    /// <summary>
    /// Call this on the host. The request has to come first, as the other side accepts what it has
    /// been sent.
    /// </summary>
    public void TradeWith(Forger other)
    {
        ServerSendDealingRequest(other.ObjectId);
        other.ServerAcceptDealingRequest();
    }

    /// <summary>Sends the request with every combination of the sample values.</summary>
    public void Forge(MethodInfo request, object[] objectIds)
    {
        Type[] types = [.. request.GetParameters().Select(static parameter => parameter.ParameterType)];
        // The overload is picked by its number of parameters: the delegate, the request's own
        // arguments, a flag and the name. A request with two arguments needs the Call with five.
        // Single throws if no overload, or more than one, fits.
        var send = typeof(NetBehaviour).GetMethods(BindingFlags.Instance | BindingFlags.NonPublic)
            .Single(method => method.Name == "Call" && method.GetParameters().Length == types.Length + 3);
        // A request without arguments uses the plain overload, on which MakeGenericMethod would
        // throw.
        send = types.Length > 0 ? send.MakeGenericMethod(types) : send;
        var body = request.CreateDelegate(System.Linq.Expressions.Expression.GetActionType(types), this);
        // Starting from one empty combination, each parameter multiplies the count: a bool and a
        // short give 2 * 5 = 10. Without parameters the empty one remains, so the request is still
        // sent once.
        IEnumerable<object[]> combinations = [[]];
        foreach (var type in types)
        {
            // Enums also get numbers they may not define. A type without samples falls back to its
            // default instance, which needs a parameterless constructor if it is a class. The
            // variable belongs to the loop body because the query runs later and each step must
            // keep its own values.
            object[] values = type == typeof(uint) ? objectIds
                : type.IsEnum ? [.. ((byte[])[0, 1, 2, 255]).Select(value => Enum.ToObject(type, value))]
                : Numbers.GetValueOrDefault(type) ?? [Activator.CreateInstance(type)!];
            combinations = combinations.SelectMany(_ => values, static (others, value) => (object[])[.. others, value]);
        }
        foreach (object[] arguments in combinations)
            send.Invoke(this, [body, .. arguments, true, request.Name]);
    }
}
