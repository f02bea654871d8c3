namespace Kelvarn.Content.Rules;

/// <summary>A hero in numbers of its first level and tier.</summary>
/// <param name="Class">Vanguard, Enforcer or Tactician.</param>
/// <param name="Sturdiness">How much more it withstands than others; it deals as much less.</param>
sealed record Hero(string Name, string Class, Body Body, Weapon Weapon, float Sturdiness, Ability Ability)
{
    const float Health = 2_400, Damage = 56;

    public string Faction { get; init; } = "";

    /// <summary>What it is good against besides: AntiTroop or AntiHero.</summary>
    public string Against { get; init; } = "";

    /// <summary>Whom it shoots at first.</summary>
    public string Aim { get; init; } = "front";

    /// <summary>Seconds until its ability is ready.</summary>
    public float Charge { get; init; } = 20;

    /// <summary>Players can have it.</summary>
    public bool IsCollectible { get; init; }

    /// <summary>It stands at the gate of every player's base, as strong as that.</summary>
    public bool IsGarrison { get; init; }

    public string Key => $"{(IsGarrison ? "Garrison" : "Hero")}-{Name}";

    /// <summary>The model that only this one drives, or is.</summary>
    public string Ride => $"ride_{Name.ToLowerInvariant()}";

    public string AbilityKey => Name.ToLowerInvariant();

    public string Blueprint => $"BPTank_{Name}";

    public Rows Row()
    {
        var row = new Rows()
            .With("Localization_Key", $"HERO_{Name.ToUpperInvariant()}")
            .With("Faction", Faction)
            .With("Class_Internal", Class)
            .With("Collection_Type", Faction)
            .With("Special_Ability", AbilityKey)
            .With("Blueprint_ID", IsCollectible ? Blueprint : "")
            .With("XP_Type", "Hero")
            .With("Tier_Type", "Generic")
            .With("Tier_Start", 1)
            .With("Thumbnail", Key)
            .With("Vehicle", Ride)
            .With("Enabled", IsCollectible || IsGarrison ? true : null)
            .With("Default", Name is "Anvil" or "Sparrow" ? true : null)
            .With("Stopping_Distance", Weapon.Range)
            .With("Repair_Time", 600)
            .With("Charge_Required", 100)
            .With("Initial_Charge", 20)
            .With("Charge_Per_Sec", MathF.Round(100 / Charge, 2))
            .With("Defense_Only", IsCollectible ? null : true)
            .With("Targeting_Type", Aim)
            .With("Targeting_Type_Localization_Key", $"TARGETING_{Aim.ToUpperInvariant()}")
            .With("Damage_Type_Localization_Key", Weapon.Splash > 0 ? "DAMAGE_TYPE_AREA" : "DAMAGE_TYPE_SINGLE")
            .With("Rps_Type_Generic_1", Against);
        Fighter.Write(row, Body, Weapon, Health * Sturdiness, Damage / Sturdiness);
        return row;
    }
}
