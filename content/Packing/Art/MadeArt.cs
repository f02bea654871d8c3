namespace Kelvarn.Content.Art;

using Kelvarn.Content.Models;
using Kelvarn.Content.Portraits;
using Kelvarn.Content.Sounds;
using Kelvarn.Engine;

/// <summary>The art that code makes. Models, sounds and faces have recipes of their own, so a change to one leaves the others.</summary>
static class MadeArt
{
    // What takes longest begins first.
    public static IEnumerable<Asset> All =>
    [
        .. By(typeof(HomeWorld), HomeWorld.Assets),
        .. By(typeof(SoundSet), SoundSet.Assets.Reverse()),
        .. By(typeof(ModelMaker), new ModelMaker().Assets),
        .. HeroPortraits.Assets.Select(face => face with { Recipe = $"{Build(typeof(HeroPortraits))} {face.Recipe}" }),
    ];

    static IEnumerable<Asset> By(Type maker, IEnumerable<(string Name, Func<byte[]> Make)> things)
    {
        // Colours and the way in which files are written are the engine's.
        var recipe = $"{Build(maker)} {Build(typeof(Model))}";
        return things.Select(thing => new Asset(thing.Name, thing.Make, recipe));
    }

    /// <summary>Tells one build of the code from another.</summary>
    static string Build(Type part) => part.Module.ModuleVersionId.ToString();
}
