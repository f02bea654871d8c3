namespace Kelvarn.Base;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Something that keeps the player from building, and the way to it.</summary>
/// <param name="Need">What is needed.</param>
/// <param name="State">How things are now.</param>
/// <param name="Way">Leads there; none when only time and fights help.</param>
public sealed record Hindrance(Phrase Need, Phrase State, Action? Way)
{
    /// <summary>The building that is meant.</summary>
    public TuningBuildingLevel? Building { get; init; }

    /// <summary>The good that is meant.</summary>
    public string Resource { get; init; } = "";

    /// <summary>There is no room for as much of the good: no waiting helps before its store is raised.</summary>
    public bool IsStoreTooSmall { get; init; }

    /// <summary>What the way is called, as a key.</summary>
    public string WayName { get; init; } = "BUILDING_QUEUE_FULL_GO_LABEL";

    static PlayerSystem Player => PlayerSystem.Instance;

    static Lod1Definitions Definitions => DefinitionSystem.Instance.Lod1Definitions;

    /// <summary>All that stands between a building and its next level, what takes longest first.</summary>
    public static IEnumerable<Hindrance> Of(PlayerBuilding building, TuningBuildingLevel next) =>
    [
        .. Definitions.GetBuildingRequirements(next, building.PlotInstanceId, Player.PlayerHomebase.BuildingLevels)
            .Where(requirement => !requirement.IsMet)
            .Select(OfBuilding),
        .. OfCommander(next.PlayerLevelRequired),
        .. OfBuilders(),
        .. OfGoods(next.GetCostUpgrade()),
    ];

    /// <summary>What he has to see to next, and every store that is too small: he may raise that meanwhile.</summary>
    public static IEnumerable<Hindrance> NextOf(PlayerBuilding building, TuningBuildingLevel next) =>
        Of(building, next).Where((hindrance, place) => place == 0 || hindrance.IsStoreTooSmall);

    /// <summary>The goods of which the player can't even keep as much as he needs.</summary>
    public static IEnumerable<Hindrance> OfStores(IEnumerable<InventoryItem> cost) => OfGoods(cost).Where(good => good.IsStoreTooSmall);

    /// <summary>The goods that the player has too little of: each leads to where it waits, or to the store that is too small.</summary>
    public static IEnumerable<Hindrance> OfGoods(IEnumerable<InventoryItem> cost)
    {
        var stocks = Player.PlayerInventory.GetResourceInventoryItems();
        // No waiting helps where the store is too small.
        foreach (var item in cost.OrderByDescending(item => stocks.Exists(stock => stock.ItemName == item.ItemName && stock.Max < item.Count)))
        {
            var missing = item.Count - Player.PlayerInventory.GetItemCount(item.ItemName);
            if (missing <= 0)
                continue;
            var need = Phrase.Key("MISSING_GOOD", StringUtility.FancyFormat(missing), NameOf(item));
            if (stocks.Find(stock => stock.ItemName == item.ItemName) is not { } stock)
                yield return new(need, "", null) { Resource = item.ItemName };
            else if (stock.Max < item.Count)
                yield return new(need, Phrase.Key("STORE_TOO_SMALL", StringUtility.FancyFormat(stock.Max)), ToStore(item.ItemName))
                {
                    Resource = item.ItemName,
                    IsStoreTooSmall = true,
                };
            else
                yield return new(need, StateOf(item.ItemName), () => BuildingWays.GoToGoods(item.ItemName))
                {
                    Resource = item.ItemName,
                };
        }
    }

    /// <summary>The builders are busy, or wait for the player to look at their work.</summary>
    public static IEnumerable<Hindrance> OfBuilders()
    {
        if (!Player.PlayerHomebase.TryGetCurrentBuildingUnderConstruction(out var busy))
            yield break;
        var state = busy.UpgradeCompleted()
            ? Phrase.Key("BUILDERS_FINISHED")
            : Phrase.Key("BUILDERS_NEED", TimeUtility.TimeToDisplayStringConverter(busy.UpgradingState.GetRemainingTime(), false));
        yield return new(
            Phrase.Key("BUILDERS_AT", Phrase.Key(busy.TuningBuilding?.LocalizationKey ?? "")),
            state,
            () => BuildingWays.GoToBuilding(busy))
        {
            Building = busy.TuningBuildingLevel,
        };
    }

    /// <summary>What a building has found waits for the player to take it. Before that it does nothing else.</summary>
    public static Hindrance? OfFinishedResearch(PlayerBuilding building) =>
        building.HasFinishedResearch() && Player.FindActivity(ActivityKind.Research, building.InstanceId) is { } study
            ? new(study.Title, Phrase.Key("BUILDERS_FINISHED"), study.Complete)
            {
                Building = building.TuningBuildingLevel,
                WayName = "ACTIVITY_COMPLETE",
            }
            : null;

    public void ShowOn(Obstacle row)
    {
        (row.Name, row.Need, row.State, row.Way, row.WayName) = (Resource, Need, State, Way, Phrase.Key(WayName).InCapitals);
        if (Building is { } building)
        {
            row.Picture.Colour = Colour.White;
            row.Picture.Show(building);
        }
        else if (Resource.Length > 0)
        {
            (row.Picture.Sprite, row.Picture.Colour) = (Sign.Find(Goods.SignOf(Resource)), Goods.ColourOf(Resource));
        }
        else
        {
            row.Picture.Colour = Colour.White;
            row.Picture.ShowCommander(Player.PlayerHeroes.CommanderHero?.Key ?? "", "");
        }
    }

    static Hindrance OfBuilding(BuildingRequirement requirement)
    {
        var name = Localization.Get(Definitions.GetTuningBuilding(requirement.BuildingType)?.LocalizationKey ?? "");
        return new(
            Phrase.Key("BUILDING_NEEDS", name, requirement.Level),
            requirement.Reached > 0 ? Phrase.Key("BUILDING_HAS_LEVEL", requirement.Reached) : Phrase.Key("BUILDING_NOT_BUILT"),
            () => BuildingWays.GoToBuilding(requirement.BuildingType))
        {
            Building = Definitions.GetTuningBuildingLevel($"{requirement.BuildingType}_{Math.Max(requirement.Reached, 1)}"),
        };
    }

    static IEnumerable<Hindrance> OfCommander(int level)
    {
        var reached = Player.PlayerPower.PlayerLevel;
        if (reached < level)
        {
            var name = Localization.Get("BUILDING_REQUIREMENT_PLAYER_LABEL");
            yield return new(Phrase.Key("BUILDING_NEEDS", name, level), Phrase.Key("BUILDING_HAS_LEVEL", reached), null);
        }
    }

    static Action ToStore(string resource) => () => BuildingWays.GoToBuilding(BuildingWays.StoreOf(resource));

    static Phrase StateOf(string resource) => BuildingWays.IsWaiting(resource)
        ? Phrase.Key("GOODS_WAIT", StringUtility.FancyFormat(BuildingWays.CountWaiting(resource)))
        : Phrase.Key("GOODS_COME", StringUtility.FancyFormat((long)Player.PlayerHomebase.GetResourceGeneratorRate(resource)));

    static string NameOf(InventoryItem item) => Localization.Get(item.GetDefinition()?.LocalizationKey ?? "");
}
