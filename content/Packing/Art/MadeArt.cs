namespace Kelvarn.Content.Art;

using Kelvarn.Content.Models;
using Kelvarn.Content.Portraits;
using Kelvarn.Content.Rules;
using Kelvarn.Content.Sounds;
using Kelvarn.Definitions;
using Kelvarn.Engine;

/// <summary>The art that code makes. Models, sounds and faces have recipes of their own, so a change to one leaves the others.</summary>
static class MadeArt
{
    // What takes longest begins first.
    public static IEnumerable<Asset> All => Make(new ModelMaker());

    static IEnumerable<Asset> Make(ModelMaker maker) =>
    [
        .. By(typeof(HomeWorld), HomeWorld.Assets.Concat(Forecourt.Assets).Concat(Battleground.Assets)),
        .. By(typeof(SoundSet), SoundSet.Assets.Reverse()),
        .. By(typeof(ModelMaker), ArmyPictures.Take(maker).Concat(maker.Assets).DistinctBy(asset => asset.Name)),
        .. Heroes.All.SelectMany(hero => By(
            typeof(Photographer),
            Photographer.TakeHero(hero.Key, hero.Name, hero.Faction),
            $"{Build(typeof(Shapes))} {hero.Name} {hero.Faction}")),
        .. By(
            typeof(Photographer),
            Enumerable.Range(0, Faces.Count)
                .Select(face => (Faces.PictureOf(face), (Func<byte[]>)(() => Photographer.TakeStranger(face)))),
            Build(typeof(Shapes))),
    ];

    static IEnumerable<Asset> By(Type maker, IEnumerable<(string Name, Func<byte[]> Make)> things, string of = "")
    {
        // Colours and the way in which files are written are the engine's.
        var recipe = $"{Build(maker)} {Build(typeof(Model))} {of}";
        return things.Select(thing => new Asset(thing.Name, thing.Make, recipe));
    }

    /// <summary>Tells one build of the code from another.</summary>
    static string Build(Type part) => part.Module.ModuleVersionId.ToString();
}
