namespace Vantrel.Game.Player;

// What a player's record has beyond other characters'. The server writes it; money and points are shown to the owner only.
public abstract partial class BasePlayerCharacterEntity
{
    private readonly SyncField<int> dataId = new();
    private readonly SyncField<int> factionId = new();
    private readonly SyncField<short> statPoint = new() { Mode = SyncMode.ServerToOwner };
    private readonly SyncField<short> skillPoint = new() { Mode = SyncMode.ServerToOwner };
    private readonly SyncField<int> gold = new() { Mode = SyncMode.ServerToOwner };
    private readonly SyncField<int> userGold = new() { Mode = SyncMode.ServerToOwner };
    private readonly SyncField<int> userCash = new() { Mode = SyncMode.ServerToOwner };
    private readonly SyncField<int> partyId = new();
    private readonly SyncField<int> guildId = new();
    private readonly SyncField<string> respawnMapName = new("");
    private readonly SyncField<Vector3> respawnPosition = new();
    private readonly SyncList<CharacterHotkey> hotkeys = new() { Mode = SyncMode.ServerToOwner };
    private readonly SyncList<CharacterQuest> quests = new() { Mode = SyncMode.ServerToOwner };
    private readonly SyncList<CharacterCurrency> currencies = new() { Mode = SyncMode.ServerToOwner };

    /// <summary>A map change is under way, and a second one must wait.</summary>
    private readonly SyncField<bool> isWarping = new() { Mode = SyncMode.ServerToOwner };

    /// <summary>The items of the open storage.</summary>
    private readonly SyncField<CharacterItem[]> storageItems = new([]) { Mode = SyncMode.ServerToOwner };

    public override int DataId
    {
        get => dataId.Value;
        set => dataId.Value = value;
    }

    public virtual string UserId { get; set; } = "";

    /// <summary>Above 0: a game master.</summary>
    public byte UserLevel { get; set; }

    public virtual int FactionId
    {
        get => factionId.Value;
        set => factionId.Value = value;
    }

    public virtual short StatPoint
    {
        get => statPoint.Value;
        set => statPoint.Value = value;
    }

    public virtual short SkillPoint
    {
        get => skillPoint.Value;
        set => skillPoint.Value = value;
    }

    public virtual int Gold
    {
        get => gold.Value;
        set => gold.Value = value;
    }

    public virtual int UserGold
    {
        get => userGold.Value;
        set => userGold.Value = value;
    }

    public virtual int UserCash
    {
        get => userCash.Value;
        set => userCash.Value = value;
    }

    public virtual int PartyId
    {
        get => partyId.Value;
        set => partyId.Value = value;
    }

    public virtual int GuildId
    {
        get => guildId.Value;
        set => guildId.Value = value;
    }

    public virtual byte GuildRole { get; set; }
    public virtual int SharedGuildExp { get; set; }

    /// <summary>The manager knows it; setting it does nothing.</summary>
    public virtual string CurrentMapName
    {
        get => CurrentGameManager.GetCurrentMapId(this);
        set { }
    }

    public virtual Vector3 CurrentPosition
    {
        get => CurrentGameManager.GetCurrentPosition(this);
        set => CurrentGameManager.SetCurrentPosition(this, value);
    }

    public virtual Vector3 CurrentRotation
    {
        get => CurrentGameInstance.dimensionType == DimensionType.Dimension2D
            ? MathEx.ToEuler(MathEx.LookRotation(new Vector3(Direction2D, 0)))
            : Transform.EulerAngles;
        set
        {
            if (CurrentGameInstance.dimensionType == DimensionType.Dimension2D)
                TurnTo(Vector3.Transform(Vector3.UnitZ, MathEx.Euler(value)).AsVector2());
            else
                MovementTransform.Rotation = MathEx.Euler(value);
        }
    }

    public virtual string RespawnMapName
    {
        get => respawnMapName.Value;
        set => respawnMapName.Value = value;
    }

    public virtual Vector3 RespawnPosition
    {
        get => respawnPosition.Value;
        set => respawnPosition.Value = value;
    }

    /// <summary>Follows from the vehicle that is ridden; setting it does nothing.</summary>
    public virtual int MountDataId
    {
        get => PassengingVehicleEntity is { Identity.IsSceneObject: false } vehicle
            && PassengingVehicle.seatIndex == VehicleEntity.DRIVER_SEAT
            ? vehicle.Identity.TemplateId
            : 0;
        set { }
    }

    public virtual int LastUpdate { get; set; }

    public virtual IList<CharacterHotkey> Hotkeys
    {
        get => hotkeys;
        set => hotkeys.ReplaceAll(value);
    }

    public virtual IList<CharacterQuest> Quests
    {
        get => quests;
        set => quests.ReplaceAll(value);
    }

    public virtual IList<CharacterCurrency> Currencies
    {
        get => currencies;
        set => currencies.ReplaceAll(value);
    }
    public bool IsWarping
    {
        get => isWarping.Value;
        set => isWarping.Value = value;
    }

    /// <summary>The open storage, or <see cref="StorageId.Empty"/>.</summary>
    public StorageId CurrentStorageId { get; set; } = StorageId.Empty;

    public CharacterItem[] StorageItems
    {
        get => storageItems.Value;
        set => storageItems.Value = value;
    }

    /// <summary>Shown as the character's second title.</summary>
    public string GuildName
    {
        get => TitleB;
        set => TitleB = value;
    }

    public void ClearParty() => PartyId = 0;

    public void ClearGuild()
    {
        GuildId = 0;
        GuildName = "";
        GuildRole = 0;
        SharedGuildExp = 0;
    }
}
