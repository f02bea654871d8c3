/*
 * Builds each named model on first request, finishes it, and flattens its tree of parts into one
 * solid that later requests share.
 */
namespace Kelvarn.Content.Models;

using System.Collections.Concurrent;
using System.Numerics;

/// <summary>Finished models in one piece, to be joined with others in a landscape.</summary>
static class Finished
{
    /// <summary>
    /// Threads racing for one name may each make a Lazy, but only the stored one builds.
    /// </summary>
    static readonly ConcurrentDictionary<string, Lazy<Solid>> models = new();

    public static Solid Model(string name) => models.GetOrAdd(name, _ => new Lazy<Solid>(() =>
    {
        var sketch = Recipes.All[name]();
        Daylight.Finish(sketch);
        return Flatten(sketch.Body, Matrix4x4.Identity);
    })).Value;

    static Solid Flatten(Part part, Matrix4x4 parent)
    {
        var place = part.Rest * parent;
        return part.Children.Aggregate(part.Solid.Through(place), (all, child) => all + Flatten(child, place));
    }
}
