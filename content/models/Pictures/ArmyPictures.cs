namespace Kelvarn.Content.Models;

using Kelvarn.Engine;

/// <summary>Heroes and troops aren't shown like a model on a shelf.</summary>
static class ArmyPictures
{
    public static IEnumerable<(string Name, Func<byte[]> Make)> Take(ModelMaker maker)
    {
        foreach (var name in Recipes.All.Keys.Where(name => name.StartsWith(HeroRides.Prefix, StringComparison.Ordinal)))
            yield return ($"Pictures/{name}", () => HeroPicture.Draw(Read(name), Read("hero_stage")));
        foreach (var name in TroopModels.All.Keys)
        {
            // Nobody commands the Iron Order.
            var side = name.StartsWith("Iron", StringComparison.Ordinal) ? Palette.Enemy : Palette.Own;
            yield return ($"Pictures/{name}", () => TroopPicture.Draw(Read(name), side));
            yield return ($"Pictures/{name}_card", () => TroopPicture.DrawCard(Read(name), side));
        }

        Model Read(string name) => ModelFile.Read(name, maker.Make(name));
    }
}
