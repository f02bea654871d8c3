namespace Kelvarn;

using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A scene that can be opened by its name from the command line.</summary>
public sealed record NamedScene(string Name, Func<Component> Make)
{
    /// <summary>Only who builds the game opens it.</summary>
    public bool IsForDevelopers { get; init; }

    /// <summary>It has the player log in.</summary>
    public bool NeedsService { get; init; }

    public Component Open()
    {
        var scene = Make();
        if (IsForDevelopers)
        {
            scene.Object.Add(new TestSceneHarness());
            scene.Object.Add(new DebugGrid());
        }
        return scene;
    }
}

static class Scenes
{
    static readonly NamedScene[] all =
    [
        new("gallery", () => new GalleryScene()),
        new("home", () => new SampleHomeScene()),
        new("map", () => new SampleMapScene()),
        new("world", () => new WorldScene()),
        new("battle", () => new SampleBattleScene()),
        new("library", () => new XKCore.LibraryScene()) { IsForDevelopers = true, NeedsService = true },
        new("battle-test", () => new BattleTestStand()) { IsForDevelopers = true },
        new("content", () => new CMSTest()) { IsForDevelopers = true, NeedsService = true },
        new("lesson-map", () => new SampleMapScene { IsForLessons = true }) { IsForDevelopers = true },
        new("bars", () => new HudDemoScene()) { IsForDevelopers = true },
        new("start-up", () => new PreloadTest()) { IsForDevelopers = true, NeedsService = true },
    ];

    public static string Names { get; } = Join(all.Where(scene => !scene.IsForDevelopers));

    public static string NamesForDevelopers { get; } = Join(all.Where(scene => scene.IsForDevelopers));

    public static NamedScene Find(string name) =>
        all.FirstOrDefault(scene => scene.Name == name) ?? throw new ArgumentException($"There is no scene \"{name}\".");

    static string Join(IEnumerable<NamedScene> scenes) => string.Join(", ", scenes.Select(scene => scene.Name));
}
