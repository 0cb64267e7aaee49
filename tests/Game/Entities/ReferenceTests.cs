using System.Collections;
using System.Reflection;

namespace Vantrel.Game.Tests.Entities;

/// <summary>Entities refer to each other by object ids, which a hostile server may set to anything.</summary>
public class ReferenceTests
{
    private const string CONTENT = """
        <MonsterCharacter name="Wolf"><stats><baseStats hp="80"/></stats></MonsterCharacter>
        <template name="Wolf" layer="Character">
          <MonsterCharacterEntity characterDatabase="Wolf"/><InstantModel/><NavMeshEntityMovement/>
          <CapsuleCollider/>
        </template>
        <template name="Cart" layer="Character">
          <VehicleEntity moveSpeedType="BasedOnDriverMoveSpeed">
            <seats><item passengingTransform="#"/></seats>
          </VehicleEntity>
          <NavMeshEntityMovement/>
        </template>
        <JunkItem name="Flax"/>
        <template name="Drop" layer="Character"><ItemDropEntity/></template>
        """;

    private static readonly string[] Templates = ["Cart", "Wolf", "Drop"];

    private static IEnumerable<FieldInfo> References => typeof(BaseGameEntity).Assembly.GetTypes()
        .Where(static type => type.IsAssignableTo(typeof(BaseGameEntity)))
        .SelectMany(static type => type.GetFields(
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Where(static found => found.FieldType.IsAssignableTo(typeof(SyncElement)) && IdOf(ValueType(found)) != null);

    /// <summary>Each refers to the next one and the last to the first. 0: to an object that doesn't exist.</summary>
    [Test]
    public void ARingOfReferencesHarmsNoPeer(
        [ValueSource(nameof(References))] FieldInfo reference, [Values(0, 1, 2, 40)] int length)
    {
        using var arena = new Arena(clients: 1, CONTENT);
        var (game, server, guest) = (arena.Game, arena.Game.Server, arena.Game.Clients[0]);
        var own = arena.Spawn(0, Vector3.UnitX);
        string kind = Templates.First(
            name => reference.DeclaringType!.IsInstanceOfType(server.World.Asset<BaseGameEntity>(name)));
        var ring = Enumerable.Range(0, Math.Max(length, 1)).Select(_ => server.Spawn<BaseGameEntity>(kind)).ToArray();
        server.Do(() =>
        {
            for (int i = 0; i < ring.Length; i++)
            {
                (ring[i] as BaseMonsterCharacterEntity)?.SummonType = SummonType.Skill;
                Refer(ring[i], reference, length == 0 ? 99999 : ring[(i + 1) % length].ObjectId);
                // A hostile server isn't troubled by it.
                ring[i].IsEnabled = false;
            }
        });
        game.Run(0.5);
        var seen = guest.Do(() => guest.World.FindAll<BaseGameEntity>());
        Assert.That(seen, Has.Count.EqualTo(ring.Length + 1));
        guest.Do(() => AskAll(seen));
        server.Do(() =>
        {
            AskAll([own, .. ring]);
            foreach (var entity in ring)
                entity.IsEnabled = true;
        });
        game.Run(0.5);
    }

    /// <summary>All that leads on to the entity referred to.</summary>
    private static void AskAll(List<BaseGameEntity> entities)
    {
        foreach (var entity in entities)
        {
            Assert.That(float.IsFinite(entity.GetMoveSpeed()));
            _ = (entity.CanMove(), entity.MovementState, entity.CameraTargetTransform, entity.GetAllColliders());
            (entity as VehicleEntity)?.GetAllPassengers();
            if (entity is not BaseCharacterEntity character)
                continue;
            Assert.That(float.IsFinite(character.GetDefaultAttackAimPosition(isLeftHand: false).Length()));
            foreach (var other in entities.OfType<BaseCharacterEntity>())
                Assert.That(character.IsAlly(other) && character.IsEnemy(other), Is.False);
        }
    }

    private static void Refer(BaseGameEntity from, FieldInfo reference, uint objectId)
    {
        var type = ValueType(reference);
        object value = objectId;
        if (IdOf(type) is FieldInfo id)
        {
            value = Activator.CreateInstance(type)!;
            id.SetValue(value, objectId);
            (value as CharacterSummon)?.type = SummonType.Skill;
        }
        dynamic element = reference.GetValue(from)!;
        if (element is not IEnumerable)
            element.Value = (dynamic)value;
        else if (element.Count > 0)
            element[0] = (dynamic)value;
        else
            element.Add((dynamic)value);
    }

    private static Type ValueType(FieldInfo reference)
    {
        var type = reference.FieldType;
        while (!type.IsGenericType)
            type = type.BaseType!;
        return type.GenericTypeArguments[0];
    }

    /// <summary>Where a value of that type holds an object id: the value itself, or a field of it.</summary>
    private static MemberInfo? IdOf(Type type) => type == typeof(uint) ? type : type.GetField("objectId");
}
