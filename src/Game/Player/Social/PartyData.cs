namespace Vantrel.Game.Player;

/// <summary>A party, as the server and its members know it.</summary>
public class PartyData : SocialGroupData
{
    /// <summary>Each member gets an equal part of what a kill is worth.</summary>
    public bool shareExp;

    /// <summary>The same with gold and currencies; all may take what it drops.</summary>
    public bool shareItem;

    public PartyData() { }

    public PartyData(int id, bool shareExp, bool shareItem, SocialCharacterData leader)
        : base(id, leader)
    {
        Setting(shareExp, shareItem);
    }

    public override int MaxMember => SystemSetting.maxPartyMember;

    public void Setting(bool shareExp, bool shareItem) => (this.shareExp, this.shareItem) = (shareExp, shareItem);

    public override bool CanInvite(string characterId) => IsLeader(characterId) || SystemSetting.partyMemberCanInvite;

    public override bool CanKick(string characterId) => IsLeader(characterId) || SystemSetting.partyMemberCanKick;

    public void Apply(UpdatePartyMessage message)
    {
        if (message.type == UpdatePartyMessage.UpdateType.ChangeLeader)
            SetLeader(message.characterId);
        else if (message.type == UpdatePartyMessage.UpdateType.Setting)
            Setting(message.shareExp, message.shareItem);
    }

    public override void Serialize(ByteWriter writer)
    {
        base.Serialize(writer);
        writer.Bool(shareExp);
        writer.Bool(shareItem);
    }

    public override void Deserialize(ByteReader reader)
    {
        base.Deserialize(reader);
        shareExp = reader.Bool();
        shareItem = reader.Bool();
    }
}
