namespace Kelvarn.Content.Models;

/// <summary>Heroes and troops aren't shown like a model on a shelf.</summary>
static class ArmyPictures
{
    public static IEnumerable<(string Name, Func<byte[]> Make)> Take(ModelMaker maker)
    {
        var stage = Recipes.Find("hero_stage");
        foreach (var ride in Recipes.All.Keys.Where(name => name.StartsWith(HeroRides.Prefix, StringComparison.Ordinal)).Select(Recipes.Find))
        {
            yield return ($"Pictures/{ride.Name}", () => HeroPicture.Draw(maker.Read(ride), maker.Read(stage)));
            yield return ($"Pictures/{ride.Name}_free", () => HeroPicture.DrawFree(ride.Name, maker.Read(ride)));
        }
        foreach (var (name, recipe) in TroopModels.All)
        {
            var troop = Recipes.Find(name);
            // Nobody commands the Iron Order.
            var side = troop.Name.StartsWith("Iron", StringComparison.Ordinal) ? Palette.Enemy : Palette.Own;
            yield return ($"Pictures/{troop.Name}", () => TroopPicture.Draw(maker.Read(troop), side));
            yield return ($"Pictures/{troop.Name}_card", () => TroopPicture.DrawCard(maker.Read(troop), side));
            if (Recipes.IsOnFoot(name, recipe))
                yield return ($"Pictures/{troop.Name}_alone", () => TroopPicture.DrawAlone(maker.Read(troop), side));
        }
    }
}
