/*
 * Packs small assets into a temporary file with BundleWriter and reads them back through Bundle or
 * Assets, whole, cut short, or borrowed from a second file. xUnit makes a new instance for each
 * test, so file, game and stage are never shared between tests. Write has to fill the file before
 * it is opened. What Load and Open fetch comes through callbacks, and a test has to turn frames
 * with Arrive before it looks at the result.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using System.Text;
using Kelvarn.Content;
using Kelvarn.Content.Models;
using Kelvarn.Engine;

public sealed class BundleTests : IDisposable
{
    readonly string file = Path.GetTempFileName();
    readonly Game game = new(TimeProvider.System);
    readonly Game.Entered entered;
    readonly Stage stage;

    public BundleTests()
    {
        // The game is entered before the stage is built and left only in Dispose, because Arrive
        // reads Game.Current in between.
        entered = game.Enter();
        stage = new Stage(game, new NoWindow());
    }

    public void Dispose()
    {
        entered.Dispose();
        File.Delete(file);
    }

    [Fact]
    public void What_is_packed_comes_out_in_a_later_frame()
    {
        Write(0, ("greeting", Encoding.UTF8.GetBytes("Hello")), ("long", new byte[100_000]), ("noise", [.. Random(500)]));
        string? greeting = null;
        var (length, noise) = (0, Array.Empty<byte>());
        var assets = new Assets(file);
        assets.Load<string>("greeting", found => greeting = found);
        assets.Load<byte[]>("long", found => length = found!.Length);
        // Packed as "noise" and asked for in capitals, so names must match whatever their case.
        assets.Load<byte[]>("NOISE", found => noise = found!);
        // Load must not call back at once; the answer waits for a frame, even for a short text.
        Assert.Null(greeting);
        Arrive();
        Assert.Equal("Hello", greeting);
        Assert.Equal(100_000, length);
        Assert.Equal(Random(500), noise);
        // The 500 bytes of noise hardly shrink but the 100,000 zeros do, so a file under 2000
        // bytes shows that assets are compressed.
        Assert.True(new FileInfo(file).Length < 2000);
    }

    [Fact]
    public void A_bundle_may_begin_behind_the_head_of_a_stored_file()
    {
        Write(20, ("a", [1, 2, 3]));
        byte[]? found = null;
        Assets.Current.Open(file, 20, bundle => Assets.Current.Load<byte[]>(bundle!, "a", asset => found = asset));
        Arrive();
        // The asset is first asked for inside the callback of Open, so the first Arrive brings the
        // bundle and the second makes sure that the asset has come too.
        Arrive();
        Assert.Equal([1, 2, 3], found);
    }

    [Fact]
    public void What_is_missing_or_broken_is_told_once_and_something_stands_for_it()
    {
        // Three bytes are no model: the asset is found in the bundle, but reading it as a Model
        // fails.
        Write(0, ("Models/bent", [1, 2, 3]));
        using var log = Log.Capture();
        var assets = new Assets(file);
        Assert.Null(assets.Find<Model>("Models/none"));
        Assert.NotEmpty(assets.Get<Model>("Models/none").Groups);
        Assert.NotEmpty(assets.Get<Model>("Models/bent").Groups);
        // Models/none was asked for twice, by Find and by Get, and Models/bent once. Two lines
        // mean that a path is told only the first time.
        Assert.Equal(2, log.Lines.Count);
        Assert.Contains("Models/none", log.Lines[0].Message);
        Assert.Contains("Models/bent", log.Lines[1].Message);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(60)]
    public void A_file_that_was_cut_off_is_no_bundle(int length)
    {
        // The noise doesn't compress, so the file is longer than 60 bytes and both lengths cut
        // into it.
        Write(0, ("first", [.. Random(100)]), ("second", [.. Random(100)]));
        File.WriteAllBytes(file, File.ReadAllBytes(file)[..length]);
        Assert.Throws<InvalidDataException>(() => Bundle.Open(file));
    }

    [Fact]
    public void What_lies_in_a_neighbour_is_read_there_and_only_in_the_right_one()
    {
        var (tank, truck) = (Random(5000), Random(4000));
        // The neighbour has the bytes of tank under the name scout, so the writer must recognise
        // them by content and not by name.
        Write(20, ("scout", tank));
        var borrower = file + ".borrower";
        try
        {
            using (var stream = File.Create(borrower))
                new BundleWriter().Write(stream, [("tank", tank), ("truck", truck)], new Neighbour(file));
            // Between 4000 and 5000 bytes there is room for truck, but not for the 5000 of tank
            // beside it: those stayed in the neighbour.
            Assert.InRange(new FileInfo(borrower).Length, truck.Length, tank.Length);
            using (var bundle = Bundle.Open(borrower))
                Assert.Equal([tank, truck], new[] { "tank", "truck" }.Select(bundle.Read));
            // Who sends a bundle has no say in which files are read here.
            Assert.Throws<InvalidDataException>(() => Bundle.Open("sent", File.ReadAllBytes(borrower)));
            // One byte more makes it another file than the one the borrower was written against,
            // and opening must fail instead of reading wrong bytes.
            File.AppendAllText(file, "!");
            Assert.Throws<InvalidDataException>(() => Bundle.Open(borrower));
        }
        finally
        {
            // Dispose deletes only the first file, so this one has to go here, even after a failed
            // assertion.
            File.Delete(borrower);
        }
    }

    [Fact]
    public void A_template_from_code_and_one_from_a_file_are_asked_for_in_the_same_way()
    {
        Write(0, ("Models/tank", ModelWriter.Write(new Sketch(new Part("body").Add(Shapes.Box(1, 1, 1, Palette.Olive))))));
        var assets = new Assets(file);
        assets.Register("FX/smoke", () => new ModelView());
        foreach (var path in new[] { "Models/tank", "FX/smoke" })
        {
            Template? template = null;
            assets.Load<Template>(path, found => template = found);
            Arrive();
            stage.Place(template!.With(made => made.LocalScale = new Vector3(2)).Make().Object);
            Assert.Equal(2, stage.Roots[^1].LocalScale.X);
        }
    }

    void Write(int start, params (string, byte[])[] assets)
    {
        using var stream = File.Create(file);
        stream.Write(new byte[start]);
        new BundleWriter().Write(stream, assets);
    }

    /// <summary>
    /// The seed is fixed: calls with the same length give equal bytes, which lets a test call again
    /// for the expected value. A shorter result is the beginning of a longer one.
    /// </summary>
    static byte[] Random(int length)
    {
        var bytes = new byte[length];
        new Random(1).NextBytes(bytes);
        return bytes;
    }

    void Arrive()
    {
        // A frame is turned before the question, so at least one passes even if nothing is
        // underway. After two minutes SpinUntil gives false and the test fails instead of hanging.
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                stage.Frame();
                return !Game.Current.Errands.AnyUnderway;
            },
            TimeSpan.FromMinutes(2)));
    }
}
