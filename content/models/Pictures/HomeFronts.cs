namespace Kelvarn.Content.Models;

using System.Numerics;

/// <summary>The heart of a base at each of its levels, seen by somebody who stands before it.</summary>
static class HomeFronts
{
    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets(ModelMaker maker) => Recipes.All.Keys
        .Where(name => name.StartsWith("command_center_", StringComparison.Ordinal))
        .Select(Recipes.Find)
        .Select(recipe => ($"Pictures/{recipe.Name}_front", (Func<byte[]>)(() =>
            new ModelPicture([new(maker.Read(recipe), Matrix4x4.Identity, Palette.Own)]) { FloatsInAir = true }.Draw(640, 560, 32, 13, ground: false))));
}
