namespace Kelvarn.Definitions;

using System.Globalization;

/// <summary>A kind of troop at a level and tier, as stocks and queues call it: all three joined by "_".</summary>
public readonly record struct TroopKey(string Name, int Level, int Tier)
{
    const long Step = 1000;

    /// <summary>What a key tells. One that isn't a troop's has no name.</summary>
    public static TroopKey Parse(string key)
    {
        return key.Split('_') is [var name, var level, var tier] ? new(name, Number(level), Number(tier)) : new("", 1, 1);

        static int Number(string text) =>
            int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    /// <summary>For messages that know only numbers. <see cref="FromNumber"/> reads it again.</summary>
    public long ToNumber(Tables tables)
    {
        var name = Name;
        return (((tables.Troops.Keys.TakeWhile(key => key != name).Count() * Step) + Level) * Step) + Tier;
    }

    /// <summary>One that no troop has gives a key without a name.</summary>
    public static TroopKey FromNumber(Tables tables, long number) =>
        new(tables.Troops.Keys.ElementAtOrDefault((int)(number / Step / Step)) ?? "", (int)(number / Step % Step), (int)(number % Step));

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name}_{Level}_{Tier}");
}
