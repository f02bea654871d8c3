namespace Kelvarn.Service.Depots;

using Kelvarn.Battle;
using Kelvarn.Map;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>How strong squads are in a war depot.</summary>
sealed class DepotArmies(Roster players, Rules rules) : IPart
{
    /// <summary>What fights at a depot do to everybody, besides what he has learned.</summary>
    public Dictionary<string, float> GetBonuses(DepotPlace place, DepotSquad squad, long now)
    {
        var bonuses = place.Rules.WarDepotBonuses.ToDictionary();
        if (!squad.IsComputer)
        {
            foreach (var (key, amount) in new Turn(players.Get(squad.Player), rules.Tables, now).GetBonuses())
                bonuses[key] = bonuses.GetValueOrDefault(key) + amount;
        }
        return bonuses;
    }

    /// <summary>The power that a player reads of, who sees the squad in the depot with the same.</summary>
    public int GetPower(DepotPlace place, DepotSquad squad, Player reader, long now) =>
        rules.Tables.BattleArenas.Find(place.Lanes.BattleLayout) is { } arena
            ? LineUp.Place(
                new Turn(reader, rules.Tables, now).GetArmyRules(), arena.DefenseSlots, squad.Units.ToArmy(), GetBonuses(place, squad, now)).Power
            : 0;
}
