namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Definitions;

/// <summary>An air strike at one of its levels: the plane, what it drops, and what that does.</summary>
public sealed class SpecialAttackDefinition(Row row)
{
    public int Id { get; } = row.Int("ID");
    public string NameInternal { get; } = row.Key;

    /// <summary>The same at all levels.</summary>
    public string Name { get; } = row.Text("Type");

    public string DisplayName { get; } = row.Text("Display_Name");
    public int Level { get; } = row.Int("Level");
    public int TrnMinutes { get; } = row.Int("Training_Minutes");

    /// <summary>A recipe.</summary>
    public string TrainingCost { get; } = row.Link("Training_Cost", "recipes");

    public int WeaponFacilityRequired { get; } = row.Int("Weapon_Facility_Required");
    public int DropCost { get; } = row.Int("Drop_Cost");
    public string ThumbnailSprite { get; } = row.Art("Asset_Name", AssetKinds.BattleButtons);
    public bool IsTutorialOnly { get; } = row.Flag("Tutorial_Only");
    public float Damage { get; } = row.Int("Damage");
    public string DamageType { get; } = row.Text("Damage_Type");
    public string EffectType { get; } = row.Text("Effect_Type");
    public float MissileSpeed { get; } = row.Float("Missile_Speed");
    public float Gravity { get; } = row.Float("Missile_Gravity");
    public float SplashRadius { get; } = row.Float("Splash_Radius");
    public float FireDamagePerSecond { get; } = row.Float("Fire_Damage_Per_Second");
    public float FireLifetime { get; } = row.Float("Fire_Lifetime");
    public float SuppressionPercent { get; } = row.Float("Suppression_Per_Second");
    public float SuppressionLifetime { get; } = row.Float("Suppression_Lifetime");

    /// <summary>Its smoke hides whom it hits.</summary>
    public bool HideTarget => HideTargetLifeTime > 0;

    public float HideTargetLifeTime { get; } = row.Float("Hide_Target_Life_Time");
    public int NumberOfBombs { get; } = row.Int("Number_Of_Bombs");
    public float TimeBetweenBombs { get; } = row.Float("Time_Between_Bombs");

    /// <summary>Cells a second.</summary>
    public float PlaneSpeed { get; } = row.Float("Plane_Speed");

    public string PlanePrefab { get; } = row.Art("Asset_Name_Plane", AssetKinds.Aircraft);

    /// <summary>Where it comes into the field.</summary>
    public Vector3 PlaneStart { get; } = new(row.Float("Plane_Start_X"), row.Float("Plane_Start_Y"), row.Float("Plane_Start_Z"));

    /// <summary>The look of its bombs, and of how they burst.</summary>
    public string MissilePrefab { get; } = row.Art("Missile_Prefab", AssetKinds.Projectiles.For("Flying"));

    public string ExplosionPrefab { get; } = row.Art("Asset_Name_Explosion", AssetKinds.Explosions.For("Tank"));
}

/// <summary>All levels of all air strikes, without those that only the tutorial has.</summary>
public sealed class SpecialAttackTable()
    : Table<SpecialAttackDefinition>("specialAttacks", "GetSpecialAttackDefinition", row => new(row))
{
    readonly OrderedDictionary<string, SpecialAttackDefinition> tutorial = [];

    /// <summary>The highest level of each kind.</summary>
    public TableIndex<string, SpecialAttackDefinition> Highest { get; } = new("GetMaxLevelSpecialAttackDefinition");

    public IReadOnlyDictionary<string, SpecialAttackDefinition> Tutorial => tutorial;

    protected override void Add(string key, SpecialAttackDefinition attack)
    {
        if (attack.IsTutorialOnly)
        {
            tutorial.Add(key, attack);
            return;
        }
        base.Add(key, attack);
        Highest.KeepHighest(attack.Name, attack, static other => other.Level);
    }
}
