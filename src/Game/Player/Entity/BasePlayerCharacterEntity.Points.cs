namespace Vantrel.Game.Player;

// Spending the points that levels bring, one at a time.
public abstract partial class BasePlayerCharacterEntity
{
    public bool CallServerAddAttribute(int dataId) => !this.IsDead() && Call(ServerAddAttribute, dataId);

    public bool CallServerAddSkill(int dataId) => !this.IsDead() && Call(ServerAddSkill, dataId);

    [ToServer]
    protected virtual void ServerAddAttribute(int dataId)
    {
        if (this.IsDead())
            return;
        if (this.AddAttribute(out var refusal, dataId))
            StatPoint--;
        else
            Notify(refusal);
    }

    [ToServer]
    protected virtual void ServerAddSkill(int dataId)
    {
        if (this.IsDead())
            return;
        if (!GameInstance.Skills.ContainsKey(dataId))
            Notify(GameMessage.Type.UnknownToHost);
        else if (this.AddSkill(out var refusal, dataId))
            SkillPoint--;
        else
            Notify(refusal);
    }
}
