namespace Kelvarn.Service.Battles;

using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Troops;

/// <summary>Who defends a player's base, and what lies in it unprotected.</summary>
sealed class Defenders(AllianceBook alliances, Stocks stocks, Roster players, Rules rules, TimeProvider time) : IProfile
{
    public string Type => "battle_pvp_generic";

    IDocument IProfile.Describe(Player player) => Describe(new Turn(player, rules.Tables, time.Now));

    public DefendedBase Describe(Turn turn)
    {
        var player = turn.Player;
        var arena = turn.Tables.GameConfig.Get(GameConfigKey.pvp_arena, absent: "");
        var home = player.Get<HomeBase>();
        var (field, gate) = (turn.Tables.BattleArenas.Find(arena), home.Levels().GetValueOrDefault("Gate"));
        return new DefendedBase(
            arena,
            1,
            player.Info.Name,
            alliances.Of(player)?.Facts.Name ?? "",
            player.GetFace(),
            home.CommandCenterLevel(),
            player.Get<Progress>().Level,
            turn.GetBonuses(),
            gate > 0 && field is { DefenseBuildingSlots.Keys: var places } && places.FirstOrDefault() is { } place
                ? new Dictionary<string, SquadUnit> { [place] = new("Gate", gate, 1) }
                : [],
            field is null ? [] : LineUp(turn, field, gate),
            stocks.GetUnprotected(turn));
    }

    /// <summary>The heroes whom the player chose and who are at home; the gate sends the others and all troops.</summary>
    Dictionary<string, SquadUnit> LineUp(Turn turn, BattleArenaDefinition field, int gate)
    {
        var (player, tables, _) = turn;
        var (squad, bonuses, level) = (turn.GetHomeDefence(), turn.GetBonuses(), Math.Max(gate, 1));
        var garrison = new Queue<HeroDefinition>(Garrison.GetHeroes(tables));
        var defenders = new Dictionary<string, SquadUnit>();
        foreach (var (place, id) in squad.Heroes)
        {
            if (turn.FindDefender(id) is { } hero)
            {
                defenders[place] = new SquadUnit(
                    hero.Type, HeroTraining.GetLevel(tables, hero.XP), 1, hero.Tier, hero.Health, hero.Collection);
            }
            else if (defenders.Count == 0 && !players.IsPlayed(player.Key)
                && tables.Heroes.Find(player.Get<Command>().Commander.CommanderId) is { } leader)
            {
                // The people of the world have no heroes but the one who leads them.
                defenders[place] = new SquadUnit(leader.Key, level, 1, leader.TierStart, Collection: HeroCollection.GetDefaultHeroCollection(1));
            }
            else if (garrison.TryDequeue(out var guard))
            {
                defenders[place] = new SquadUnit(
                    guard.Key, level, 1, Garrison.GetTier(tables, guard, bonuses), squad.Health,
                    HeroCollection.GetDefaultHeroCollection(1));
            }
        }
        foreach (var (place, troop) in Garrison.GetTroops(tables, field))
            defenders[place.Slot] = new SquadUnit(troop.TroopName, level, 1, Math.Max(troop.GetHighestTier(tables, bonuses), 1));
        return defenders;
    }
}
