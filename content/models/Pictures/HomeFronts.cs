namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>The heart of a base at each of its levels, seen by somebody who stands before it.</summary>
static class HomeFronts
{
    /// <summary>Of its width, the room in which each stands: all have their feet at the same place.</summary>
    const float Room = 0.86f;

    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets(ModelMaker maker) => Recipes.All.Keys
        .Where(name => name.StartsWith("command_center_", StringComparison.Ordinal))
        .Select(Recipes.Find)
        .Select(recipe => ($"Pictures/{recipe.Name}_front", (Func<byte[]>)(() => Draw(maker.Read(recipe)))));

    static byte[] Draw(Model model)
    {
        var (low, high) = (model.Bounds.Min, model.Bounds.Max);
        var roof = Math.Max(high.Y, (high.X - low.X) * Room);
        return new ModelPicture([new(model, Matrix4x4.Identity, Palette.Own)])
        {
            Frame = [.. from x in new[] { low.X, high.X } from y in new[] { 0, roof } from z in new[] { low.Z, high.Z } select new Vector3(x, y, z)],
        }.Draw(640, 560, 32, 13, ground: false);
    }
}
