/*
 * Turns each row of the units asset into an object with typed values and sorts these objects into
 * a table. The inherited Load of UnitTable hands a row to the constructor, where the base class
 * reads the seven strength numbers first, and then passes the result to Add. Add puts tutorial
 * units aside and enters the others both by key and in the index of highest levels. A unit's cost
 * isn't resolved while loading: the unit holds only the key of a recipe, and GetTrainingCost looks
 * that up at each call, so it needs the recipes, which load in a later step than the units.
 */
namespace Kelvarn.Definitions;

using System.Globalization;

/// <summary>One level of a unit that the home base trains. The key is the unit's type and the level.</summary>
public sealed class UnitDefinition : UnitStrength
{
    public const string FrontTroop = "front";
    public const string SupportTroop = "support";

    /// <summary>By which buffs of the player find units.</summary>
    public const string DefinitionId = "units";

    /// <summary>
    /// Number fields that are absent or don't fit become 0 and absent texts become empty, so such a
    /// row still gives a unit. A required building without a level, or a flag that is no flag,
    /// throws instead and ends the loading of the units at this row.
    /// </summary>
    public UnitDefinition(Row row) : base(row)
    {
        NameInternal = row.Key;
        // The name that all levels of a unit share. The level comes from its own field below and
        // isn't taken from the key.
        Type = row.Family("Type", "units");
        Id = row.Int("Id");
        LocalizationKey = row.Text("Localization_Key");
        DescriptionLocalizationKey = row.Text("Description_Localization_Key");
        Faction = row.Int("Faction");
        Level = row.Int("Level");
        AssetName = row.Art("Asset_Name", AssetKinds.Units);
        MuzzlePrefab = row.Art("Asset_Name_Muzzle", AssetKinds.MuzzleFlashes.For("Biped"));
        MissileAsset = row.Art("Asset_Name_Missile", AssetKinds.Projectiles.For("Biped"));
        ThumbnailSprite = row.Art("Thumbnail_Sprite", AssetKinds.TroopThumbnails);
        BunkerIcon = row.Art("Bunker_Icon", AssetKinds.TroopThumbnails);
        IsTutorialOnly = row.Flag("Tutorial_Only");
        BarracksRequired = row.Int("Baracks_Required");
        ArmoryRequired = row.Int("Armory_Required");
        // Needs a name and a whole number joined by an underscore: "Barracks_3" gives "Barracks"
        // and 3. An absent or empty field splits into a single part, so reading the second one
        // throws.
        var building = row.Link("Building_Required", "building_levels").Split('_');
        (BuildingRequiredType, BuildingRequiredLevel) = (building[0], int.Parse(building[1], CultureInfo.InvariantCulture));
        TrainingCost = row.Link("Training_Cost", "recipes");
        TrainingMinutes = row.Float("Training_Minutes");
        DropCost = row.Int("Drop_Cost");
        TroopType = row.Text("Troop_Type");
        AttackType = row.Text("Attack_Type");
        ArmorType = row.Text("Armor_Type");
        DamageType = row.Text("Damage_Type");
        DamageModCategory = row.Text("Damage_Mod_Category");
        TargetingType = row.Link("Targeting_Type", "targeting");
        BaseAttackPerSeconds = row.Float("Base_Attacks_Per_Second");
        AttackRange = row.Float("Attack_Range");
        DamageSpread = row.Float("Damage_Spread");
        SplashRadius = row.Float("Splash_Radius");
        InitialMissileSpeed = row.Float("Missile_Speed");
        MissileGravity = row.Float("Missile_Gravity");
        ProbabilityOfMiss = row.Float("Probability_Of_Miss");
        MissRadius = row.Float("Miss_Radius");
        FireDamagePerSecond = row.Float("Fire_Damage_Per_Second");
        FireLifetime = row.Float("Fire_Lifetime");
        DamageSoakSeconds = row.Float("Damage_Soak_Seconds");
        SuppressionPercent = row.Float("Suppression_Per_Second");
        SuppressionLifetime = row.Float("Suppression_Lifetime");
        DamageFallOff = row.Float("Damage_Falloff");
        MaxShotChain = row.Int("Max_Shot_Chain");
        BattlePlatoonSize = row.Int("Platoon_Size");
        // Copies values that were set above, so it has to come after them. Faction is turned into
        // text, 2 into "2", because the dictionary holds only strings.
        Properties = new Dictionary<string, string>
        {
            ["Troop_Type"] = TroopType,
            ["Type"] = Type,
            ["Faction"] = Faction.ToString(CultureInfo.InvariantCulture),
        };
    }

    public string NameInternal { get; }
    public string Type { get; }
    public int Id { get; }
    public string LocalizationKey { get; }
    public string DescriptionLocalizationKey { get; }
    public int Faction { get; }
    public int Level { get; }
    public string AssetName { get; }
    public string MuzzlePrefab { get; }
    public string MissileAsset { get; }
    public string ThumbnailSprite { get; }
    public string BunkerIcon { get; }
    public bool IsTutorialOnly { get; }
    public int BarracksRequired { get; }
    public int ArmoryRequired { get; }
    public string BuildingRequiredType { get; }
    public int BuildingRequiredLevel { get; }

    /// <summary>The recipe whose input one unit costs.</summary>
    public string TrainingCost { get; }

    public float TrainingMinutes { get; }
    /// <summary>
    /// The cast cuts off any fraction of a millisecond: 1.5 minutes give 90000.
    /// </summary>
    public long TrainingMilliseconds => (long)(TrainingMinutes * 60 * 1000);
    public int DropCost { get; }
    public string TroopType { get; }
    public string AttackType { get; }
    public string ArmorType { get; }
    public string DamageType { get; }
    public string DamageModCategory { get; }
    public string TargetingType { get; }
    public float BaseAttackPerSeconds { get; }
    public float AttackRange { get; }
    public float DamageSpread { get; }
    public float SplashRadius { get; }
    public float InitialMissileSpeed { get; }
    public float MissileGravity { get; }
    public float ProbabilityOfMiss { get; }
    public float MissRadius { get; }
    public float FireDamagePerSecond { get; }
    public float FireLifetime { get; }
    public float DamageSoakSeconds { get; }
    public float SuppressionPercent { get; }
    public float SuppressionLifetime { get; }
    public float DamageFallOff { get; }
    public int MaxShotChain { get; }

    /// <summary>How many take the field together.</summary>
    public int BattlePlatoonSize { get; }

    /// <summary>By which research finds those that it makes stronger.</summary>
    public IReadOnlyDictionary<string, string> Properties { get; }

    /// <summary>
    /// Like the four checks after it, this compares the whole type with regard to case, so the
    /// answer is the same for each level of a unit.
    /// </summary>
    public bool IsScout() => Type == "Scout";

    public bool IsDeadeye() => Type == "Deadeye";

    public bool IsGambler() => Type == "Gambler";

    public bool IsScorcher() => Type == "Scorcher";

    public bool IsTankbuster() => Type == "Tankbuster";

    /// <summary>What some of them cost.</summary>
    /// <param name="buff">What the player's buffs make of an amount.</param>
    public List<InventoryItem> GetTrainingCost(Tables tables, Func<float, float> buff, float units)
    {
        // A recipe that the table lacks logs a warning and gives an empty list, which looks to the
        // caller like a unit that costs nothing.
        var costs = tables.Recipes.Get(TrainingCost)?.Input.AsInventoryItems() ?? [];
        // Rounds once, after multiplying by the units: if the buff makes 4.5 of an amount, three
        // units cost 13.5, rounded to 14, while rounding first would give 4 each and 12 in all.
        // Halves go to the even number. Amounts of zero or less stay as they are and never reach
        // the buff.
        foreach (var item in costs.Where(item => item.Count > 0))
            item.Count = (long)MathF.Round(buff(item.Count) * units);
        return costs;
    }
}

/// <summary>All levels of all units, without those that only the tutorial has.</summary>
public sealed class UnitTable() : Table<UnitDefinition>(UnitDefinition.DefinitionId, "GetUnitDefinition", row => new(row))
{
    readonly OrderedDictionary<string, UnitDefinition> tutorial = [];

    /// <summary>The highest level of each type.</summary>
    public TableIndex<string, UnitDefinition> Highest { get; } = new("GetMaxLevelUnitDefinition");

    public IReadOnlyDictionary<string, UnitDefinition> Tutorial => tutorial;

    /// <summary>
    /// The inherited Load calls this once for each row, in the order of the asset.
    /// </summary>
    protected override void Add(string key, UnitDefinition unit)
    {
        if (unit.IsTutorialOnly)
        {
            // Returning here keeps the unit out of the keys, the count and the lookups of the
            // table, and out of Highest, so a tutorial unit can't pass for the top level of its
            // type.
            tutorial.Add(key, unit);
            return;
        }
        // Comes before the index, as a key that is there already throws here and then leaves
        // Highest untouched.
        base.Add(key, unit);
        // The order of the rows doesn't matter: levels 1, 3 and 2 leave 3. Of two rows with the
        // same level the first stays.
        Highest.KeepHighest(unit.Type, unit, other => other.Level);
    }
}
