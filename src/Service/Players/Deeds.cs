namespace Kelvarn.Service.Players;

/// <summary>
/// What is counted of what players do, each where it happens. Objectives and daily missions follow these counts by their names. A
/// battle counts as "battles" when it begins, and by its type as "pve_generic_win" when it is won.
/// </summary>
public static class Deeds
{
    public const string Battles = "battles";
    public const string BuildingsRaised = "buildings_upgraded";

    /// <summary>Somebody took something from his base.</summary>
    public const string DefenceLost = "Defeat_PVP_Defense";

    /// <summary>What his squads brought home from war depots.</summary>
    public const string DepotGoods = "depot_goods";
    public const string DepotSquads = "depot_squads";
    public const string GoldSpent = "gold_spent";

    public const string HelpsGiven = "helps_given";

    /// <summary>How many he has had at once.</summary>
    public const string Heroes = "heroes";

    /// <summary>The highest that one of them has reached.</summary>
    public const string HeroLevel = "hero_level";

    public const string HeroesRepaired = "heroes_repaired";
    public const string JoinedAlliance = "Join_Alliance";
    public const string RegionsScouted = "regions_scouted";
    public const string Researches = "researches";
    public const string ResearchesStarted = "researches_started";
    public const string ResourcesCollected = "resources_collected";
    public const string TroopsTrained = "troops_trained";
    public const string TrucksUnloaded = "trucks_unloaded";

    /// <summary>Camps of a faction that he took.</summary>
    public static string CampsOf(string faction) => $"camps_{faction}";

    /// <summary>Battles won with a hero, or with one of a class.</summary>
    public static string WonWith(string hero) => $"won_with_{hero}";

    /// <summary>How far all his buildings of a type have come.</summary>
    public static string LevelOf(string building) => $"building_{building}";

    /// <summary>How many buildings of a type he has had at once.</summary>
    public static string CountOf(string building) => $"count_{building}";
}
