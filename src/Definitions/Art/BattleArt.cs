namespace Kelvarn.Definitions;

/// <summary>What every battle may show and play, and no table names.</summary>
public static class BattleArt
{
    /// <summary>Flies air strikes.</summary>
    public const string Bomber = "SuperFortress";

    /// <summary>Flies over the field before the fight.</summary>
    public const string Scout = "Scouting";

    /// <summary>The rings of an air strike.</summary>
    public const string StrikeRings = "AirStrike_L1";

    public const string Mine = "TrapMine";

    public const string BurstingMine = "TrapMineExplosion";

    public static IReadOnlyList<string> Sounds { get; } =
    [
        "Battle_Gate_Destruction", "Battle_Airplane_Flyby_End", "Battle_Airplane_Flyby_Start", "Battle_Status_Screen",
        "Battle_TanksArtillery_Rolling", "Battle_Hero_Take_Damage", "Battle_Defeat", "Battle_Victory",
        "Battle_Engine_Tracks", "Battle_Engine_Wheels", "Battle_Engine_Rotor",
    ];

    /// <summary>Each with its kind. A battle needs all looks of them.</summary>
    public static IReadOnlyList<(AssetKind Kind, string Key)> All { get; } =
    [
        (AssetKinds.Aircraft, Bomber),
        (AssetKinds.Aircraft, Scout),
        (AssetKinds.SpecialAttacks, StrikeRings),
        (AssetKinds.SpecialEntities, Mine),
        (AssetKinds.SpecialEntities, BurstingMine),
        .. Sounds.Select(sound => (AssetKinds.Sounds, sound)),
    ];
}
