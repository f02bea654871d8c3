namespace Miravoll.Utility;

/// <summary>Amounts as players read them, in the way of their own culture.</summary>
public abstract partial class StringUtility
{
    protected const float Thousand = 1_000;
    protected const float Million = 1_000_000;
    protected const float Billion = 1_000_000_000;

    /// <summary>Whole units: 12,345, then 1,234K, 250M, 12B.</summary>
    public static string FancyFormat(long i) => i switch
    {
        < 1 => "0",
        < 1_000_000 => Grouped(i),
        _ when (float)i < 100 * Million => Grouped(i / 1_000) + "K",
        < 1_000_000_000 => Grouped(i / 1_000_000) + "M",
        _ => Grouped(i / 1_000_000_000) + "B",
    };

    /// <summary>As short as it gets, with at most one decimal: 999, 1.5K, 2.6M, 123.4M.</summary>
    public static string FancyFormatCompact(long i) => i switch
    {
        < 1 => "0",
        < 1_000 => i.ToString("F0"),
        < 1_000_000 => CutOff(i / Thousand, 10) + "K",
        _ when (float)i < 100 * Million => (i / Million).ToString("F1") + "M",
        _ when (float)i < Billion => CutOff(i / Million, 10) + "M",
        _ => CutOff(i / Billion, 10) + "B",
    };

    protected static string Grouped(long i) => i.ToString("###,###");

    /// <summary>Cut off after tenths or hundredths, never rounded up: nobody is shown more than there is.</summary>
    protected static string CutOff(float value, float parts) => (MathF.Truncate(value * parts) / parts).ToString("G7");
}
