namespace Vantrel.Game.Entities;

// Friends and enemies, how far the character's weapons reach, and how fast it walks.
public abstract partial class BaseCharacterEntity
{
    public bool IsAlly(BaseCharacterEntity? target) => CurrentGameManager.CurrentMapInfo?.IsAlly(this, target) ?? false;

    public bool IsEnemy(BaseCharacterEntity? target) => CurrentGameManager.CurrentMapInfo?.IsEnemy(this, target) ?? false;

    public bool IsNeutral(BaseCharacterEntity? target) => !IsAlly(target) && !IsEnemy(target);

    public virtual float GetAttackDistance(bool isLeftHand) => 0; // not built yet

    /// <summary>Degrees.</summary>
    public virtual float GetAttackFov(bool isLeftHand) => 0; // not built yet

    public virtual CrosshairSetting GetCrosshairSetting() => default; // not built yet

    /// <summary>What the character aims at when its player doesn't say: its target, or straight ahead.</summary>
    public Vector3 GetDefaultAttackAimPosition(bool isLeftHand) => default; // not built yet

    public virtual float GetMoveSpeedRateWhileAttackOrUseSkill(AnimActionType animActionType, BaseSkill? skill) => 1; // not built yet
}
