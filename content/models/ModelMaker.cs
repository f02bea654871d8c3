namespace Kelvarn.Content.Models;

using System.Collections.Concurrent;
using System.Numerics;
using System.Security.Cryptography;
using Kelvarn.Engine;

/// <summary>Turns recipes into files and pictures. Levels of a building that look alike are finished once.</summary>
sealed class ModelMaker
{
    readonly ConcurrentDictionary<string, Look> looks = new();

    /// <summary>Every model, and a picture of each for lists and popups. None of them knows the recipes of the others.</summary>
    public IEnumerable<(string Name, Func<byte[]> Make)> Assets => Recipes.All.Keys.Select(Recipes.Find)
        .SelectMany(recipe => new (string, Func<byte[]>)[]
        {
            ($"Models/{recipe.Name}", () => Make(recipe)),
            ($"Pictures/{recipe.Name}", () => Find(recipe).Picture.Value),
        });

    public byte[] Make(Recipe recipe) => Find(recipe).File.Value;

    public Model Read(Recipe recipe) => ModelFile.Read(recipe.Name, Make(recipe));

    Look Find(Recipe recipe)
    {
        var sketch = recipe.Build();
        var key = Convert.ToHexString(SHA256.HashData(ModelWriter.Write(sketch)));
        return looks.GetOrAdd(key, _ => new Look(sketch, recipe));
    }

    sealed class Look
    {
        public Look(Sketch sketch, Recipe recipe)
        {
            File = new Lazy<byte[]>(() =>
            {
                Daylight.Finish(sketch);
                return ModelWriter.Write(sketch);
            });
            Picture = new Lazy<byte[]>(() =>
            {
                // Doors face the player already; what moves is turned round to show its front.
                var turn = Matrix4x4.CreateRotationY(float.DegreesToRadians(recipe.Moves ? 200 : 0));
                var model = ModelFile.Read("", File.Value);
                if (recipe.Flies)
                    return new ModelPicture([new Placed(model, turn, Palette.Own)]) { FloatsInAir = true }.Draw(420, 420, 18, 5, ground: false);
                // What lies in a hand or on a shelf is seen from nearer the ground than what stands in the world.
                var (turned, raised) = recipe.IsHeld ? (26, 20) : (35, 42);
                var size = recipe.IsStudied ? 2 : 1;
                return new ModelPicture([new Placed(model, turn, Palette.Own)]).Draw(320 * size, 240 * size, turned, raised, ground: false);
            });
        }

        public Lazy<byte[]> File { get; }

        public Lazy<byte[]> Picture { get; }
    }
}
