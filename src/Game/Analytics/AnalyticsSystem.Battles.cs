/*
 * Reports which heroes enter a battle and how it ends. HeroesDeployedInBattle works out the kind
 * of battle once and then records each hero separately. BattleResult builds one large event in a
 * fixed order: Fill starts it, the main resources are taken out of the crate into attributes of
 * their own, what is left goes in as rewards, and the details of enemy, depot and squads follow.
 * PlatoonToString writes the squads as text for it.
 */
namespace Kelvarn.Analytics;

using Kelvarn.Battle;
using Kelvarn.Systems;
using Tools.Telemetry;
using Platoons = System.Collections.Generic.IEnumerable<System.Collections.Generic.KeyValuePair<string, Kelvarn.Battle.PlatoonData>>;

// How battles begin and end.
public sealed partial class AnalyticsSystem
{
    /// <summary>The player's heroes take the field.</summary>
    public void HeroesDeployedInBattle(BattleData battle)
    {
        // A player's base is tested first and so wins over a depot. A depot's slot has to be two
        // parts joined by an underscore, the first a number, which is raised by one: slot 2_3 of
        // depot Alpha at level 5 gives Alpha_5_3_3. Everything else, a depot with another form of
        // slot included, counts as PvE.
        var type = battle switch
        {
            { BattleType: Systems.BattleType.PlayerBase } => "PvP",
            { WarDepot: { } depot } when depot.Slot.Split('_') is [var lane, var slot] && int.TryParse(lane, out var number) =>
                $"{depot.Name}_{depot.Level}_{number + 1}_{slot}",
            _ => "PvE",
        };
        foreach (var platoon in battle.OffenseHeroes.Values)
        {
            // A platoon whose id isn't among the player's heroes is passed over; the rest are
            // still recorded.
            if (PlayerSystem.Instance.PlayerHeroes.GetHeroDataByInstanceId(platoon.PlatoonId) is not { } hero)
                continue;
            // Health goes out as a percentage with its fraction cut off: 0.756 becomes 75. The
            // blueprint count is 0 if the hero has no definition.
            HeroDeployed(
                hero.DefinitionKey,
                hero.Level,
                hero.Tier,
                hero.Collection.Level,
                hero.Collection.EquippedPartsCount,
                (int)(hero.NormalizedHP * 100),
                DefinitionSystem.Instance.GetHeroDefinition(hero.DefinitionKey) is { } definition ? Inventory.GetItemCount(definition.BlueprintId) : 0,
                type);
        }
    }

    /// <param name="localizationKey">Of the mission or the camp; a player's number.</param>
    /// <param name="battleStartTime">By the service's clock.</param>
    /// <param name="zoneNumber">0 outside of all.</param>
    public void BattleResult(
        string localizationKey,
        string battleType,
        bool isVictory,
        long battleStartTime,
        BattleData battle,
        BattleEndResult end,
        float finalBattleSpeed,
        bool finalAutoSkill,
        int zoneNumber)
    {
        // Take removes entries from items, so it shrinks as the lines below run. Without a crate
        // it starts empty and each Take gives 0.
        var (items, depot) = (end.CrateRewards is { } crate ? Flatten(crate) : [], battle.WarDepot);
        Fill(
            ("PvE_Level_ID", localizationKey),
            (SquadPower, battle.OffensePower),
            (EnemySquadPower, battle.DefensePower),
            (BattleTime, SecondsSince(battleStartTime)),
            ("Battle_Travel_Time", battle.EstimatedTravelTime));
        // Only a depot's loot doesn't come in the crate.
        Add((OilEarned, Take(Oil) + (depot is null ? 0 : end.OilLoot)));
        // With 100 in the crate and 40 looted, a depot gives 140 and any other battle 100.
        Add((SteelEarned, Take(Steel) + (depot is null ? 0 : end.SteelLoot)));
        Add((SilverEarned, Take(Silver) + (depot is null ? 0 : end.SilverLoot)));
        // These three come from the crate alone, at a depot too.
        Add((GoldEarned, Take(Gold)), (PurpleEarned, Take(Purple)), (BlueEarned, Take(Blue)));
        // Has to come after the six calls of Take: they have removed the main resources, so none
        // of them is reported a second time among the rewards.
        AddRewards(items);
        // Here both parts of the slot have to be numbers, which is stricter than in
        // HeroesDeployedInBattle. Otherwise, and without a depot, both are 0 and go out as node 1
        // and slot 0.
        var (lane, slot) = depot?.Slot.Split('_') is [var first, var second] && int.TryParse(first, out var x) && int.TryParse(second, out var y)
            ? (x, y)
            : (0, 0);
        Telemetry.BattleResult(Add(
            ("Enemy_Player_ID", TelemetrySystem.Text(battle.EnemyId)),
            ("Enemy_Player_HQ_Level", battle.EnemyHqLevel),
            ("Enemy_Player_Level", battle.EnemyLevel),
            (WarDepotID, depot?.Id ?? ""),
            (WarDepotLevel, depot?.Level ?? 0),
            (WarDepotNode, lane + 1),
            (WarDepotSquadSlot, slot),
            (WarDepotGuildOccupancyID, depot?.OccupantGuildName ?? ""),
            ("Did_Attacker_Win", isVictory),
            ("Type", battleType),
            ("Is_Campaign", battle.BattleType == Systems.BattleType.PVECampaign),
            ("Is_War_Depot", depot is not null),
            ("Defender_Location", $"{battle.BattleLocation}"),
            ("Defender_Zone_Number", zoneNumber),
            ("Final_Battle_Speed", finalBattleSpeed),
            ("Final_Auto_Skill", finalAutoSkill),
            ("Attacker_Squad", PlatoonToString(battle.OffenseHeroes, battle.OffensePlatoons, platoon => platoon.InitialHealth)),
            ("Defender_Squad", PlatoonToString(battle.DefenseHeroes, battle.DefensePlatoons, platoon => platoon.InitialHealth)),
            ("Attacker_Final_Health", PlatoonToString(battle.OffenseHeroes, battle.OffensePlatoons, platoon => platoon.FinalHealth)),
            ("Defender_Final_Health", PlatoonToString(battle.DefenseHeroes, battle.DefensePlatoons, platoon => platoon.FinalHealth))));

        // Reads and removes in one step, so a second call for the same item gives 0, as does one
        // for an item that isn't there.
        long Take(string item) => items.Remove(item, out var count) ? count : 0;
    }

    /// <summary>
    /// The caller passes in which health to read, so the same format serves for the start and the
    /// end of a battle.
    /// </summary>
    static string PlatoonToString(Platoons heroes, Platoons platoons, Func<PlatoonData, float> health)
    {
        // Heroes come before platoons within one pair of braces; with neither, the text is {}.
        return $"{{{string.Join(", ", heroes.Select(hero => Tell("Hero", hero)).Concat(platoons.Select(platoon => Tell("Platoon", platoon))))}}}";

        // A hero Alpha under key 3 with a health of 250 reads 3: {Hero: Alpha, Health: 250}.
        string Tell(string kind, KeyValuePair<string, PlatoonData> platoon) =>
            $"{platoon.Key}: {{{kind}: {platoon.Value.Name}, Health: {TelemetrySystem.Text(health(platoon.Value))}}}";
    }
}
