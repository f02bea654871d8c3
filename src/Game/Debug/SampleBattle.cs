namespace Kelvarn.Debug;

using Kelvarn.Battle;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Systems;

/// <summary>A battle that somebody might fight, and how it might end.</summary>
static class SampleBattle
{
    /// <summary>Who fights in which place.</summary>
    static readonly Dictionary<string, string> army = new()
    {
        ["slot_0"] = "Hero-Anvil",
        ["slot_1"] = "Hero-Vesper",
    };

    /// <param name="mission">Counted from 1.</param>
    public static BattleData Against(int mission)
    {
        var tables = DefinitionSystem.Instance.Tables;
        var target = tables.CampaignMissions.Values.ElementAt(mission - 1);
        var defence = tables.Battles.Values.ElementAt(mission - 1);
        var data = BattleData.Create(
            1, defence, new(100, 100), BattleType.PVECampaign, 0, BattleData.MapScene, target.CampaignMissionId);
        var slots = tables.BattleArenas.Get(defence.Arena)!.OffenseSlots;
        var fighters = slots.Values.ToDictionary(slot => slot.Slot, slot => new BattleArenaSlot(
            slot.Slot, Choose(slot), defence.Level) { Count = 1, Health = 1, Tier = 1 + mission / 15 });
        var squad = LineUp.Place(new ArmyRules(tables), slots, fighters, new Dictionary<string, float>());
        data.SetAttackerData(squad.Power, squad.Heroes, squad.Platoons, squad.Positions);
        return data;

        string Choose(PlatoonSlot slot) => army.GetValueOrDefault(slot.Slot)
            ?? tables.Troops.Values.First(troop => troop.BattleSlotType == slot.Type && troop.Faction == "NewMilitia").TroopName;
    }

    /// <summary>Two heroes of the player have fought: one came out of it well, the other didn't.</summary>
    public static BattleResultsInfo End(bool isVictory)
    {
        var rewards = isVictory ? CrateRewards.RecipeAsCrate(DefinitionSystem.Instance.GetRewardBundleDefinition("officer")!.Contents, 1) : null;
        return new(
            Against(6),
            isVictory,
            isVictory ? new BattleEndResult(rewards, 1_800, 4_200, 3_150, 0) : new BattleEndResult(rewards, 0, 0, 0, 0),
            isVictory ? 20 : 0,
            [.. PlayerSystem.Instance.PlayerHeroes.HeroesByDefinitionKey.Values.Take(2).Select(Fight)]);

        PlatoonData Fight(PlayerHeroData hero, int place)
        {
            var stats = HeroStats.GetHeroStats(hero);
            var platoon = PlatoonData.FromHeroStats(
                new ArmyRules(DefinitionSystem.Instance.Tables),
                hero.InstanceId,
                stats with { HeroXP = hero.XP * 9 / 10 },
                DefinitionSystem.Instance.GetHeroDefinition(hero.DefinitionKey)!,
                layer: 1);
            platoon.UpdateFinalHealth(place == 0 ? stats.MaxHeroHitPoints * 0.7f : 0);
            return platoon;
        }
    }
}
