/*
 * Joins the lists of named makers into one sequence and gives each thing the print of its maker as
 * its recipe. Things first checks that buildings have models, then lists the makers; All turns
 * them into assets in parallel. All passes each maker on without calling it, so KeptArt can still
 * put stored bytes in its place where name and recipe match.
 */
namespace Kelvarn.Content.Art;

using Kelvarn.Content.Models;
using Kelvarn.Content.Portraits;
using Kelvarn.Content.Rules;
using Kelvarn.Content.Sounds;
using Kelvarn.Definitions;
using Recipes = Kelvarn.Content.Models.Recipes;

/// <summary>The art that code makes. Each thing is known by the code that it takes, so a change leaves all others as they are.</summary>
static class MadeArt
{
    /// <summary>
    /// AsOrdered keeps the order of Things, which parallel work could otherwise lose. Each access
    /// builds the list anew.
    /// </summary>
    public static IReadOnlyList<Asset> All =>
        [.. Things.AsParallel().AsOrdered().Select(thing => new Asset(thing.Name, thing.Make, CodePrint.Of(thing.Make)))];

    // What takes longest begins first.
    internal static IEnumerable<(string Name, Func<byte[]> Make)> Things
    {
        get
        {
            // A look "farm" needs a model with the key "farm_1"; the first building without one
            // stops everything before any list is joined.
            if (Building.All.FirstOrDefault(building => !Recipes.All.ContainsKey($"{building.Look}_1")) is { } bare)
                throw new SourceException("content/models/Recipes.cs", 0, $"there is no model \"{bare.Look}\", which the building {bare.Name} looks like");
            var maker = new ModelMaker();
            string[] buildings = [.. Building.All.Select(building => building.Look).Distinct()];
            // DistinctBy keeps the first of equal names, so ArmyPictures wins over the maker's own
            // assets. Each face is captured by its own lambda, so its number enters the print.
            return
            [
                .. HomeWorld.Assets, .. Forecourt.Assets, .. Battleground.Assets,
                .. SoundSet.Assets.Reverse(),
                .. Backdrops.Assets, .. RoutePicture.Assets, .. BannerScene.Assets, .. PackScenes.Assets, .. LessonScenes.Assets,
                .. AlliancePictures.Assets, .. DogTag.Assets, .. Treasure.Assets, .. EventScenes.Assets, .. DeedPictures.Assets, .. WorkScenes.Assets(buildings), .. DeedPictures.Works(buildings),
                .. MailScenes.Assets, .. FunctionPictures.Assets, .. HomeFronts.Assets(maker),
                .. ArmyPictures.Take(maker).Concat(maker.Assets).DistinctBy(thing => thing.Name),
                .. Heroes.All.SelectMany(hero => Photographer.TakeHero(hero.Key, hero.Name, hero.Faction)),
                .. Enumerable.Range(0, Faces.Count).Select(face => (Faces.PictureOf(face), (Func<byte[]>)(() => Photographer.TakeStranger(face)))),
            ];
        }
    }
}
