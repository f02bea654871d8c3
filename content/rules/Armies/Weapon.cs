namespace Kelvarn.Content.Rules;

/// <summary>How a fighter shoots. How hard it hits is its own matter.</summary>
/// <param name="Range">In cells.</param>
/// <param name="Slowest">Shots a second, the fewest.</param>
/// <param name="Fastest">Shots a second, the most.</param>
/// <param name="Speed">Of what it fires, in cells a second.</param>
/// <param name="Missile">
/// How what it fires looks and flies, as battles name it; its flash and its bang have the same name. Flames begin with "Flame".
/// </param>
sealed record Weapon(float Range, float Slowest, float Fastest, float Speed, string Missile, string Sound, string Hit)
{
    /// <summary>What it is worth in battle, measured by a rifle that deals the same damage.</summary>
    public float Worth { get; init; } = 1;

    /// <summary>SingleShot, Burst or Flame.</summary>
    public string Shot { get; init; } = "SingleShot";

    /// <summary>What is heard all the time while it sprays.</summary>
    public string Spraying { get; init; } = "";

    /// <summary>All enemies so near to the hit are hurt too.</summary>
    public float Splash { get; init; }

    public float Miss { get; init; } = 0.05f;

    public float Spread { get; init; } = 0.15f;

    /// <summary>Degrees to either side. Whoever can't turn on the spot needs the full circle.</summary>
    public float Yaw { get; init; } = 360;

    public float TurnSpeed { get; init; } = 240;

    public float Burning { get; init; }

    public float BurnsFor { get; init; }

    public float MeanRate => (Slowest + Fastest) / 2;

    public static Weapon Rifle { get; } = new(8, 0.8f, 1.2f, 30, "Assault", "rifle", "metal_hit") { Worth = 0.93f };

    public static Weapon MachineGun { get; } = new(8, 2.4f, 3, 30, "GatlingCycle", "machine_gun", "metal_hit")
    {
        Shot = "Burst",
        Spraying = "spraying",
        Spread = 0.3f,
        Miss = 0.1f,
        Worth = 0.88f,
    };

    public static Weapon LongRifle { get; } = new(13, 0.35f, 0.45f, 45, "Cruiser", "rifle", "metal_hit")
    {
        Miss = 0.02f,
        Worth = 1.2f,
    };

    public static Weapon Flamer { get; } = new(5, 2, 2, 14, "FlameWagon", "flame", "flame")
    {
        Shot = "Flame",
        Spraying = "burning",
        Splash = 1,
        Burning = 0.2f,
        BurnsFor = 3,
        Worth = 1.5f,
    };

    public static Weapon Cannon { get; } = new(9, 0.5f, 0.6f, 28, "Destroyer", "cannon", "explosion_small")
    {
        TurnSpeed = 120,
        Worth = 0.98f,
    };

    public static Weapon Howitzer { get; } = new(15, 0.22f, 0.26f, 18, "MortarJeep", "cannon", "explosion")
    {
        TurnSpeed = 70,
        Splash = 2.5f,
        Miss = 0.1f,
        Worth = 1.36f,
    };

    public static Weapon Rockets { get; } = new(11, 0.45f, 0.55f, 20, "RocketJeep", "rocket", "explosion")
    {
        TurnSpeed = 120,
        Splash = 1.2f,
        Miss = 0.08f,
        Worth = 1.18f,
    };

    /// <param name="damage">What it deals in a second.</param>
    public void Write(Rows row, float damage) => row
        .With("Damage", MathF.Round(damage / MeanRate, 1))
        .With("Damage_Spread", Spread)
        .With("Critical_Chance", 0.05f)
        .With("Critical_Damage", 0.5f)
        .With("Attack_Range", Range)
        .With("Base_Attacks_Per_Second", MathF.Round(MeanRate, 2))
        .With("Fire_Rate_Min", Slowest)
        .With("Fire_Rate_Max", Fastest)
        .With("Missile_Speed", Speed)
        .With("Splash_Radius", Splash)
        .With("Probability_Of_Miss", Miss)
        .With("Fire_Damage_Per_Second", damage * Burning)
        .With("Fire_Lifetime", BurnsFor)
        .With("Yaw_Limit", Yaw)
        .With("Pitch_Limit", 60)
        .With("Turret_Turn_Speed", TurnSpeed)
        .With("Return_To_Forward", true)
        .With("Muzzle_Prefab", Missile)
        .With("Missile_Prefab", Missile)
        .With("Fire_Audio_Asset", Sound)
        .With("Hit_Audio_Asset", Hit);
}
