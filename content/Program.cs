/*
 * Runs one content tool per call, picked by the first argument. Main matches the whole argument
 * array against list patterns, passes the work to another class and returns 0 when that comes
 * back. Checks report failure by throwing: a single catch hands the exception to Wrong, which
 * shapes the error lines, and the exit code is 1. What a check merely prints leaves the code at 0.
 * Arguments that fit no pattern lead to the usage text and 2.
 */
namespace Kelvarn.Content;

using System.Globalization;
using System.Numerics;
using Kelvarn.Content.Art;
using Kelvarn.Content.Checks;
using Kelvarn.Content.Models;
using Kelvarn.Content.Rules;
using Kelvarn.Content.Sounds;

static class Program
{
    static int Main(string[] arguments)
    {
        try
        {
            // The patterns test the number of arguments as well as the word, so "land" with a
            // file, X and Y but no TILES matches neither form and falls out of the switch to the
            // usage text.
            switch (arguments)
            {
                // Full paths go in because errors are built from them, and a build then finds the
                // file whatever folder it reads them in.
                case ["pack", var sources, var target]:
                    Packer.Pack(Path.GetFullPath(sources), Path.GetFullPath(target));
                    return 0;
                case ["texts", var texts, var service, .. var folders]:
                    TextKeys.Check(texts, new GameSources([service, .. folders]));
                    return 0;
                case ["art", var missing, .. var folders]:
                    MissingArt.Check(missing, new GameSources(folders));
                    return 0;
                case ["names", var icons, var service, .. var folders]:
                    FindUnknown(icons, service, folders);
                    return 0;
                // Only a single further argument counts as degrees; with none or several, the
                // models stay unturned. The invariant culture reads "22.5" alike on machines that
                // write a decimal comma.
                case ["picture", var names, var file, .. var turn]:
                    Show(names.Split(','), file, turn is [var degrees] ? float.Parse(degrees, CultureInfo.InvariantCulture) : 0);
                    return 0;
                case ["sheet", var names, var file]:
                    ContactSheet.Write(names.Split(','), file);
                    return 0;
                case ["land", var file]:
                    File.WriteAllBytes(file, LandPicture.Draw(0, 0, Island.Size));
                    return 0;
                case ["land", var file, var x, var y, var across]:
                    File.WriteAllBytes(file, LandPicture.Draw(Number(x), Number(y), Number(across)));
                    return 0;
                case ["sound", var name, var file]:
                    File.WriteAllBytes(file, SoundSet.All[name]());
                    return 0;
            }
        }
        catch (Exception error)
        {
            // A number that can't be parsed ends here too, with 1 and an error line, not with the
            // usage text.
            Console.Error.WriteLine(Wrong(error));
            return 1;
        }
        Console.Error.WriteLine("""
            pack SOURCES TARGET               packs everything that the game ships with
            texts TEXTS SERVICE SOURCES..     finds texts that screens or refusals of the service ask for and nobody wrote
            art MISSING SOURCES..             tells what tables and battles name and nobody made, in a list that was packed
            names ICONS SERVICE SOURCES..     finds icons, requests, rewards and what lessons point at or ask that nobody knows
            picture NAME[,NAME..] FILE.png [DEGREES]
                                              draws models side by side, turned about their upright axes
            sheet NAME[,NAME..] FILE.png      lays finished pictures side by side; "Hero-*" are all whose names begin so
            land FILE.png [X Y TILES]         draws the island from above, or the part that begins at a tile
            sound NAME FILE.wav               writes a sound as the game plays it
            """);
        return 2;
    }

    /// <summary>
    /// Keeps the game's sources apart from the service's, as requests are checked from one against
    /// the other, while rewards are looked for in both together. A check that throws ends the run,
    /// so those after it report nothing until it passes.
    /// </summary>
    static void FindUnknown(string icons, string service, string[] folders)
    {
        var (game, answering) = (new GameSources(folders), new GameSources([service]));
        LessonCheck.FindParts(game);
        LessonCheck.FindQuestions(game);
        IconCheck.Run(icons, game);
        RequestCheck.Run(game, answering);
        RewardCheck.Run(game.With(answering));
    }

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// What is wrong, as builds want to be told: a quiet one hides whatever doesn't look like an error. Where the rules themselves
    /// fail, by a name that is there twice for instance, the rest says where.
    /// </summary>
    static string Wrong(Exception error) => error switch
    {
        SourceException source => source.ToString(),
        AggregateException { InnerExceptions: var all } when all.All(each => each is SourceException) => string.Join('\n', all),
        _ => $"{new SourceException("content", 0, error.GetBaseException().Message)}\n{error}",
    };

    /// <summary>Draws the models in rows across the picture.</summary>
    static void Show(string[] names, string file, float turn)
    {
        // In degrees. The rows are laid out by this angle and the picture is drawn with it, so
        // both must use the same value.
        const float turned = 35;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turned));
        // Two level unit vectors at right angles, along a row and from row to row: about (0.82, 0,
        // 0.57) and (0.57, 0, -0.82).
        var (right, nearer) = (new Vector3(cos, 0, sin), new Vector3(sin, 0, -cos));
        var maker = new ModelMaker();
        // AsOrdered keeps the order of the names, which the layout and the printed list follow.
        // One maker serves several threads at once, so its Read has to bear that.
        var models = names.AsParallel().AsOrdered().Select(
            name => maker.Read(Models.Recipes.Find(name))).ToArray();
        // Slightly more columns than rows: 5 models give the root of 6, about 2.45, so 3 columns
        // and 2 rows.
        var columns = (int)MathF.Ceiling(MathF.Sqrt(models.Length * 1.2f));
        // The widest side on the ground sets the distance for all: 12 m gives 15.3 m. Split yields
        // at least one name, so Max has something to work on.
        var step = models.Max(model => MathF.Max(model.Bounds.Size.X, model.Bounds.Size.Z)) * 1.25f + 0.3f;
        // The turn comes before the move, so each model turns about its own axis; the other way
        // round it would swing about the origin. With 3 columns, the model at index 4 stands in
        // column 1 of row 1.
        var placed = models.Select((model, i) => new Placed(
            model,
            Matrix4x4.CreateRotationY(float.DegreesToRadians(turn))
            * Matrix4x4.CreateTranslation(right * (i % columns * step) + nearer * (i / columns * step * 1.2f)),
            Palette.Own));
        foreach (var model in models)
        {
            // Three entries in Triangles make one triangle.
            var triangles = model.Groups.Sum(group => group.Surfaces.Sum(surface => surface.Mesh.Triangles.Length / 3));
            var size = model.Bounds.Size;
            Console.WriteLine($"{model.Name}: {triangles} triangles, {size.X:0.0} x {size.Y:0.0} x {size.Z:0.0} m");
        }
        File.WriteAllBytes(file, new ModelPicture(placed).Draw(1400, 1000, turned));
    }
}
