namespace Kelvarn.Definitions;

/// <summary>One level of a building: what it takes and what it brings. The key is the building's name and the level.</summary>
public sealed class TuningBuildingLevel
{
    public TuningBuildingLevel(Row row)
    {
        Key = row.Key;
        TuningBuildingKey = LevelKey.Split(row.Key).Name;
        Level = row.Int("Level");
        UpgradeSeconds = row.Long("Upgrade_Seconds");
        PlayerLevelRequired = row.Int("Player_Level_Required");
        UpgradeVictoryPoints = row.Int("Upgrade_Victory_Points");
        UpgradePowerValue = row.Int("Upgrade_Power_Value");
        ProductionCapacityOil = row.Int("Production_Capacity_Oil");
        ProductionCapacitySilver = row.Int("Production_Capacity_Silver");
        ProductionCapacitySteel = row.Int("Production_Capacity_Steel");
        OilCapacity = row.Int("Oil_Cap");
        SilverCapacity = row.Int("Silver_Cap");
        SteelCapacity = row.Int("Steel_Cap");
        ProtectedSilverAmount = row.Int("Protected_Amount_Silver");
        ProtectedOilAmount = row.Int("Protected_Amount_Oil");
        ProtectedSteelAmount = row.Int("Protected_Amount_Steel");
        ProtectedSilverPercent = row.Float("Protected_Percent_Silver");
        ProtectedOilPercent = row.Float("Protected_Percent_Oil");
        ProtectedSteelPercent = row.Float("Protected_Percent_Steel");
        TroopTrainingQueueCapacity = row.Int("Troop_Training_Queue_Capacity");
        TroopCapacity = row.Int("Troop_Capacity");
        BattleSlotCapacity = row.Int("Battle_Slot_Capacity");
        RepairHealthPerSecond = row.Int("Repair_Health_Per_Second");
        OilPerHour = row.Float("Oil_Per_Hr");
        SilverPerHour = row.Float("Silver_Per_Hr");
        SteelPerHour = row.Float("Steel_Per_Hr");
        CostUpgradeRecipe = row.Link("Cost_Upgrade", "recipes");
        BuildingRequired = row.Link("Building_Required", "building_levels");
        AssetName = row.Art("Asset_Name", AssetKinds.HomeBuildings);
        AssetNameThumbnail = row.Art("Asset_Name_Thumbnail", AssetKinds.BuildingIcons);
        ScaffoldingAssetName = row.Art("Scaffolding_Asset_Name", AssetKinds.Scaffoldings);
        UpgradeInfoLocalizationKey = row.Text("Upgrade_Info_Localization_Key");
        PlayerResourceStartingCapacity = row.Int("War_Depot_Player_Resource_Starting_Capacity");
        PlayerResourceHeroFactor = row.Int("War_Depot_Player_Resource_Hero_Factor");
        GuildResourceStartingCapacity = row.Int("War_Depot_Guild_Resource_Starting_Capacity");
        GuildResourceHeroFactor = row.Int("War_Depot_Guild_Resource_Hero_Factor");
        ActivityPoints = row.Int("Activity_Points");
    }

    /// <summary>A building that isn't built yet has the art of its first level, and nothing else.</summary>
    TuningBuildingLevel(string buildingName, TuningBuildingLevel first)
    {
        Key = GetKey(buildingName, 0);
        TuningBuildingKey = buildingName;
        Level = 1;
        AssetName = first.AssetName;
        AssetNameThumbnail = first.AssetNameThumbnail;
        ScaffoldingAssetName = first.ScaffoldingAssetName;
        UpgradeInfoLocalizationKey = first.UpgradeInfoLocalizationKey;
    }

    public string Key { get; }
    public string TuningBuildingKey { get; }
    public int Level { get; }
    public long UpgradeSeconds { get; }
    public int PlayerLevelRequired { get; }
    public int UpgradeVictoryPoints { get; }
    public int UpgradePowerValue { get; }

    // How much can wait to be collected.
    public int ProductionCapacityOil { get; }
    public int ProductionCapacitySilver { get; }
    public int ProductionCapacitySteel { get; }

    // How much the player can store.
    public int OilCapacity { get; }
    public int SilverCapacity { get; }
    public int SteelCapacity { get; }

    // What attackers can't take.
    public int ProtectedSilverAmount { get; }
    public int ProtectedOilAmount { get; }
    public int ProtectedSteelAmount { get; }
    public float ProtectedSilverPercent { get; }
    public float ProtectedOilPercent { get; }
    public float ProtectedSteelPercent { get; }

    public int TroopTrainingQueueCapacity { get; }
    public int TroopCapacity { get; }
    public int BattleSlotCapacity { get; }
    public int RepairHealthPerSecond { get; }
    public float OilPerHour { get; }
    public float SilverPerHour { get; }
    public float SteelPerHour { get; }
    public string CostUpgradeRecipe { get; } = "";
    public string BuildingRequired { get; } = "";
    public string AssetName { get; }
    public string AssetNameThumbnail { get; }
    public string ScaffoldingAssetName { get; }
    public string UpgradeInfoLocalizationKey { get; }

    // What a war depot holds: a start, and more for each hero in it.
    public int PlayerResourceStartingCapacity { get; }
    public int PlayerResourceHeroFactor { get; }
    public int GuildResourceStartingCapacity { get; }
    public int GuildResourceHeroFactor { get; }

    public int ActivityPoints { get; }

    public bool IsResourceGenerator => SilverPerHour > 0 || OilPerHour > 0 || SteelPerHour > 0;

    /// <summary>By which tables know the level, and allies what they help with.</summary>
    public static string GetKey(string buildingName, int level) => $"{buildingName}_{level}";

    public static TuningBuildingLevel CreateDefault(string buildingName, TuningBuildingLevel tuning) => new(buildingName, tuning);

    /// <summary>How long the upgrade takes, for a player with these bonuses or for everybody.</summary>
    public long GetUpgradeMilliSeconds(Tables tables, IReadOnlyDictionary<string, float>? bonuses = null)
    {
        // The bonus is named after hours, but the value that it changes is in seconds.
        var seconds = bonuses is null
            ? UpgradeSeconds
            : ResearchBonusDefinition.ApplyBuff(UpgradeSeconds, "Upgrade_Hours", BonusesOf(tables, bonuses));
        return seconds * 1000;
    }

    /// <summary>What the upgrade costs a player with these bonuses.</summary>
    public List<InventoryItem> GetCostUpgrade(Tables tables, IReadOnlyDictionary<string, float> bonuses) =>
        ResearchBonusDefinition.ApplyBuff(
            tables.Recipes.Get(CostUpgradeRecipe)?.Input.AsInventoryItems() ?? [], "Cost_Upgrade", BonusesOf(tables, bonuses));

    /// <summary>What the building keeps safe of one of the goods.</summary>
    public Protected GetProtection(string resource) => resource switch
    {
        "oil" => new(ProtectedOilPercent, ProtectedOilAmount),
        "steel" => new(ProtectedSteelPercent, ProtectedSteelAmount),
        "silver" => new(ProtectedSilverPercent, ProtectedSilverAmount),
        _ => default,
    };

    public string GetResourceGenerationType() => SilverPerHour > 0 ? "silver" : OilPerHour > 0 ? "oil" : "steel";

    /// <summary>What the building produces for a player with these bonuses; false when it produces nothing.</summary>
    public bool TryGetGenerationInfo(Tables tables, IReadOnlyDictionary<string, float> bonuses, out GenerationInfo generation)
    {
        generation = new GenerationInfo("", 0, 0);
        if (!IsResourceGenerator)
            return false;
        const string field = "ResourceProduction";
        var resource = GetResourceGenerationType();
        var (rate, capacity) = resource switch
        {
            "silver" => (SilverPerHour, ProductionCapacitySilver),
            "oil" => (OilPerHour, ProductionCapacityOil),
            _ => (SteelPerHour, ProductionCapacitySteel),
        };
        var applied = BonusesOf(tables, bonuses, new Dictionary<string, string> { ["ResourceType"] = resource });
        generation = new GenerationInfo(
            resource,
            ResearchBonusDefinition.ApplyBuff(rate, field, applied),
            ResearchBonusDefinition.ApplyBuff(capacity, field, applied));
        return generation.Rate > 0;
    }

    static Dictionary<string, List<ResearchBonus>> BonusesOf(
        Tables tables, IReadOnlyDictionary<string, float> bonuses, IReadOnlyDictionary<string, string>? properties = null) =>
        ResearchBonusDefinition.GetBonuses(tables, "Building", bonuses, properties);
}

/// <param name="Rate">The amount an hour.</param>
/// <param name="Capacity">How much can wait to be collected.</param>
public readonly record struct GenerationInfo(string ResourceType, float Rate, int Capacity)
{
    const float HoursPerMillisecond = 2.777778e-7f;

    /// <summary>What can be collected now.</summary>
    /// <param name="generated">What was there at the timestamp.</param>
    public int AmountAt(long now, long timestamp, int generated)
    {
        var produced = MathF.Round(Math.Max(now - timestamp, 0) * HoursPerMillisecond * Rate);
        return (int)Math.Min(produced + (double)generated, Capacity);
    }

    /// <summary>
    /// From when on more counts once <see cref="AmountAt"/> was taken out. That is whole units, and what is under way is neither
    /// lost nor given away, however often somebody collects.
    /// </summary>
    public long CountedUntil(long now, long timestamp, int generated)
    {
        var amount = AmountAt(now, timestamp, generated);
        return amount >= Capacity ? now : timestamp + (long)((amount - generated) / (Rate * HoursPerMillisecond));
    }
}
