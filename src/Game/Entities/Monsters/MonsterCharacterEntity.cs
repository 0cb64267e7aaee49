namespace Vantrel.Game.Entities;

/// <summary>A monster of the 3D world.</summary>
public class MonsterCharacterEntity : BaseMonsterCharacterEntity
{
    /// <summary>Shows in the log what happens to it.</summary>
    [Authored] private bool writeAddonLog;

    [DevExtMethods("OnCreate")]
    protected void LogEvents()
    {
        if (writeAddonLog)
            EventLog.Follow(this);
    }

    [DevExtMethods("OnDestroyed")]
    protected void LogEnd()
    {
        if (writeAddonLog)
            EventLog.Write(this, "OnDestroyed");
    }
}

/// <summary>A monster of the 2D world.</summary>
public class MonsterCharacterEntity2D : BaseMonsterCharacterEntity;
