namespace Kelvarn.Content.Models;

/// <summary>Everything that can be made, by name. What grows has a look for each of its levels, "refinery_7".</summary>
static class Recipes
{
    public static IReadOnlyDictionary<string, Func<Sketch>> All { get; } = new Dictionary<string, Func<Sketch>>
    {
        ["tank"] = Tank.Build,
    }.Concat(Levels("command_centre", 30, CommandCentre.Build))
     .Concat(Levels("refinery", 30, Refinery.Build))
     .ToDictionary();

    static IEnumerable<KeyValuePair<string, Func<Sketch>>> Levels(string name, int highest, Func<int, Sketch> recipe) =>
        Enumerable.Range(1, highest).Select(level => KeyValuePair.Create<string, Func<Sketch>>($"{name}_{level}", () => recipe(level)));
}
