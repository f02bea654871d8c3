namespace Kelvarn.Content;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;

static class Program
{
    static int Main(string[] arguments)
    {
        try
        {
            switch (arguments)
            {
                case ["pack", var sources, var target]:
                    Packer.Pack(Path.GetFullPath(sources), Path.GetFullPath(target));
                    return 0;
                case ["picture", var names, var file]:
                    Show(names.Split(','), file);
                    return 0;
            }
        }
        catch (Exception error) when (Wrong(error) is { } wrong)
        {
            Console.Error.WriteLine(wrong);
            return 1;
        }
        Console.Error.WriteLine("""
            pack SOURCES TARGET               packs everything that the game ships with
            picture NAME[,NAME..] FILE.png    draws models side by side
            """);
        return 2;
    }

    /// <summary>What is wrong in the sources, when that is why the work failed.</summary>
    static string? Wrong(Exception error) => error switch
    {
        SourceException source => source.ToString(),
        AggregateException { InnerExceptions: var all } when all.All(each => each is SourceException) => string.Join('\n', all),
        _ => null,
    };

    static void Show(string[] names, string file)
    {
        var x = 0f;
        var placed = new List<Placed>();
        var whole = new Bounds();
        foreach (var name in names)
        {
            var model = ModelFile.Read(name, new MemoryStream(ModelWriter.Write(Recipes.All[name]())));
            var half = model.Bounds.Size.X / 2 + 0.8f;
            x += placed.Count > 0 ? half : 0;
            placed.Add(new Placed(model, Matrix4x4.CreateTranslation(x, 0, 0), Palette.Own));
            whole = whole.Union(model.Bounds.Transformed(placed[^1].Place));
            x += half;
            Console.WriteLine($"{name}: {model.Groups.Sum(group => group.Surfaces.Sum(surface => surface.Mesh.Triangles.Length / 3))} triangles");
        }
        File.WriteAllBytes(file, new ModelPicture(placed).Draw(1200, 900, whole.Center, whole.Size.Length() * 1.0f));
    }
}
