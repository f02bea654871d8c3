/*
 * Measures what a frame of an interface costs when nothing, one text, all texts or the position of
 * the list changes. Prepare builds the list once and returns an action that applies the change and
 * then runs a frame, so the frame has to deal with it. The changes reach the list and the texts
 * through the rows, which keep references to both.
 */
namespace Kelvarn.Bench;

using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>A list of rows with two texts, a picture and a plate each: 1,000 parts in all, a tenth of them in sight.</summary>
public sealed class InterfaceFrames : ISubject
{
    /// <summary>
    /// Each row is an image itself and has four children: 200 times 5 makes the 1,000 parts.
    /// </summary>
    const int Rows = 200;

    public IEnumerable<Measurement> Measurements =>
    [
        Measurement.Time("interface-still", () => Prepare(static (_, _) => { })),
        Measurement.Time("interface-one-text", () => Prepare(ChangeOneText)),
        Measurement.Time("interface-all-texts", () => Prepare(static (rows, frame) =>
        {
            // Each row moves on to the next of 100 different texts, so no text stays the same from
            // one frame to the next.
            for (var i = 0; i < rows.Length; i++)
                rows[i].Number.Value = numbers[(frame + i) % 100];
        })),
        Measurement.Time("interface-moving", () => Prepare(Scroll)),
        Measurement.Allocation("interface-still-memory", () => Prepare(static (_, _) => { })),
        Measurement.Allocation("interface-one-text-memory", () => Prepare(ChangeOneText)),
        Measurement.Allocation("interface-moving-memory", () => Prepare(Scroll)),
    ];

    static void ChangeOneText(Row[] rows, int frame) => rows[3].Number.Value = numbers[frame % 100];

    /// <summary>
    /// Any row would do, as all know the same list. It moves by one each frame and jumps back to 0
    /// after 499.
    /// </summary>
    static void Scroll(Row[] rows, int frame) => rows[0].List.Position = new(0, frame % 500);

    /// <summary>
    /// Made beforehand, so that formatting numbers counts neither as time nor as memory of a frame.
    /// </summary>
    static readonly string[] numbers = [.. Enumerable.Range(0, 100).Select(number => $"{number * 317:N0}")];

    static Action Prepare(Action<Row[], int> change)
    {
        var game = GameHost.NewGame(TimeProvider.System);
        using var entered = game.Enter();
        var stage = new Stage(game, new NoWindow());
        // Filled while the canvas is built, which must be over before the first change.
        var rows = new Row[Rows];
        stage.Instantiate(() =>
        {
            var list = new VerticalLayout { Place = Place.FillTop, Spacing = 4 };
            for (var i = 0; i < Rows; i++)
                list.AddChildren(rows[i] = new Row(list, i));
            return new Canvas { Children = [list] };
        });
        var frame = 0;
        return () =>
        {
            using var _ = game.Enter();
            change(rows, frame++);
            stage.Frame();
        };
    }

    sealed class Row : HorizontalRow
    {
        public Row(Element list, int index)
        {
            List = list;
            Number = new Text("0") { Align = Anchor.Right };
            AddChildren(
                new Image { Size = new(28) },
                new Text($"Platoon {index}") { Grow = new(1, 0) },
                Number,
                new Image { Size = new(24) });
        }

        public Element List { get; }

        public Text Number { get; }
    }

    /// <summary>
    /// Its constructor runs before that of Row, so the layout is there when the children are added.
    /// </summary>
    class HorizontalRow : Image
    {
        public HorizontalRow()
        {
            Height = 52;
            Object.Add(new HorizontalLayout { Padding = new Edges(14, 0), Spacing = 14, Align = Anchor.Left });
        }
    }
}
