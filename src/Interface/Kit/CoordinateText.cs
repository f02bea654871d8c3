namespace Kelvarn.Alliance;

using System.Text.RegularExpressions;

/// <summary>Finds places of the map in what people write: "X:12 Y:34", "x 12,34". "x10 tanks" is none.</summary>
public static partial class CoordinateText
{
    public static bool Has(string text) => Pair().IsMatch(text);

    public static MatchCollection FindAll(string text) => Pair().Matches(text);

    [GeneratedRegex(
        @"(?<![\p{L}\p{N}])X:? ?(?<xCoord>[0-9]{1,4})(?:[, ](?:Y:? ?)?|Y:? ?)(?<yCoord>[0-9]{1,4})",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Pair();
}
