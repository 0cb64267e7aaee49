namespace Vantrel.Game.Control;

/// <summary>
/// Of the enemies that stand ready in the scene, keeps one from each group, and now and then a further one of the others. The
/// server draws while its scene is made; guests see whom it lets in.
/// </summary>
public sealed class Zerv_RandomEnemySpawner : Component
{
    /// <summary>Of a further one, who may be there already.</summary>
    private const float EXTRA_CHANCE = 0.5f;

    public List<SceneObject> meleeEnemies = [];
    public List<SceneObject> otherEnemies = [];

    protected override void OnCreate()
    {
        if (!BaseGameNetworkManager.Singleton.IsServer)
            return;
        foreach (var enemy in meleeEnemies.Concat(otherEnemies))
            enemy.SetActive(false);
        Pick(meleeEnemies);
        Pick(otherEnemies);
        if (World.Random.Float(0, 1) < EXTRA_CHANCE)
            Pick(otherEnemies);
    }

    private void Pick(List<SceneObject> enemies)
    {
        if (enemies.Count > 0)
            enemies[World.Random.Int(0, enemies.Count)].SetActive(true);
    }
}
