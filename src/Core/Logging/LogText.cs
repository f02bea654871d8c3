namespace Kelvarn;

using System.Globalization;

static class LogText
{
    /// <summary>Fills in the arguments. A message that has no proper place for them keeps its text and gets them behind it.</summary>
    public static string Fill(string message, ReadOnlySpan<object?> args)
    {
        if (args.IsEmpty)
            return message;
        try
        {
            return string.Format(CultureInfo.InvariantCulture, message, args);
        }
        catch (FormatException)
        {
            return $"{message} ({string.Join(", ", args)})";
        }
    }
}
