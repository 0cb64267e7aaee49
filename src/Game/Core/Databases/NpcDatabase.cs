namespace Vantrel.Game.Core;

/// <summary>The NPCs that the server places on each map.</summary>
public sealed class NpcDatabase : DataAsset
{
    public List<Npcs> maps = [];
}

public sealed class Npcs
{
    public BaseMapInfo? mapInfo;
    public List<Npc> npcs = [];
}

public sealed class Npc
{
    public NpcEntity? entityTemplate;
    public Vector3 position;

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 rotation;

    /// <summary>Empty: the template's own title.</summary>
    public string title = "";

    /// <summary>The first dialog when there is no graph. Without either, the template's own are used.</summary>
    public BaseNpcDialog? startDialog;
    public NpcDialogGraph? graph;
}
