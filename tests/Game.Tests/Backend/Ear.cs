/*
 * Makes a listener for an interface at run time and writes each call into a list as one line, the
 * method's name followed by its arguments, as in "OnMailRemoved 1". Tests compare these lines with
 * what they expect.
 */
namespace Kelvarn.Tests;

using System.Reflection;
using Kelvarn.Wire;
using Quorvel;
using Quorvel.App;

/// <summary>A listener of any kind that notes what it is told.</summary>
public class Ear : DispatchProxy
{
    List<string> heard = [];

    public static T Make<T>(List<string> heard) where T : class
    {
        // The proxy is created without arguments, so the list is handed over afterwards. The
        // object is both a T and an Ear, which the compiler can't know, hence the cast through
        // object.
        var listener = Create<T, Ear>();
        ((Ear)(object)listener).heard = heard;
        return listener;
    }

    protected override object? Invoke(MethodInfo? method, object?[]? args)
    {
        heard.Add(string.Join(' ', args!.Select(Show).Prepend(method!.Name)));
        return null;
    }

    /// <summary>
    /// The first arm that fits wins. A record without an arm of its own above IRecord shows just
    /// its type name.
    /// </summary>
    static string? Show(object? arg) => arg switch
    {
        null => "-",
        byte[] bytes => Convert.ToHexString(bytes),
        ChatMsg line => $"{line.Player.Name}: {line.Text} at {line.Time}",
        ChatPlayer player => player.Name,
        MsgPackMap map => map.PrettyPrint().Trim(),
        Point4i region => $"({region.X} {region.Y} {region.W} {region.H})",
        Point2i tile => $"({tile.X} {tile.Y})",
        Area area => area.Name,
        IRecord => arg.GetType().Name,
        _ => arg.ToString(),
    };
}
