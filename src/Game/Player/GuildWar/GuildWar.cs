using System.Globalization;

namespace Vantrel.Game.Player;

/// <summary>
/// The fight for a castle, in rounds. A round ends with its time, or when the castle's heart falls to another guild; whoever
/// isn't of the winning guild has to leave then. The server runs it, and clients know whether it is on and who defends.
/// </summary>
public sealed class GuildWar(BaseGameNetworkManager manager) : NetSerializable
{
    /// <summary>The map was loaded before the war's hours began. Only then does the start expel the players.</summary>
    private bool hasWaited;

    /// <summary>The map was open to players at the last update.</summary>
    private bool wasMapReady;

    /// <summary>Says when the war's hours are.</summary>
    public TimeProvider Clock { get; set; } = TimeProvider.System;

    public bool GuildWarRunning { get; private set; }

    /// <summary>0 for none. It stays until the next war begins.</summary>
    public int DefenderGuildId { get; private set; }

    public string DefenderGuildName { get; private set; } = "";

    /// <summary>When the round has begun, on the server.</summary>
    public DateTimeOffset LastOccupyTime { get; private set; }

    public bool IsDefender(BasePlayerCharacterEntity player) => DefenderGuildId > 0 && player.GuildId == DefenderGuildId;

    /// <summary>The schedule step, run every second.</summary>
    public void Update_GuildWar()
    {
        // No war begins while the map loads, or in the moment after: nobody would have a chat to read the announcement.
        bool isLoading = !wasMapReady || !manager.IsReadyToInstantiatePlayers;
        wasMapReady = manager.IsReadyToInstantiatePlayers && manager.CurrentMapInfo is GuildWarMapInfo;
        if (!manager.IsServer || manager.CurrentMapInfo is not GuildWarMapInfo map || isLoading && !GuildWarRunning)
        {
            hasWaited = false;
            return;
        }
        var now = Clock.GetLocalNow();
        if (!GuildWarRunning && map.IsOn(now))
            Begin(map, now);
        hasWaited = !GuildWarRunning;
        if (!GuildWarRunning)
            return;
        if (!map.IsOn(now))
        {
            manager.SendSystemAnnounce(Language.GetText(map.eventEndedMessages, map.eventEndedMessage));
            GuildWarRunning = false;
            EndRound(Language.GetText(map.defenderWinMessages, map.defenderWinMessage));
        }
        else if (now - LastOccupyTime >= TimeSpan.FromMinutes(map.battleDuration))
        {
            manager.SendSystemAnnounce(Language.GetText(map.roundEndedMessages, map.roundEndedMessage));
            LastOccupyTime = now;
            EndRound(Language.GetText(map.defenderWinMessages, map.defenderWinMessage));
        }
    }

    /// <param name="guildId">The guild that killed the heart. An unknown id is ignored.</param>
    public void CastleOccupied(int guildId)
    {
        LastOccupyTime = Clock.GetLocalNow();
        if (!manager.TryGetGuild(guildId, out var guild) || manager.CurrentMapInfo is not GuildWarMapInfo map)
            return;
        (DefenderGuildId, DefenderGuildName) = (guildId, guild.guildName);
        EndRound(Language.GetText(map.attackerWinMessages, map.attackerWinMessage));
    }

    /// <summary>Sends everybody else to their respawn points; 0 sends all.</summary>
    public void ExpelLoserGuilds(int winnerGuildId)
    {
        foreach (var player in manager.GetPlayerCharacters().ToArray())
        {
            if (winnerGuildId <= 0 || player.GuildId != winnerGuildId)
                manager.SendAway(player, player.RespawnMapName, player.RespawnPosition);
        }
    }

    /// <summary>Not the dead: the heart would fall a second time.</summary>
    public void RegenerateMonsters()
    {
        if (!manager.recoverMonstersWhenRoundEnd)
            return;
        foreach (var identity in manager.Assets.Spawned)
        {
            if (identity.SceneObject.Get<GuildWarMonsterCharacterEntity>() is not { } monster || monster.IsDead())
                continue;
            foreach (var gauge in BaseCharacterEntity.Gauges)
                monster.SetGauge(gauge, monster.GetGaugeLimit(gauge));
        }
    }

    public void Reset()
    {
        (GuildWarRunning, LastOccupyTime) = (false, default);
        (DefenderGuildId, DefenderGuildName) = (0, "");
    }

    public void Serialize(ByteWriter writer)
    {
        writer.Bool(GuildWarRunning);
        writer.Int32(DefenderGuildId);
        writer.Text(DefenderGuildName);
    }

    public void Deserialize(ByteReader reader) =>
        (GuildWarRunning, DefenderGuildId, DefenderGuildName) = (reader.Bool(), reader.Int32(), reader.Text());

    private void Begin(GuildWarMapInfo map, DateTimeOffset now)
    {
        manager.SendSystemAnnounce(Language.GetText(map.eventStartedMessages, map.eventStartedMessage));
        Reset();
        // Nobody is expelled when the map was loaded during the war's hours.
        if (hasWaited)
            ExpelLoserGuilds(0);
        RegenerateMonsters();
        (GuildWarRunning, LastOccupyTime) = (true, now);
        manager.SendGuildWarStatus();
    }

    /// <summary>Without a defender, or when its guild has been dissolved, nobody has won.</summary>
    private void EndRound(string winMessage)
    {
        if (manager.TryGetGuild(DefenderGuildId, out _))
        {
            manager.SendSystemAnnounce(string.Format(CultureInfo.InvariantCulture, winMessage, DefenderGuildName));
            ExpelLoserGuilds(DefenderGuildId);
            RegenerateMonsters();
        }
        manager.SendGuildWarStatus();
    }
}
