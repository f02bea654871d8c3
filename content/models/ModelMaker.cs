namespace Kelvarn.Content.Models;

using System.Collections.Concurrent;
using System.Numerics;
using System.Security.Cryptography;
using Kelvarn.Engine;

/// <summary>Turns recipes into files and pictures. Levels of a building that look alike are finished once.</summary>
sealed class ModelMaker
{
    readonly ConcurrentDictionary<string, Look> looks = new();

    /// <summary>Every model, and a picture of each for lists and popups.</summary>
    public IEnumerable<(string Name, Func<byte[]> Make)> Assets => Recipes.All.Keys.SelectMany(name => new (string, Func<byte[]>)[]
    {
        ($"Models/{name}", () => Make(name)),
        ($"Pictures/{name}", () => Find(name).Picture.Value),
    }).Concat(Backdrops.Assets).Concat(RoutePicture.Assets).Concat(BannerScene.Assets).Concat(LessonScenes.Assets).Concat(AlliancePictures.Assets)
        .Concat(DogTag.Assets);

    public byte[] Make(string name) => Find(name).File.Value;

    Look Find(string name)
    {
        if (!Recipes.All.TryGetValue(name, out var recipe))
            throw new KeyNotFoundException($"there is no recipe for the model \"{name}\"");
        var sketch = recipe();
        var key = Convert.ToHexString(SHA256.HashData(ModelWriter.Write(sketch)));
        return looks.GetOrAdd(key, _ => new Look(
            sketch, Recipes.Moves(name), Recipes.IsHeld(name), Recipes.Flies(name), Recipes.IsStudied(name) ? 2 : 1));
    }

    sealed class Look
    {
        public Look(Sketch sketch, bool moves, bool isHeld, bool flies, int size)
        {
            File = new Lazy<byte[]>(() =>
            {
                Daylight.Finish(sketch);
                return ModelWriter.Write(sketch);
            });
            Picture = new Lazy<byte[]>(() =>
            {
                // Doors face the player already; what moves is turned round to show its front.
                var turn = Matrix4x4.CreateRotationY(float.DegreesToRadians(moves ? 200 : 0));
                var model = ModelFile.Read("", File.Value);
                if (flies)
                    return new ModelPicture([new Placed(model, turn, Palette.Own)]) { FloatsInAir = true }.Draw(420, 420, 18, 5, ground: false);
                // What lies in a hand or on a shelf is seen from nearer the ground than what stands in the world.
                var (turned, raised) = isHeld ? (26, 20) : (35, 42);
                return new ModelPicture([new Placed(model, turn, Palette.Own)]).Draw(320 * size, 240 * size, turned, raised, ground: false);
            });
        }

        public Lazy<byte[]> File { get; }

        public Lazy<byte[]> Picture { get; }
    }
}
