namespace Kelvarn;

using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>The scenes that can be opened by name from the command line.</summary>
static class Scenes
{
    const string Library = "library";

    public static Func<Component> Find(string name) => name switch
    {
        "gallery" => () => new GalleryScene(),
        "home" => () => new SampleHomeScene(),
        "map" => () => new SampleMapScene(),
        "world" => () => new WorldScene(),
        "battle" => () => new SampleBattleScene(),
        Library => () => new XKCore.LibraryScene(),
        _ => throw new ArgumentException($"There is no scene \"{name}\"."),
    };

    /// <summary>The others bring along what they show.</summary>
    public static bool NeedsService(string name) => name == Library;
}
