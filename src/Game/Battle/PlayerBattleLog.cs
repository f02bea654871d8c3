/*
 * Sorts the player's stored battles into two lists, those for a player's base and all others, and
 * counts the attacks on him since his last look. UpdateBattleLog rebuilds everything from the
 * start, so it may be called repeatedly.
 */
namespace Kelvarn.Player;

using System.Globalization;
using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>The last battles of the player, against players and against the computer.</summary>
public sealed class PlayerBattleLog
{
    const string LastViewKey = "last_battle_log_view_timestamp";

    readonly List<PvpBattleLogEntry> pvpEntries = [];
    readonly List<PveBattleLogEntry> pveEntries = [];

    public IReadOnlyList<PvpBattleLogEntry> PvpEntries => pvpEntries;

    public IReadOnlyList<PveBattleLogEntry> PveEntries => pveEntries;

    /// <summary>Attacks on his base since he last looked.</summary>
    public int NewBattleLogEntriesCount { get; set; }

    public void UpdateBattleLog()
    {
        NewBattleLogEntriesCount = 0;
        pvpEntries.Clear();
        pveEntries.Clear();
        // Stands in when no last look is stored, so that older attacks don't count as new.
        var now = Manager.ServerNowUtc.ToString(CultureInfo.InvariantCulture);
        // If the stored time can't be read as a number, nothing is counted, but the lists are
        // still filled.
        var hasSeen = long.TryParse(Preferences.Current.GetString(LastViewKey, now), CultureInfo.InvariantCulture, out var seen);
        foreach (var battle in Manager.LocalPlayer.Read<BattleLog>().Battles ?? [])
        {
            if (battle.Type is null)
                continue;
            if (hasSeen && battle.Time >= seen && battle.Entry == FoughtBattle.Defence)
                NewBattleLogEntriesCount++;
            var type = DecodeBattleType(battle.Type);
            if (type == BattleType.PlayerBase)
                pvpEntries.Add(new PvpBattleLogEntry(battle));
            else
                pveEntries.Add(new PveBattleLogEntry(battle, type));
        }
    }

    /// <summary>
    /// A type unknown here counts as a generic battle against the computer.
    /// </summary>
    public static BattleType DecodeBattleType(string type) => type switch
    {
        OpenBattle.Base => BattleType.PlayerBase,
        OpenBattle.Campaign => BattleType.PVECampaign,
        _ => BattleType.PVEGenericBattle,
    };
}
