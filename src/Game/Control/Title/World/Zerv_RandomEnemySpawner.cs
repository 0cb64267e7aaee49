namespace Vantrel.Game.Control;

/// <summary>
/// Of ten enemies placed in the scene, keeps one of the two melee fighters and one or two of the others. The server rolls
/// while the scene loads; clients see only the enemies that it spawns.
/// </summary>
public sealed class Zerv_RandomEnemySpawner : Component
{
    public SceneObject? enemy_M_Melee;
    public SceneObject? enemy_M_Sprinter;
    public SceneObject? enemy_M_Spitter;
    public SceneObject? enemy_M_Poison;
    public SceneObject? enemy_M_Stunner;
    public SceneObject? enemy_F_Melee;
    public SceneObject? enemy_F_Sprinter;
    public SceneObject? enemy_F_Spitter;
    public SceneObject? enemy_F_Poison;
    public SceneObject? enemy_F_Stunner;

    // The rolls: from 1 to 2, to 8 and to 16.
    public int spawnCategory_Melee;
    public int spawnCategory_Normal;
    public int spawnCategory_Extra;

    private SceneObject?[] Melee => [enemy_M_Melee, enemy_F_Melee];

    private SceneObject?[] Normal =>
    [
        enemy_M_Sprinter, enemy_M_Stunner, enemy_M_Spitter, enemy_M_Poison,
        enemy_F_Sprinter, enemy_F_Stunner, enemy_F_Spitter, enemy_F_Poison,
    ];

    protected override void OnCreate()
    {
        if (World.Singleton<BaseGameNetworkManager>() is not { IsServer: true })
            return;
        spawnCategory_Melee = World.Random.Int(0, Melee.Length) + 1;
        spawnCategory_Normal = World.Random.Int(0, Normal.Length) + 1;
        spawnCategory_Extra = World.Random.Int(0, 2 * Normal.Length) + 1;
        foreach (var enemy in Melee.Concat(Normal))
            enemy?.SetActive(false);
        PickMelee();
        PickNormal();
        PickExtra();
    }

    private void PickMelee() => Melee[spawnCategory_Melee - 1]?.SetActive(true);

    private void PickNormal() => Normal[spawnCategory_Normal - 1]?.SetActive(true);

    /// <summary>Only on even rolls; it may pick the enemy that is already active.</summary>
    private void PickExtra()
    {
        if (spawnCategory_Extra % 2 == 0)
            Normal[spawnCategory_Extra / 2 - 1]?.SetActive(true);
    }
}
