namespace Kelvarn.AI.Platoons;

public enum PlatoonMetaDataType
{
    Hero,
    Troop,
}

/// <summary>How a platoon looks and sounds, and what it counts as for those who aim at it.</summary>
public abstract record PlatoonMetaData(PlatoonMetaDataType Type)
{
    /// <summary>Its classes: matched both when it hits and when it is hit.</summary>
    public IReadOnlyList<string> TargetTags { get; init; } = [];

    /// <summary>One of <see cref="TargetableCategory"/>.</summary>
    public string TargetCategory { get; init; } = "";

    public string MovementType { get; init; } = "";

    /// <summary>It is seen above the ground, however it moves.</summary>
    public bool Flies { get; init; }

    /// <summary>It goes on its own feet.</summary>
    public virtual bool Walks => MovementType == "Biped";

    /// <summary>How its shots follow each other.</summary>
    public string ShotType { get; init; } = "";

    public string Faction { get; init; } = "";

    public string AssetName { get; init; } = "";

    public string MuzzleAsset { get; init; } = "";

    public string FireAudioAsset { get; init; } = "";

    public string FireLoopAudioAsset { get; init; } = "";

    public string DeathAudioAsset { get; init; } = "";

    public bool StationaryTroop { get; init; }

    /// <summary>The size of one unit.</summary>
    public float Width { get; init; }

    public float Length { get; init; }

    public float Height { get; init; }

    /// <summary>It sprays without a pause, so its fire is one long sound.</summary>
    public bool IsContinousShot() => ShotType is "Flame" or "Burst";
}

public sealed record BattleTroopMetaData() : PlatoonMetaData(PlatoonMetaDataType.Troop);

public sealed record BattleHeroMetaData : PlatoonMetaData
{
    public BattleHeroMetaData() : base(PlatoonMetaDataType.Hero) => ShotType = "SingleShot";

    /// <summary>The key of the hero's ability.</summary>
    public string SpecialAbility { get; init; } = "";

    public bool BipedHero { get; init; }

    public override bool Walks => BipedHero;
}
