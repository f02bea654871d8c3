/*
 * Turns rows of the troops table into troops and keeps them findable by key and by faction. The
 * base constructor reads what troops share with heroes, then the one here adds training, tiers,
 * costs and level steps; nothing in a troop is set again afterwards. GetClassObjective strips the
 * underscores from a configured name and appends the suffix, so a_b becomes ab_claimed. TroopTable
 * builds each troop from its row and files it in two indexes as it is added.
 */
namespace Kelvarn.Definitions;

/// <summary>A troop that can be trained. The steps are what each level adds, 0.1 for a tenth of the first.</summary>
public sealed class TroopDefinition : FighterDefinition
{
    public const string FrontTroop = "front";
    public const string SupportTroop = "support";

    /// <summary>
    /// The base constructor runs first and puts Troop at the head of RPSTags, before the faction,
    /// the class and the generic tags. It also sets Faction and VehicleType, which the body relies
    /// on.
    /// </summary>
    public TroopDefinition(Row row) : base(row, "Troop")
    {
        TroopName = row.Key;
        TroopType = row.Link("Troop_Type", "troops");
        TroopTier = row.Family("TroopTier", "troops_tiers");
        // The last kind depends on VehicleType, which the base constructor has already read, so
        // the models considered are those that go with this troop's vehicle type.
        TroopAsset = row.Art(
            "Troop_Asset", AssetKinds.TroopThumbnails, AssetKinds.TroopVehicles, AssetKinds.SingleTroops, AssetKinds.Units,
            AssetKinds.ModelsOf(VehicleType));
        LocalizedName = row.Text("Localized_Name");
        DescriptionLocalizationKey = row.Text("Description_Localization_Key");
        Trainable = row.Flag("Trainable");
        IsStarter = row.Flag("Starter");
        InitialTier = row.Int("Tier_Start");
        TrainingLevelScalingFactor = row.Float("Training_Level_Scaling_Factor");
        TrainingTimeLevelStart = row.Float("Train_Time_Level_Start");
        TrainingTimeLevelStep = row.Float("Train_Time_Level_Step");
        OpsLevelScalingFactor = row.Float("Ops_Level_Scaling_Factor");
        CostRecipe = row.Link("Cost_Recipe", "recipes");
        SpecialOpsCostRecipe = row.Link("Special_Ops_Cost_Recipe", "recipes");
        MaxLevel = row.Int("Max_Level");
        DamageLevelStep = row.Float("Damage_Level_Step");
        AttackSpeedLevelStep = row.Float("Attack_Speed_Level_Step");
        HitPointsLevelStep = row.Float("Hit_Points_Level_Step");
        TurnSpeedLevelStep = row.Float("Turn_Speed_Level_Step");
        SpeedLevelStep = row.Float("Speed_Level_Step");
        CriticalDamageLevelStep = row.Float("Critical_Damage_Level_Step");
        CriticalChanceLevelStep = row.Float("Critical_Chance_Level_Step");
        ShotType = row.Text("Shot_Type");
        ClassLocalizationKey = row.Text("Class_Localization_Key");
        IsHeroAbility = row.Flag("Is_Hero_Ability");
        BattleSlotType = row.Text("Battle_Slot_Type");
        ActivityPointsBase = row.Int("Activity_Points_Base");
        FireLoopAudioAsset = row.Art("Fire_Loop_Audio_Asset", AssetKinds.Sounds);
        // Built last, since it copies the values that three properties have at this moment; above
        // the line that sets BattleSlotType it would hold null for that entry. Troop_Name comes
        // from the row's key, not from a column.
        Properties = new Dictionary<string, string>
        {
            ["Faction"] = Faction,
            ["Troop_Name"] = TroopName,
            ["Battle_Slot_Type"] = BattleSlotType,
        };
    }

    public string TroopName { get; }
    /// <summary>
    /// The key of a row in this same table, so one troop can point to another.
    /// </summary>
    public string TroopType { get; }

    /// <summary>The family of its tiers.</summary>
    public string TroopTier { get; }

    public string TroopAsset { get; }
    public string LocalizedName { get; }
    public string DescriptionLocalizationKey { get; }
    public bool Trainable { get; }

    /// <summary>Every player begins with some.</summary>
    public bool IsStarter { get; }

    public int InitialTier { get; }
    public float TrainingLevelScalingFactor { get; }
    public float TrainingTimeLevelStart { get; }
    public float TrainingTimeLevelStep { get; }
    public float OpsLevelScalingFactor { get; }
    public string CostRecipe { get; }
    public string SpecialOpsCostRecipe { get; }
    public int MaxLevel { get; }
    public float DamageLevelStep { get; }
    public float AttackSpeedLevelStep { get; }
    public float HitPointsLevelStep { get; }
    public float TurnSpeedLevelStep { get; }
    public float SpeedLevelStep { get; }
    public float CriticalDamageLevelStep { get; }
    public float CriticalChanceLevelStep { get; }
    public string ShotType { get; }
    public string ClassLocalizationKey { get; }

    /// <summary>It is called by a hero's ability.</summary>
    public bool IsHeroAbility { get; }

    /// <summary>One of <see cref="PlatoonSlotType"/>.</summary>
    public string BattleSlotType { get; }

    public int ActivityPointsBase { get; }
    public string FireLoopAudioAsset { get; }
    public override IReadOnlyDictionary<string, string> Properties { get; }

    /// <summary>The objective that makes the classes of troops count.</summary>
    public static string GetClassObjective(GameConfigDefinition config) =>
        config.Get<string>(GameConfigKey.class_rps_prerequisites).Replace("_", "") + RPSClassPrerequisiteSuffix;
}

/// <summary>What fits a place in an army's line-up.</summary>
public static class PlatoonSlotType
{
    /// <summary>
    /// The front and support values are the same as those of FrontTroop and SupportTroop in
    /// TroopDefinition, so a change to one has to be made in both.
    /// </summary>
    public const string Hero = "hero";
    public const string FrontUnit = "front";
    public const string SupportUnit = "support";
}

/// <summary>Troops by their keys, and by faction in the order of the table.</summary>
public sealed class TroopTable() : Table<TroopDefinition>("troops", "GetTroopDefinition", row => new(row))
{
    public TableGroups<string, TroopDefinition> ByFaction { get; } = new("GetTroopDefinitionsByFaction");

    /// <summary>
    /// Each troop goes into both indexes here, so one that is added by key can also be found by
    /// faction. The key entry comes first: if the base throws, no group gets the troop.
    /// </summary>
    protected override void Add(string key, TroopDefinition troop)
    {
        base.Add(key, troop);
        ByFaction.Add(troop.Faction, troop);
    }
}
