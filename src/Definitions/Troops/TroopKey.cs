namespace Kelvarn.Definitions;

using System.Globalization;

/// <summary>A kind of troop at a level and tier, as stocks and queues call it: all three joined by "_".</summary>
public readonly record struct TroopKey(string Name, int Level, int Tier)
{
    /// <summary>What a key tells. One that isn't a troop's has no name.</summary>
    public static TroopKey Parse(string key)
    {
        return key.Split('_') is [var name, var level, var tier] ? new(name, Number(level), Number(tier)) : new("", 1, 1);

        static int Number(string text) =>
            int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name}_{Level}_{Tier}");
}
