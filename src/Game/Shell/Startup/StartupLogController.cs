namespace Kelvarn.Shell;

using System.Globalization;
using System.Text;
using Kelvarn.Engine;

/// <summary>Keeps what happened on the way into the game.</summary>
public sealed class StartupLogController : Component
{
    const string LogPrefix = "[LOG] - ";
    const string ErrorPrefix = "[ERROR] - ";

    readonly StringBuilder sb = new();

    public void RegisterEvent(string format, params object[] arguments) =>
        sb.Append(RecordLastEntry(LogPrefix, format, arguments));

    public void RegisterError(string format, params object[] arguments) =>
        sb.Append(RecordLastEntry(ErrorPrefix, format, arguments));

    public static string RecordLastEntry(string prefix, string format, object[] arguments)
    {
        var entry = string.Format(CultureInfo.InvariantCulture, prefix + format, arguments);
        if (prefix == LogPrefix)
            Log.Info(entry);
        else
            Log.Error(entry);
        return entry;
    }
}
