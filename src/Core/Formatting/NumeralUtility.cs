namespace Miravoll.Utility;

// Not static, so that the studio library's class of the same name can inherit it.
public abstract class NumeralUtility
{
    static readonly (int Value, string Numeral)[] numerals =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"),
        (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <summary>Roman numerals from 1 to 3999; nothing for 0.</summary>
    public static string ToRoman(int number)
    {
        if (number is < 0 or > 3999)
            throw new ArgumentOutOfRangeException(nameof(number), "insert value betwheen 1 and 3999");
        var text = StringBuilderUtility.Acquire();
        foreach (var (value, numeral) in numerals)
        {
            for (; number >= value; number -= value)
                text.Append(numeral);
        }
        return StringBuilderUtility.GetStringAndRelease(text);
    }
}
