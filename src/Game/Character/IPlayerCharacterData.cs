namespace Vantrel.Game.Character;

/// <summary>What players have beyond other characters.</summary>
public interface IPlayerCharacterData : ICharacterData
{
    /// <summary>The account's id.</summary>
    string UserId { get; set; }
    int FactionId { get; set; }

    /// <summary>Unspent, as are the skill points.</summary>
    short StatPoint { get; set; }
    short SkillPoint { get; set; }
    int Gold { get; set; }

    /// <summary>In the account's bank.</summary>
    int UserGold { get; set; }

    /// <summary>Of the account, for the cash shop.</summary>
    int UserCash { get; set; }

    /// <summary>0 or less for none, as is the guild id.</summary>
    int PartyId { get; set; }
    int GuildId { get; set; }
    byte GuildRole { get; set; }
    int SharedGuildExp { get; set; }

    /// <summary>The map's id, which is its name.</summary>
    string CurrentMapName { get; set; }
    Vector3 CurrentPosition { get; set; }

    /// <summary>In degrees about each axis.</summary>
    Vector3 CurrentRotation { get; set; }
    string RespawnMapName { get; set; }
    Vector3 RespawnPosition { get; set; }

    /// <summary>The template id of the vehicle that the character drives; 0 for none.</summary>
    int MountDataId { get; set; }

    /// <summary>When it was last saved, in Unix seconds.</summary>
    int LastUpdate { get; set; }
    IList<CharacterHotkey> Hotkeys { get; set; }
    IList<CharacterQuest> Quests { get; set; }
    IList<CharacterCurrency> Currencies { get; set; }
}
