namespace Kelvarn.Definitions;

using static Kelvarn.Definitions.MissionDefinition;

/// <summary>When a player can begin with a task.</summary>
public enum Readiness
{
    Now,

    /// <summary>When his builders have finished what they do, or something else that takes its time.</summary>
    Soon,

    /// <summary>It comes by itself, with time.</summary>
    Later,

    /// <summary>When his army is fit to fight again.</summary>
    Recovered,

    /// <summary>Something that isn't there has to come first.</summary>
    NotYet,
}

/// <summary>Whether a player can do what a task leads him to, by its action and target.</summary>
public static class TaskRules
{
    const int LevelOfRaiders = 5;

    /// <summary>Only allies can build it.</summary>
    const string Embassy = "GuildsEmbassy";

    /// <summary>Whether a task is done by fighting.</summary>
    static bool IsBattle(string action, string target) =>
        action is FindPVEBase or FindPVPBase || (action, target) == (LOD2, "Campaign");

    public static Readiness GetReadiness(Tables tables, string action, string target, PlayerStanding player)
    {
        return action switch
        {
            // Nobody has to join one to go on: it is advised while he has to wait anyway.
            BuildAction when target == Embassy && !player.HasAlliance => Readiness.Soon,
            // The first part of a plot's name is its type.
            BuildAction => Work(FindEmptyPlots().Where(place => place.Plot.Split('_')[0] == target)),
            // The way leads to the lowest of its kind.
            UpgradeAction => Work(player.Buildings.Where(building => building.Type == target).OrderBy(building => building.Level).Take(1)),
            // At the top nothing can be built.
            LOD1 when Work(player.Buildings.Concat(FindEmptyPlots())) == Readiness.NotYet => Readiness.NotYet,
            LOD1ResourceArea => Readiness.Later,
            TrainUnitAction => Has(IsTrainedIn),
            ResearchFullscreen => Has(type => type == "Armory"),
            RepairHeroAction => Has(type => type == "Garage"),
            FindFogTile => player.AreScoutsAway ? Readiness.Soon : Readiness.Now,
            // Whoever attacks others gives up the shield that beginners have.
            FindPVPBase when player.Levels.GetValueOrDefault("CommandCenter") < LevelOfRaiders => Readiness.NotYet,
            _ when IsBattle(action, target) => player.CanFight ? Readiness.Now : Readiness.Recovered,
            GuildFullscreen => player.HasAlliance ? Readiness.Now : Readiness.NotYet,
            _ => Readiness.Now,
        };

        Readiness Work(IEnumerable<StandingBuilding> buildings) =>
            !buildings.Any(building => tables.Lod1.IsUpgradable(building.Type, building.Level, building.Plot, player.Levels, player.PlayerLevel))
                ? Readiness.NotYet
                : player.AreBuildersBusy ? Readiness.Soon : Readiness.Now;

        IEnumerable<StandingBuilding> FindEmptyPlots() => tables.Lod1.TuningBaseProgression.Values
            .Where(plot => player.Buildings.All(building => building.Plot != plot.PlotInstanceId || building.Level == 0))
            .Select(plot => new StandingBuilding(plot.PlotInstanceId, plot.BuildingType, 0));

        Readiness Has(Predicate<string> type)
        {
            var buildings = player.Buildings.Where(building => building.Level > 0 && type(building.Type)).ToList();
            return buildings.Count == 0 ? Readiness.NotYet
                : buildings.TrueForAll(building => building.IsAtWork) ? Readiness.Soon : Readiness.Now;
        }

        // No troop in particular can be any.
        bool IsTrainedIn(string building) => tables.Lod1.GetTuningBuilding(building)?.Faction is { Length: > 0 } faction
            && (target.Length == 0 || tables.Troops.Find(target)?.Faction == faction);
    }
}
