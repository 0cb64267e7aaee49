namespace Vantrel.Game.Tests.Entities;

/// <summary>Players with weapons on a flat map, each owned by a client of its own.</summary>
internal sealed class Arena : IDisposable
{
    private const string CONTENT = """
        <DamageElement name="Blow"/>
        <AmmoType name="Arrow"/><AmmoType name="Cartridge"/>
        <AmmoItem name="GooseArrow" ammoType="Arrow" maxStack="99">
          <increaseDamages><item damageElement="Blow"><amount><baseAmount min="2" max="2"/></amount></item></increaseDamages>
        </AmmoItem>
        <AmmoItem name="Flash" ammoType="Cartridge" maxStack="99"/>
        <WeaponType name="Blade"><damageInfo hitDistance="2" hitFov="120"/></WeaponType>
        <WeaponType name="Knife"><damageInfo hitDistance="3" hitFov="120" hitOnlySelectedTarget="true"/></WeaponType>
        <WeaponType name="Bow" requireAmmoType="Arrow">
          <damageInfo damageType="Missile" missileDistance="20" missileSpeed="20" missileDamageEntity="FlyingArrow"/>
        </WeaponType>
        <WeaponType name="Seeker" requireAmmoType="Arrow">
          <damageInfo damageType="Missile" missileDistance="20" missileSpeed="90" missileDamageEntity="FlyingArrow"
              hitOnlySelectedTarget="true"/>
        </WeaponType>
        <WeaponType name="Burst" requireAmmoType="Arrow">
          <damageInfo damageType="Missile" missileDistance="20" missileSpeed="90" missileDamageEntity="BurstingBolt"/>
        </WeaponType>
        <WeaponType name="Gun" requireAmmoType="Cartridge">
          <damageInfo damageType="Raycast" missileDistance="20" missileSpeed="90" pierceThroughEntities="1"/>
        </WeaponType>
        <WeaponType name="FlatBow" requireAmmoType="Arrow">
          <damageInfo damageType="Missile" missileDistance="20" missileSpeed="20" missileDamageEntity="FlatArrow"/>
        </WeaponType>
        <WaveDamageInfo name="Smoke" hitDistance="2.2" waveDamageEntity="SmokeRing"/>
        <template name="SmokeRing"><WaveDamageEntity/></template>
        <WeaponType name="Censer"><damageInfo damageType="Custom" customDamageInfo="Smoke"/></WeaponType>
        <WaveDamageInfo name="Breath" hitDistance="2.2" hitFov="90" waveDamageEntity="SmokeRing"/>
        <WeaponType name="Breath"><damageInfo damageType="Custom" customDamageInfo="Breath"/></WeaponType>
        <WeaponType name="Scatter"><damageInfo damageType="Custom" customDamageInfo="Book"/></WeaponType>
        <ShotBook name="Book"/>
        <WeaponItem name="Scatter" weaponType="Scatter" fireSpread="4" fireStagger="2 1"/>
        <PlayerCharacter name="Warden">
          <stats><baseStats hp="100" mp="100" stamina="100" food="100" water="100" atkSpeed="1" moveSpeed="4"/></stats>
        </PlayerCharacter>
        <template name="FlyingArrow"><MissileDamageEntity/><SphereCollider radius="0.1" isTrigger="true"/></template>
        <template name="BurstingBolt">
          <MissileDamageEntity explodeDistance="1"/><SphereCollider radius="0.1" isTrigger="true"/>
        </template>
        <template name="Duellist" layer="Character">
          <Duellist missileDamageTransform="#Chest" meleeDamageTransform="#Chest"/><Puppet/>
          <CapsuleCollider radius="0.4" height="1.8" center="0 0.9 0"/>
          <object name="Chest" position="0 1 0"/>
        </template>
        <template name="FlatDuellist" layer="Character"><Duellist/><Puppet/><CircleCollider2D radius="0.4"/></template>
        <template name="FlatArrow"><MissileDamageEntity/><CircleCollider2D radius="0.1" isTrigger="true"/></template>
        """;

    private static readonly string Weapons = string.Concat(
        ((string[])["Blade", "Knife", "Bow", "Seeker", "Burst", "FlatBow", "Gun", "Censer", "Breath"]).Select(name => $"""
            <WeaponItem name="{name}" weaponType="{name}" maxDurability="100" ammoCapacity="{(name == "Gun" ? 5 : 0)}">
              <damageAmount damageElement="Blow"><amount><baseAmount min="10" max="10"/></amount></damageAmount>
            </WeaponItem>
            """));

    private readonly bool isFlat;

    public Arena(int clients, string content = "", string scene = "", BaseGameplayRule? rule = null, bool isFlat = false,
        bool isHost = false, bool hasGraphics = false)
    {
        this.isFlat = isFlat;
        Game = Moor.Start(CONTENT + Weapons + content, clients, isHost, scene: scene, rule: rule ?? new SureRule(),
            dimension: isFlat ? DimensionType.Dimension2D : DimensionType.Dimension3D, hasGraphics: hasGraphics);
    }

    public PeerGroup<GameManager> Game { get; }

    public void Dispose() => Game.Dispose();

    /// <param name="client">Index of the owning client; negative for none.</param>
    public Duellist Spawn(int client, Vector3 position, string weapon = "Blade", short loaded = 0, short carried = 0) =>
        Game.Server.Spawn<Duellist>(isFlat ? "FlatDuellist" : "Duellist", ConnectionOf(client), duellist =>
        {
            duellist.Begin("Warden", weapon, loaded);
            duellist.Transform.Position = position;
            if (carried > 0)
                duellist.NonEquipItems.Add(
                    CharacterItem.Create(BaseGameData.MakeDataId(weapon == "Gun" ? "Flash" : "GooseArrow"), 1, carried));
        });

    /// <summary>One attack on three who stand in a line before the attacker, on a flat map to its right.</summary>
    /// <param name="turn">Degrees by which the attacker looks past them.</param>
    /// <param name="selected">Index of the selected victim; negative for none.</param>
    /// <returns>The hit points that they have left, of 100.</returns>
    public string AttackThree(string weapon, float turn = 0, int selected = -1)
    {
        var attacker = Spawn(-1, Vector3.Zero, weapon, 5, 5);
        var victims = new[] { 1.2f, 2.2f, 3.2f }
            .Select(distance => Spawn(-1, (isFlat ? Vector3.UnitX : Vector3.UnitZ) * distance)).ToArray();
        Game.Server.Do(() =>
        {
            attacker.Transform.Rotation = MathEx.Euler(0, turn, 0);
            attacker.MovementSecure = MovementSecure.ServerAuthoritative;
            attacker.SetDirection2D(
                new Vector2(MathF.Cos(float.DegreesToRadians(turn)), MathF.Sin(float.DegreesToRadians(turn))));
            attacker.SetTargetEntity(victims.ElementAtOrDefault(selected));
            attacker.ServerAttack(false);
        });
        Game.Run(2);
        return string.Join(' ', victims.Select(victim => victim.CurrentHp));
    }

    /// <summary>Sets the hit times of its action animations on every peer.</summary>
    public void SetHits(Duellist duellist, params IEnumerable<float> seconds)
    {
        foreach (var peer in Game.Clients.Prepend(Game.Server))
            peer.CopyOf(duellist).SceneObject.Get<Puppet>()!.hits = [.. seconds];
    }

    /// <summary>Runs a request on the owner's client.</summary>
    public T Ask<T>(Duellist duellist, Func<Duellist, T> request)
    {
        var client = Game.Clients.Single(client => client.CopyOf(duellist).IsOwnerClient);
        return client.Do(() => request(client.CopyOf(duellist)));
    }

    private long ConnectionOf(int client) => client < 0 ? -1 : Game.Server.Manager.Players.ElementAt(client).ConnectionId;
}
