namespace Kelvarn;

using System.Globalization;

static class LogText
{
    /// <summary>
    /// Fills in the arguments. A message without proper places for them keeps its text and gets them behind it.
    /// </summary>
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
