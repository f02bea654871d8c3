/*
 * Checks what CodePrint finds when it follows a delegate through the code it may run, and when the
 * print of a delegate changes. The nested types at the end are a small web of calls to follow, and
 * their names appear as text in the first test, so renaming one means changing both.
 */
namespace Kelvarn.Tests;

using Kelvarn.Content.Art;
using Kelvarn.Engine;

public sealed class CodePrintTests
{
    [Fact]
    public void All_that_may_run_counts_however_it_is_called()
    {
        Func<int, Func<int>> pack = size => () => new Crate<Nail>(size).Weigh();
        var reached = CodePrint.Follow(pack(1)).Reached.Select(member => $"{member.DeclaringType?.Name}.{member.Name}").ToHashSet();
        // Weigh is called directly and get_Weight through the constraint on T. Calibrate is
        // reached through the static constructor, whose name begins with a dot, hence two dots.
        // Nobody calls ToString, but it is an override in a type that is created.
        Assert.Superset(
            new HashSet<string> { "Crate`1.Weigh", "Nail.get_Weight", "Scales..cctor", "Scales.Calibrate", "Crate`1.ToString" }, reached);
        Assert.DoesNotContain("Scales.Sell", reached);
    }

    [Fact]
    public void What_a_function_captured_counts()
    {
        Func<Colour[], Func<int, int>, Func<int>> paint = (colours, change) => () => change(colours.Length);
        Func<int, Func<int, int>> add = count => number => number + count;
        var print = CodePrint.Of(paint([Colour.White], add(1)));
        // The array and the inner function are new objects here, so equal prints mean that
        // captured values are compared by content.
        Assert.Equal(print, CodePrint.Of(paint([Colour.White], add(1))));
        Assert.NotEqual(print, CodePrint.Of(paint([Colour.Black], add(1))));
        Assert.NotEqual(print, CodePrint.Of(paint([Colour.White], add(2))));
    }

    /// <summary>Else whoever changes a line there waits for everything to be made anew.</summary>
    [Fact]
    public void Art_takes_nothing_from_scenes_and_screens()
    {
        var reached = MadeArt.Things.AsParallel().SelectMany(thing => CodePrint.Follow(thing.Make).Reached).Distinct().ToHashSet();
        Assert.DoesNotContain(typeof(SceneObject), reached);
        Assert.DoesNotContain(typeof(Sprite), reached);
        Assert.DoesNotContain(typeof(Game), reached);
        // Without this, a search that stopped early would pass the three checks above.
        Assert.Contains(typeof(ModelFile), reached);
    }

    interface IGoods
    {
        int Weight { get; }
    }

    readonly struct Nail : IGoods
    {
        public int Weight => 1;
    }

    sealed class Crate<T>(int size)
        where T : struct, IGoods
    {
        public int Weigh() => Scales.Correct(default(T).Weight) * size;

        public override string ToString() => $"{size}";
    }

    static class Scales
    {
        /// <summary>
        /// The initialiser is the only caller of Calibrate, so it can be found only by way of the
        /// static constructor.
        /// </summary>
        static readonly int error = Calibrate();

        public static int Correct(int weight) => weight + error;

        public static void Sell() => throw new NotSupportedException();

        static int Calibrate() => 2;
    }
}
