namespace Vantrel.Game.Tests.Entities;

public class SearchTests
{
    private const string CONTENT = """
        <MonsterCharacter name="Wolf" allyId="1"><stats><baseStats hp="10"/></stats></MonsterCharacter>
        <MonsterCharacter name="Hare"><stats><baseStats hp="10"/></stats></MonsterCharacter>
        <template name="Wolf" layer="Character">
          <MonsterCharacterEntity characterDatabase="Wolf"/><InstantModel/><NavMeshEntityMovement/>
          <CapsuleCollider radius="0.5"/>
          <object name="Head" position="0 0 0.5"><CharacterHitBox/><SphereCollider radius="0.3"/></object>
        </template>
        <template name="Hare" layer="Character">
          <MonsterCharacterEntity characterDatabase="Hare"/><InstantModel/><NavMeshEntityMovement/>
          <CapsuleCollider radius="0.5"/>
        </template>
        """;

    [Test]
    public void SearchesFilterByRelationAndFieldOfView()
    {
        using var game = Moor.Start(CONTENT);
        var wolf = Spawn(game, "Wolf", 0);
        var (friend, dead, hare, far) =
            (Spawn(game, "Wolf", 3), Spawn(game, "Wolf", 2), Spawn(game, "Hare", -2.5f), Spawn(game, "Wolf", 9));
        dead.CurrentHp = 0;
        game.Run(0.2);
        game.Server.Do(() =>
        {
            Assert.That(Find(ally: true), Is.EquivalentTo(new[] { friend }), "once, though its head was found too");
            Assert.That(Find(neutral: true), Is.EquivalentTo(new[] { hare }));
            Assert.That(Find(ally: true, neutral: true, fov: 90), Is.EquivalentTo(new[] { friend }), "the hare is behind");
            Assert.That(Find(), Is.Empty);
            Assert.That(wolf.FindCharacters<MonsterCharacterEntity>(5, false, true, false, false), Has.Count.EqualTo(2));
            Assert.That(wolf.FindNearestCharacter<MonsterCharacterEntity>(20, false, true, false, true), Is.SameAs(dead));
            Assert.That(wolf.FindNearestAliveCharacter<MonsterCharacterEntity>(20, true, false, false), Is.SameAs(friend));
            Assert.That(wolf.FindAliveDamageableEntities<DamageableEntity>(5, 1 << Moor.CHARACTERS),
                Is.EquivalentTo(new[] { wolf, friend, hare }));
        });

        List<MonsterCharacterEntity> Find(bool ally = false, bool enemy = false, bool neutral = false, float fov = 0) =>
            wolf.FindAliveCharacters<MonsterCharacterEntity>(5, ally, enemy, neutral, fov > 0, fov);
    }

    [TestCase(2.9f, false, ExpectedResult = true, Description = "distance is measured to the collider's surface")]
    [TestCase(3.9f, false, ExpectedResult = false)]
    [TestCase(2.9f, true, ExpectedResult = false)]
    public bool ATargetIsWithinTwoMetres(float distance, bool isUnHittable)
    {
        using var game = Moor.Start(CONTENT);
        var (wolf, hare) = (Spawn(game, "Wolf", 0), Spawn(game, "Hare", distance + 0.5f));
        game.Run(0.2);
        return game.Server.Do(() =>
        {
            if (isUnHittable)
                hare.SceneObject.Add<UnHittable>();
            Assert.That(wolf.IsGameEntityInDistance(hare, 2, includeUnHittable: true), Is.EqualTo(distance < 3));
            return wolf.IsGameEntityInDistance(hare, 2, includeUnHittable: false);
        });
    }

    [Test]
    public void TheTargetIsSyncedToClients()
    {
        using var game = Moor.Start(CONTENT, clients: 1);
        var (wolf, hare) = (Spawn(game, "Wolf", 0), Spawn(game, "Hare", 3));
        game.Run(0.2);
        game.Server.Do(() => wolf.SetTargetEntity(hare));
        game.Run(0.2);
        var client = game.Clients[0];
        client.Do(() => Assert.That(client.CopyOf(wolf).GetTargetEntity(), Is.SameAs(client.CopyOf(hare))));
        game.Server.Do(() =>
        {
            Assert.That(wolf.TryGetTargetEntity<BuildingEntity>(out _), Is.False);
            wolf.SetTargetEntity(null);
            Assert.That(wolf.GetTargetEntity(), Is.Null);
        });
    }

    private static MonsterCharacterEntity Spawn(PeerGroup<GameManager> game, string template, float z) =>
        game.Server.Spawn<MonsterCharacterEntity>(template, set: monster =>
        {
            monster.Transform.Position = new Vector3(0, 0, z);
            monster.CurrentHp = 10;
        });
}
