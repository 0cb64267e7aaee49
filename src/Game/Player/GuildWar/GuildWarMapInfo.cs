namespace Vantrel.Game.Player;

/// <summary>
/// A map with a castle that guilds fight over at certain hours. The guild that holds it is at home there: the castle's
/// monsters are its friends and everybody else's enemies.
/// </summary>
public class GuildWarMapInfo : BaseMapInfo
{
    public EventTime sunday;
    public EventTime monday;
    public EventTime tuesday;
    public EventTime wednesday;
    public EventTime thursday;
    public EventTime friday;
    public EventTime saturday;

    /// <summary>Minutes of a round.</summary>
    public int battleDuration = 15;

    // Said to all, in the server's language. The last two name the guild.
    public string eventStartedMessage = "Guild war started !!";
    public List<LanguageData> eventStartedMessages = [];
    public string eventEndedMessage = "Guild war ended !!";
    public List<LanguageData> eventEndedMessages = [];
    public string roundEndedMessage = "Current guild war round ended !!";
    public List<LanguageData> roundEndedMessages = [];
    public string defenderWinMessage = "{0} can defend the castle and win this round.";
    public List<LanguageData> defenderWinMessages = [];
    public string attackerWinMessage = "{0} can occupy the castle and win this round.";
    public List<LanguageData> attackerWinMessages = [];

    public override bool AutoRespawnWhenDead => true;

    public override bool SaveCurrentMapPosition => false;

    private static GuildWar War => BaseGameNetworkManager.Singleton.GuildWar;

    public bool IsOn(DateTimeOffset time)
    {
        var today = time.DayOfWeek switch
        {
            DayOfWeek.Sunday => sunday,
            DayOfWeek.Monday => monday,
            DayOfWeek.Tuesday => tuesday,
            DayOfWeek.Wednesday => wednesday,
            DayOfWeek.Thursday => thursday,
            DayOfWeek.Friday => friday,
            _ => saturday,
        };
        return today.isOn && today.startTime <= time.Hour && time.Hour < today.endTime;
    }

    protected override bool IsSameSide(BasePlayerCharacterEntity player, BasePlayerCharacterEntity other) =>
        other.GuildId > 0 && other.GuildId == player.GuildId;

    protected override bool IsPlayerAlly(BasePlayerCharacterEntity playerCharacter, BaseCharacterEntity? targetCharacter) =>
        targetCharacter is GuildWarMonsterCharacterEntity
            ? War.IsDefender(playerCharacter)
            : base.IsPlayerAlly(playerCharacter, targetCharacter);

    protected override bool IsPlayerEnemy(BasePlayerCharacterEntity playerCharacter, BaseCharacterEntity? targetCharacter) =>
        targetCharacter is GuildWarMonsterCharacterEntity
            ? !War.IsDefender(playerCharacter)
            : base.IsPlayerEnemy(playerCharacter, targetCharacter);

    protected override bool IsMonsterAlly(BaseMonsterCharacterEntity monsterCharacter, BaseCharacterEntity? targetCharacter)
    {
        if (monsterCharacter is GuildWarMonsterCharacterEntity)
        {
            return targetCharacter switch
            {
                BasePlayerCharacterEntity player => War.IsDefender(player),
                BaseMonsterCharacterEntity { IsSummoned: true } monster => monsterCharacter.IsAlly(monster.Summoner),
                _ => false,
            };
        }
        return targetCharacter is GuildWarMonsterCharacterEntity && !monsterCharacter.IsSummoned
            || base.IsMonsterAlly(monsterCharacter, targetCharacter);
    }

    protected override bool IsMonsterEnemy(
        BaseMonsterCharacterEntity monsterCharacter, BaseCharacterEntity? targetCharacter) =>
        monsterCharacter is not GuildWarMonsterCharacterEntity
            ? base.IsMonsterEnemy(monsterCharacter, targetCharacter)
            : targetCharacter switch
            {
                BasePlayerCharacterEntity player => !War.IsDefender(player),
                BaseMonsterCharacterEntity { IsSummoned: true } monster => monsterCharacter.IsEnemy(monster.Summoner),
                _ => false,
            };

    /// <summary>Of one day. It ends at midnight at the latest.</summary>
    public struct EventTime
    {
        public bool isOn;

        // Hours; the second one doesn't belong to it any more.
        public byte startTime;
        public byte endTime;
    }
}
