namespace Vantrel.Game.Control;

/// <summary>
/// Of five elite enemies placed in the scene, keeps one. The server rolls while the scene loads; clients see only the enemy
/// that it spawns.
/// </summary>
public sealed class Zerv_RandomEnemySpawner_Elite : Component
{
    public SceneObject? enemy_Elite_01;
    public SceneObject? enemy_Elite_02;
    public SceneObject? enemy_Elite_03;
    public SceneObject? enemy_Elite_04;
    public SceneObject? enemy_Elite_05;

    /// <summary>The roll, from 1 to 5.</summary>
    public int spawnCategory_Elite;

    protected override void OnCreate()
    {
        if (World.Singleton<BaseGameNetworkManager>() is not { IsServer: true })
            return;
        SceneObject?[] elites = [enemy_Elite_02, enemy_Elite_05, enemy_Elite_03, enemy_Elite_04, enemy_Elite_01];
        spawnCategory_Elite = World.Random.Int(0, elites.Length) + 1;
        for (int i = 0; i < elites.Length; i++)
            elites[i]?.SetActive(i + 1 == spawnCategory_Elite);
    }
}
