namespace XKCore;

/// <summary>The studio library's texts: the same as the game's, but for its amounts.</summary>
public abstract class StringUtility : Miravoll.Utility.StringUtility
{
    const float Trillion = 1_000_000_000_000;
    const float Limit = 1_000_000_000_000_000;

    /// <summary>Two decimals at most, cut off: 99,999, then 123.45K, 2.5M, 1B, 1T.</summary>
    public static new string FancyFormat(long i) => i switch
    {
        < 1 => "0",
        < 100_000 => Grouped(i),
        < 1_000_000 => CutOff(i / Thousand, 100) + "K",
        _ when (float)i < Billion => CutOff(i / Million, 100) + "M",
        < (long)Trillion => CutOff(i / Billion, 100) + "B",
        _ when (float)i < Limit => i / (long)Trillion + "T",
        _ => "999T+",
    };

    public static string FancyFormat(float value) => FancyFormat((long)value);

    public static string SimpleFormat(string format, params ReadOnlySpan<object?> values) => string.Format(format, values);
}
