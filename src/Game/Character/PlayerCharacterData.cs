namespace Vantrel.Game.Character;

/// <summary>A player's character as it is saved, listed and brought into a game.</summary>
public sealed class PlayerCharacterData : CharacterData, IPlayerCharacterData, NetSerializable
{
    private List<CharacterHotkey> hotkeys = [];
    private List<CharacterQuest> quests = [];
    private List<CharacterCurrency> currencies = [];

    public string UserId { get; set; } = "";
    public int FactionId { get; set; }
    public short StatPoint { get; set; }
    public short SkillPoint { get; set; }
    public int Gold { get; set; }
    public int UserGold { get; set; }
    public int UserCash { get; set; }
    public int PartyId { get; set; }
    public int GuildId { get; set; }
    public byte GuildRole { get; set; }
    public int SharedGuildExp { get; set; }
    public string CurrentMapName { get; set; } = "";
    public Vector3 CurrentPosition { get; set; }
    public Vector3 CurrentRotation { get; set; }
    public string RespawnMapName { get; set; } = "";
    public Vector3 RespawnPosition { get; set; }
    public int MountDataId { get; set; }
    public int LastUpdate { get; set; }

    public IList<CharacterHotkey> Hotkeys
    {
        get => hotkeys;
        set => hotkeys = [.. value];
    }

    public IList<CharacterQuest> Quests
    {
        get => quests;
        set => quests = [.. value];
    }

    public IList<CharacterCurrency> Currencies
    {
        get => currencies;
        set => currencies = [.. value];
    }

    public void Serialize(ByteWriter writer) => this.SerializeCharacterData(writer);

    public void Deserialize(ByteReader reader) => this.DeserializeCharacterData(reader);
}
