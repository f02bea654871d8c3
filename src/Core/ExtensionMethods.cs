namespace Kelvarn.ExtensionMethods;

using System.Globalization;
using XKCore;

public static class ExtensionMethods
{
    /// <summary>Whether two sets of flags have one in common.</summary>
    public static bool IsSet(this Enum input, Enum matchTo) =>
        FlagsUtility.HasFlag(Convert.ToUInt32(input, CultureInfo.InvariantCulture), Convert.ToUInt32(matchTo, CultureInfo.InvariantCulture));
}
