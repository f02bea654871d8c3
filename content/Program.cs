namespace Kelvarn.Content;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;

static class Program
{
    static int Main(string[] arguments)
    {
        if (arguments is ["picture", var name, var file])
        {
            Show(name.Split(','), file);
            return 0;
        }
        Console.Error.WriteLine("picture NAME[,NAME..] FILE.png");
        return 1;
    }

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
