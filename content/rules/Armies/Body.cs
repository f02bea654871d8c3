namespace Kelvarn.Content.Rules;

/// <summary>How a fighter moves, and how much room it takes. Speeds are in cells and degrees a second.</summary>
/// <param name="Kind">Flying, Vehicle, Biped or Tank.</param>
sealed record Body(
    string Kind, float Speed, float TurnSpeed, float Acceleration, float Width, float Length, float Height)
{
    /// <summary>What it is worth in battle, measured by infantry of the same health and damage.</summary>
    public float Worth { get; init; } = 1;

    public string DeathSound { get; init; } = "explosion";

    public static Body Foot { get; } = new("Biped", 2.4f, 360, 8, 1, 1, 1.8f) { DeathSound = "explosion_small" };

    public static Body Wheels { get; } = new("Vehicle", 3.6f, 150, 4, 1.8f, 3, 1.8f);

    public static Body Tracks { get; } = new("Tank", 2.6f, 110, 3, 2.4f, 3.6f, 2);

    public static Body HeavyTracks { get; } = new("Tank", 2, 80, 2, 2.8f, 4.2f, 2.4f);

    public static Body Rotors { get; } = new("Flying", 4, 140, 4, 2.4f, 4, 1.6f) { Worth = 1.05f };

    /// <summary>Dug in: it never leaves its place.</summary>
    public static Body Post { get; } = new("Tank", 0, 90, 1, 2, 2, 2.4f);

    public void Write(Rows row) => row
        .With("Vehicle_Type", Kind)
        .With("Speed", Speed)
        .With("Turn_Speed", TurnSpeed)
        .With("Acceleration", Acceleration)
        .With("Battle_Square_Size", (int)MathF.Ceiling(Width))
        .With("Battle_Width", Width)
        .With("Battle_Length", Length)
        .With("Battle_Height", Height)
        .With("Death_Audio_Asset", DeathSound);
}
