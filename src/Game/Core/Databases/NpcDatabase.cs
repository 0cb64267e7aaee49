namespace Vantrel.Game.Core;

/// <summary>The people whom the server places on each map.</summary>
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

    /// <summary>Where talking begins when there is no graph.</summary>
    public BaseNpcDialog? startDialog;
    public NpcDialogGraph? graph;
}
