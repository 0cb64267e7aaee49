using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Entities;

// What works on the character for a while, and who serves it.
public abstract partial class BaseCharacterEntity
{
    /// <summary>Raised on the server after each buff, with what it comes from.</summary>
    public event Action<int, BuffType, short>? onApplyBuff;

    public void ApplyBuff(int dataId, BuffType type, short level, BaseCharacterEntity? buffApplier) { } // not built yet

    public bool CallServerUnSummon(uint objectId) => false; // not built yet

    public void Mount(VehicleEntity? mountTemplate) { } // not built yet

    public Quaternion GetSummonRotation() => Quaternion.Identity; // not built yet

    public bool TryGetTargetEntity<T>([NotNullWhen(true)] out T? target) where T : BaseGameEntity
    {
        target = null;
        return false; // not built yet
    }

    public bool IsGameEntityInDistance(BaseGameEntity target, float distance, bool includeUnHittable) => false; // not built yet

    public List<T> FindAliveCharacters<T>(
        float distance, bool findForAlly, bool findForEnemy, bool findForNeutral, bool findInFov = false, float fov = 0)
        where T : BaseCharacterEntity => []; // not built yet
}
