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
        <WeaponType name="Gun" requireAmmoType="Cartridge">
          <damageInfo damageType="Raycast" missileDistance="20" missileSpeed="90" pierceThroughEntities="1"/>
        </WeaponType>
        <WeaponType name="Scatter"><damageInfo damageType="Custom" customDamageInfo="Book"/></WeaponType>
        <ShotBook name="Book"/>
        <WeaponItem name="Blade" weaponType="Blade" maxDurability="100"><damageAmount damageElement="Blow"><amount><baseAmount min="10" max="10"/></amount></damageAmount></WeaponItem>
        <WeaponItem name="Knife" weaponType="Knife"><damageAmount damageElement="Blow"><amount><baseAmount min="10" max="10"/></amount></damageAmount></WeaponItem>
        <WeaponItem name="Bow" weaponType="Bow"><damageAmount damageElement="Blow"><amount><baseAmount min="10" max="10"/></amount></damageAmount></WeaponItem>
        <WeaponItem name="Gun" weaponType="Gun" ammoCapacity="5"><damageAmount damageElement="Blow"><amount><baseAmount min="10" max="10"/></amount></damageAmount></WeaponItem>
        <WeaponItem name="Scatter" weaponType="Scatter" fireSpread="4" fireStagger="2 1"/>
        <PlayerCharacter name="Warden">
          <stats><baseStats hp="100" mp="100" stamina="100" food="100" water="100" atkSpeed="1" moveSpeed="4"/></stats>
        </PlayerCharacter>
        <template name="FlyingArrow"><MissileDamageEntity/><SphereCollider radius="0.1" isTrigger="true"/></template>
        <template name="Duellist" layer="Character">
          <Duellist missileDamageTransform="#Chest" meleeDamageTransform="#Chest"/><Puppet/>
          <CapsuleCollider radius="0.4" height="1.8" center="0 0.9 0"/>
          <object name="Chest" position="0 1 0"/>
        </template>
        """;

    public Arena(int clients, string content = "", string scene = "", BaseGameplayRule? rule = null) =>
        Game = Moor.Start(CONTENT + content, clients, scene: scene, rule: rule ?? new SureRule());

    public PeerGroup<GameManager> Game { get; }

    public void Dispose() => Game.Dispose();

    /// <param name="client">Who owns it; below 0 nobody.</param>
    public Duellist Spawn(int client, Vector3 position, string weapon = "Blade", short ammo = 0) =>
        Game.Server.Spawn<Duellist>("Duellist", client < 0 ? -1 : Game.Server.Manager.Players.ElementAt(client).ConnectionId, fighter =>
        {
            fighter.DataId = BaseGameData.MakeDataId("Warden");
            fighter.Level = 1;
            foreach (var gauge in BaseCharacterEntity.Gauges)
                fighter.SetGauge(gauge, 100);
            fighter.Transform.Position = position;
            var item = CharacterItem.Create(BaseGameData.MakeDataId(weapon));
            item.ammo = ammo;
            fighter.EquipWeapons = new EquipWeapons { rightHand = item };
        });

    /// <summary>On its owner's client.</summary>
    public T Ask<T>(Duellist fighter, Func<Duellist, T> request)
    {
        var client = Game.Clients.Single(client => client.CopyOf(fighter).IsOwnerClient);
        return client.Do(() => request(client.CopyOf(fighter)));
    }
}
