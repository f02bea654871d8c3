namespace Kelvarn.Definitions;

using Kelvarn.MapTypes;

/// <summary>The fog over land that nobody has scouted, and what it takes to lift it.</summary>
public sealed class FogConfigDefinition : ITuningTable
{
    const string ScoutCost = "Scout_Cost";
    const string ScoutSpeed = "Scout_Speed";

    /// <summary>The side of a region, in tiles. Fog lifts region by region.</summary>
    public int fogSquareSize { get; private set; }

    /// <summary>So many regions a side are open around a new base.</summary>
    public int initialVision { get; private set; }

    public int pveVision { get; private set; }
    public int controlTileVision { get; private set; }
    public int allianceControlTileVision { get; private set; }

    /// <summary>The seconds that the first region takes.</summary>
    public int clearTime { get; private set; }

    /// <summary>So many more for each region that is open already.</summary>
    public int scalingTime { get; private set; }

    public int victoryPoints { get; private set; }

    /// <summary>The item that scouts are paid in.</summary>
    public string resourceClearCost { get; private set; } = "";

    public int baseClearCost { get; private set; }
    public int scalarClearCost { get; private set; }

    public void Load(TuningReader tuning, Tables tables)
    {
        var row = tuning.Read("fog");
        fogSquareSize = row.Int("fog_square_size");
        initialVision = row.Int("initial_vision");
        pveVision = row.Int("pve_vision");
        controlTileVision = row.Int("control_tile_vision");
        allianceControlTileVision = row.Int("alliance_control_tile_vision");
        clearTime = row.Int("fog_clear_time");
        scalingTime = row.Int("fog_scaling_time");
        victoryPoints = row.Int("fog_clear_victory_points");
        resourceClearCost = row.Link("resource_clear_cost", "inventoryItems");
        baseClearCost = row.Int("base_clear_cost");
        scalarClearCost = row.Int("scalar_clear_cost");
    }

    /// <summary>The regions that lie open around a new base: more of them on the side to which it stands nearer.</summary>
    public IEnumerable<Coord> GetInitialRegions(AreaDefinition map, Coord home)
    {
        var size = Math.Max(fogSquareSize, 1);
        var region = new Coord(home.X / size, home.Y / size);
        var right = home.X < size * region.X + size / 2 ? -1 : 1;
        var up = home.Y < size * region.Y + size / 2 ? -1 : 1;
        return from i in Enumerable.Range(0, initialVision)
               from j in Enumerable.Range(0, initialVision)
               let open = new Coord(region.X + i * right, region.Y + j * up)
               where open.X > 0 && open.Y > 0 && open.X < map.Width && open.Y < map.Height
               select open;
    }

    /// <summary>What one more region costs.</summary>
    /// <param name="discoveredRegions">How many lie open on the player's map.</param>
    /// <param name="scoutBonuses">His bonuses for scouts, by the value they change.</param>
    public List<InventoryItem> CalculateClearCost(
        int discoveredRegions, IReadOnlyDictionary<string, List<ResearchBonus>> scoutBonuses) =>
        ResearchBonusDefinition.ApplyBuff(
            [new InventoryItem(resourceClearCost, baseClearCost + scalarClearCost * (discoveredRegions - 1), -1)],
            ScoutCost,
            scoutBonuses);

    /// <summary>The seconds that a scout needs for one more region.</summary>
    /// <param name="busyScouts">How many are on the way: what they look at will be open, too.</param>
    public float CalculateTimeToDiscoverFogRegion(
        int discoveredRegions, int busyScouts, IReadOnlyDictionary<string, List<ResearchBonus>> scoutBonuses) =>
        ResearchBonusDefinition.ApplyBuff(clearTime + scalingTime * (discoveredRegions + busyScouts), ScoutSpeed, scoutBonuses);
}
