namespace Kelvarn.Definitions;

/// <summary>A hero with a vehicle, a name and an ability of its own.</summary>
public sealed class HeroDefinition : FighterDefinition
{
    // The most that one hit can charge. No table has them, so only bonuses make hits charge.
    public const float ChargePerDamageMax = 0;
    public const float ChargePerDamageTakenMax = 0;

    public HeroDefinition(Row row) : base(row, "Hero")
    {
        Key = row.Key;
        // A hero goes down as his weapon has it; of troops nobody sees that.
        row.Art("Muzzle_Prefab", AssetKinds.Explosions.For("Tank"));
        LocalizationKey = row.Text("Localization_Key");
        CollectionType = row.Family("Collection_Type", "heroes_collections");
        SpecialAbility = row.Link("Special_Ability", "specialAbilities");
        BlueprintId = row.Link("Blueprint_ID", "inventoryItems");
        XPType = row.Family("XP_Type", "experience_levels");
        XPStart = row.Int("XP_Start");
        TierType = row.Family("Tier_Type", "heroes_tiers");
        TierStart = row.Int("Tier_Start");
        Thumbnail = row.Art("Thumbnail", AssetKinds.HeroProfiles, AssetKinds.BeatenHeroes, AssetKinds.HeroThumbnails);
        Vehicle = row.Art("Vehicle", AssetKinds.HeroVehicles, AssetKinds.Tanks);
        Enabled = row.Flag("Enabled");
        Default = row.Flag("Default");
        RepairCost = row.Text("Repair_Cost");
        RepairTime = row.Float("Repair_Time");
        StoppingDistance = row.Float("Stopping_Distance");
        ChargeRequired = row.Float("Charge_Required");
        InitialCharge = row.Float("Initial_Charge");
        ChargePerSec = row.Float("Charge_Per_Sec");
        ChargePerDamage = row.Float("Charge_Per_Damage");
        ChargePerDamageTaken = row.Float("Charge_Per_Damage_Taken");
        TargetingTypeLocalizationKey = row.Text("Targeting_Type_Localization_Key");
        DamageTypeLocalizationKey = row.Text("Damage_Type_Localization_Key");
        TutorialSortOrder = row.Int("Tutorial_Sort_Order");
        Properties = new Dictionary<string, string> { ["Hero_Key"] = Key, ["Faction"] = Faction };
    }

    public string Key { get; }
    public string LocalizationKey { get; }

    /// <summary>The family of its sets of parts.</summary>
    public string CollectionType { get; }

    public string SpecialAbility { get; }

    /// <summary>The item that unlocks and promotes it.</summary>
    public string BlueprintId { get; }

    public string XPType { get; }
    public int XPStart { get; }

    /// <summary>The family of its tiers.</summary>
    public string TierType { get; }

    public int TierStart { get; }
    public string Thumbnail { get; }

    /// <summary>What it drives in battle.</summary>
    public string Vehicle { get; }

    /// <summary>Players can have it.</summary>
    public bool Enabled { get; }

    /// <summary>Every player begins with it, or with the dog tags to call it.</summary>
    public bool Default { get; }

    public string RepairCost { get; }
    public float RepairTime { get; }
    public float StoppingDistance { get; }

    /// <summary>The charge at which its ability is ready.</summary>
    public float ChargeRequired { get; }

    public float InitialCharge { get; }
    public float ChargePerSec { get; }
    public float ChargePerDamage { get; }
    public float ChargePerDamageTaken { get; }
    public string TargetingTypeLocalizationKey { get; }
    public string DamageTypeLocalizationKey { get; }
    public int TutorialSortOrder { get; }

    /// <summary>Its place in the table, which decides where nothing else does.</summary>
    public int SortOrder { get; internal set; }

    public override IReadOnlyDictionary<string, string> Properties { get; }
}

/// <summary>All heroes, and those that players can have.</summary>
public sealed class HeroTable() : Table<HeroDefinition>("heroes", "GetHeroDefinition", row => new(row))
{
    readonly OrderedDictionary<string, HeroDefinition> collectible = [];

    public IReadOnlyDictionary<string, HeroDefinition> Collectible => collectible;

    /// <summary>Those that players can have; the last one, should several share a blueprint.</summary>
    public TableIndex<string, HeroDefinition> ByBlueprint { get; } =
        new("GetHeroDefinitionByBlueprint", "hero definition by blueprint");

    protected override void Add(string key, HeroDefinition hero)
    {
        hero.SortOrder = Count;
        base.Add(key, hero);
        if (!hero.Enabled)
            return;
        collectible.Add(key, hero);
        ByBlueprint.Set(hero.BlueprintId, hero);
    }
}
