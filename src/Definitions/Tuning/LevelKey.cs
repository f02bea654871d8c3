namespace Kelvarn.Definitions;

using System.Globalization;

/// <summary>Keys that carry a name and a level, like Barracks_3.</summary>
public static class LevelKey
{
    /// <summary>What stands before the first underscore, and the number after it. A key without one has neither.</summary>
    public static (string Name, int Level) Split(string key) =>
        key.Split('_') is [var name, var level, ..] ? (name, Number(level)) : ("", 0);

    /// <summary>The number, 0 for anything else.</summary>
    public static int Number(string digits) =>
        int.TryParse(digits, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
