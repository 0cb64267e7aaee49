namespace Vantrel.Game.Entities;

/// <summary>Keeps what an area makes on some kinds of ground, such as mud.</summary>
public sealed class AdvancedTerrainSpawnSettings
{
    public bool Active;
    public Terrain? Terrain;

    /// <summary>The names of the terrain's layers; the one that covers most of a place counts.</summary>
    public List<string> TerranTextures = [];

    /// <summary>Looked for once: terrain doesn't change.</summary>
    private List<(int X, int Z)>? validSpawnLocations;

    public bool IsValid => Active && Terrain != null;

    /// <summary>False when the area has no such ground, or there is other ground at the place that was drawn.</summary>
    public bool TryGetSpawnPosition(GameArea area, Rules rules, out Vector3 position)
    {
        validSpawnLocations ??= FindLocations(area, rules);
        var random = area.World.Random;
        var (x, z) = random.Pick(validSpawnLocations);
        position = new Vector3(x + random.Float(-0.5f, 0.5f), 0, z + random.Float(-0.5f, 0.5f));
        position.Y = Terrain!.SampleHeight(position);
        return validSpawnLocations.Count > 0 && HasTexture(position);
    }

    /// <summary>By whole metres.</summary>
    private List<(int X, int Z)> FindLocations(GameArea area, Rules rules)
    {
        var found = new List<(int X, int Z)>();
        var center = area.Transform.Position;
        bool isRound = area.type == GameAreaType.Radius;
        var (reachX, reachZ) = isRound ? (area.randomRadius, area.randomRadius) : (area.squareSizeX / 2, area.squareSizeZ / 2);
        float sample = isRound ? 0.25f : 0.5f;
        for (float x = center.X - reachX + 0.5f; x < center.X + reachX; x++)
        {
            for (float z = center.Z - reachZ + 0.5f; z < center.Z + reachZ; z++)
            {
                var place = new Vector3(x, center.Y, z);
                if (HasTexture(place + new Vector3(sample, 0, sample))
                    && (!isRound || Vector3.Distance(place, center) < area.randomRadius) && IsHeightAllowed(rules, place))
                    found.Add(((int)(x + 1), (int)(z + 1)));
            }
        }
        return found;
    }

    private bool HasTexture(Vector3 position) =>
        Terrain!.GetMainTexture(position) is >= 0 and var index && TerranTextures.Contains(Terrain!.layers[index].name);

    /// <summary>Without the bounds themselves.</summary>
    private bool IsHeightAllowed(Rules rules, Vector3 position) =>
        !rules.Enabled || Terrain!.SampleHeight(position) is var height && height > rules.MinimumHeight && height < rules.MaximumHeight;
}
