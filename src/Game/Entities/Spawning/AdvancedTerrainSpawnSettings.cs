namespace Vantrel.Game.Entities;

/// <summary>Keeps what an area makes on some kinds of ground, such as mud.</summary>
public sealed class AdvancedTerrainSpawnSettings
{
    public bool Active;
    public Terrain? Terrain;

    /// <summary>The layer that covers most of a place must be one of these. None: the settings don't count.</summary>
    public List<TerrainTextureData> TerranTextures = [];

    /// <summary>Scanned once, at the first spawn: terrain doesn't change.</summary>
    private List<Vector2Int>? validSpawnLocations;

    public bool IsValid => Active && Terrain != null && TerranTextures.Count > 0;

    /// <summary>A random position of the area, on the chosen ground where these settings are valid.</summary>
    /// <param name="testsHeight">The position must lie in the height band of the rules.</param>
    public SpawnFailure FindPosition(GameArea area, Rules rules, bool testsHeight, out Vector3 position)
    {
        position = area.GetRandomPosition();
        if (IsValid && !GetSpawnPosition(area, rules, out position))
            return SpawnFailure.WrongTexture;
        return rules.Validate(position, ignore: !testsHeight) ? SpawnFailure.None : SpawnFailure.WrongHeight;
    }

    /// <summary>Unlike <see cref="Rules.Validate"/> it excludes the bounds themselves.</summary>
    public bool ValidateSpawnRules(Vector3 position, Rules rules) =>
        !rules.Enabled
        || Terrain!.SampleHeight(position) is var height && height > rules.MinimumHeight && height < rules.MaximumHeight;

    /// <summary>False when the area has no such ground, or the position that was drawn lies on other ground.</summary>
    public bool GetSpawnPosition(GameArea area, Rules rules, out Vector3 position)
    {
        if (validSpawnLocations == null)
        {
            SetTextureName();
            validSpawnLocations = FindLocations(area, rules);
        }
        var random = area.World.Random;
        var (x, z) = random.Pick(validSpawnLocations);
        position = new Vector3(x + random.Float(-0.5f, 0.5f), 0, z + random.Float(-0.5f, 0.5f));
        position.Y = Terrain!.SampleHeight(position);
        return validSpawnLocations.Count > 0 && HasTexture(position);
    }

    public void SetTextureName()
    {
        foreach (var texture in TerranTextures)
            texture.Name = Terrain?.layers.ElementAtOrDefault(texture.Index)?.name ?? "";
    }

    /// <summary>By whole metres.</summary>
    private List<Vector2Int> FindLocations(GameArea area, Rules rules)
    {
        var found = new List<Vector2Int>();
        var center = area.Transform.Position;
        bool isRound = area.type == GameAreaType.Radius;
        var (reachX, reachZ) =
            isRound ? (area.randomRadius, area.randomRadius) : (area.squareSizeX / 2, area.squareSizeZ / 2);
        float sample = isRound ? 0.25f : 0.5f;
        for (float x = center.X - reachX + 0.5f; x < center.X + reachX; x++)
        {
            for (float z = center.Z - reachZ + 0.5f; z < center.Z + reachZ; z++)
            {
                var place = new Vector3(x, center.Y, z);
                if (HasTexture(place + new Vector3(sample, 0, sample))
                    && (!isRound || Vector3.Distance(place, center) < area.randomRadius)
                    && ValidateSpawnRules(place, rules))
                    found.Add(new Vector2Int((int)(x + 1), (int)(z + 1)));
            }
        }
        return found;
    }

    private bool HasTexture(Vector3 position)
    {
        int index = Terrain!.GetMainTexture(position);
        foreach (var texture in TerranTextures)
        {
            if (index >= 0 && texture.Index == index)
                return true;
        }
        return false;
    }
}

/// <summary>One of a terrain's layers.</summary>
public sealed class TerrainTextureData
{
    public int Index;

    /// <summary>Filled in from the terrain.</summary>
    public string Name { get; internal set; } = "";
}
