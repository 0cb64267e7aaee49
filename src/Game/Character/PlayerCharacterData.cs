namespace Vantrel.Game.Character;

/// <summary>A player's character as it is saved, listed and brought into a game.</summary>
public class PlayerCharacterData : CharacterData, IPlayerCharacterData, NetSerializable
{
    private List<CharacterHotkey> hotkeys = [];
    private List<CharacterQuest> quests = [];
    private List<CharacterCurrency> currencies = [];

    public virtual string UserId { get; set; } = "";
    public virtual int FactionId { get; set; }
    public virtual short StatPoint { get; set; }
    public virtual short SkillPoint { get; set; }
    public virtual int Gold { get; set; }
    public virtual int UserGold { get; set; }
    public virtual int UserCash { get; set; }
    public virtual int PartyId { get; set; }
    public virtual int GuildId { get; set; }
    public virtual byte GuildRole { get; set; }
    public virtual int SharedGuildExp { get; set; }
    public virtual string CurrentMapName { get; set; } = "";
    public virtual Vector3 CurrentPosition { get; set; }
    public virtual Vector3 CurrentRotation { get; set; }
    public virtual string RespawnMapName { get; set; } = "";
    public virtual Vector3 RespawnPosition { get; set; }
    public virtual int MountDataId { get; set; }
    public virtual int LastUpdate { get; set; }

    public virtual IList<CharacterHotkey> Hotkeys
    {
        get => hotkeys;
        set => hotkeys = [.. value];
    }

    public virtual IList<CharacterQuest> Quests
    {
        get => quests;
        set => quests = [.. value];
    }

    public virtual IList<CharacterCurrency> Currencies
    {
        get => currencies;
        set => currencies = [.. value];
    }

    public virtual void Serialize(ByteWriter writer) => this.SerializeCharacterData(writer);

    public virtual void Deserialize(ByteReader reader) => this.DeserializeCharacterData(reader);
}
