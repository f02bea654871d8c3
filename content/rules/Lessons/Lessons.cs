namespace Kelvarn.Content.Rules;

using Kelvarn.Definitions;

/// <summary>All lessons, and what they show.</summary>
static class Lessons
{
    public static IEnumerable<(string Asset, Func<object> Make)> All =>
    [
        .. TutorialIds.Assets.Select(asset => (asset, (Func<object>)(() => asset == MainLesson.Name ? MainLesson.Make() : Array.Empty<Rows>()))),
        (MainLesson.State, MainLesson.MakeState),
        ("tutorial_popups", () => new Rows()),
        ("tutorial_hints", () => new Rows()),
        ("tutorial_map", Land),
    ];

    /// <summary>An empty piece of land with the player's base, for lessons that need one of their own.</summary>
    static object Land() => new Rows()
        .With("map_name", "tutorial")
        .With("map_type", "map_0")
        .With("player_position_x", 10)
        .With("player_position_y", 10)
        .With("spawns", new[]
        {
            new Rows().With("id", "oil_1").With("type", "resource").With("x", 13).With("y", 10),
        })
        .With("player_bases", Array.Empty<Rows>());
}
