/*
 * Measures a list of 10,000 platoons when it opens, scrolls and gets a new item. Opening and
 * scrolling are set against the same work with 20 rows, which shows whether the cost grows with
 * the length. Prepare gives an empty canvas, Items the data and Make a list that knows how to fill
 * a row. Each sample enters the game, makes its change and runs one frame.
 */
namespace Kelvarn.Bench;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>A list of platoons on a whole window: opened, and scrolled by a third of a row in each frame.</summary>
public sealed class LongLists : ISubject
{
    const int Many = 10_000;

    public IEnumerable<Measurement> Measurements =>
    [
        Measurement.Time("list-open", () => PrepareOpening(Many), "20 rows", () => PrepareOpening(20)),
        Measurement.Time("list-scroll", () => PrepareScrolling(Many), "20 rows", () => PrepareScrolling(20)),
        Measurement.Allocation("list-scroll-memory", () => PrepareScrolling(Many)),
        Measurement.Time("list-news", PrepareNews),
    ];

    static Action PrepareOpening(int count)
    {
        var (game, stage, canvas) = Prepare();
        var items = Items(count);
        return () =>
        {
            using var _ = game.Enter();
            var list = Make();
            list.Items = items;
            canvas.AddChildren(list);
            stage.Frame();
            // Guards the number: a list that put off its rows to a later frame would seem fast.
            // The short list has 20, so 15 can be asked of both.
            if (list.Object.FindAll<Row>().Count < 15)
                throw new InvalidOperationException("The rows are not there.");
            // Part of the measured time; the next call then finds an empty canvas again.
            list.Object.Destroy();
        };
    }

    static Action PrepareScrolling(int count)
    {
        var (game, stage, canvas) = Prepare();
        using var entered = game.Enter();
        var list = Make();
        list.Items = Items(count);
        canvas.AddChildren(list);
        stage.Frame();
        var view = list.Object.FindBelow<InfinityScrollRect>()!;
        var frame = 0;
        return () =>
        {
            using var _ = game.Enter();
            // There and back again, so that it never comes to its end.
            stage.Input.Add(new(InputKind.Wheel, new(320, 568), Amount: frame++ / 500 % 2 == 0 ? -0.2f : 0.2f));
            stage.Frame();
            // Looks just when a run of 500 frames away from the head has ended: at 500 and 1,500,
            // but not at 1,000, when the list has come back. By then the first item in view can't
            // be item 0 any more.
            if (count == Many && frame % 500 == 0 && view.itemTypeStart == 0 && frame / 500 % 2 == 1)
                throw new InvalidOperationException("It doesn't scroll.");
        };
    }

    /// <summary>Another item at the head of the list, as when a mail arrives.</summary>
    static Action PrepareNews()
    {
        var (game, stage, canvas) = Prepare();
        using var entered = game.Enter();
        var list = Make();
        canvas.AddChildren(list);
        var items = Items(Many);
        return () =>
        {
            using var _ = game.Enter();
            // One goes for each that comes, so the length stays at 10,000.
            items.RemoveAt(items.Count - 1);
            // Counts down from the first item, to -1, -2 and so on, because KeyOf needs an Id no
            // other item has.
            items.Insert(0, new(items[0].Id - 1, "Reserve", "1"));
            // The same list object is assigned again, to tell the view of the change. The first
            // call also brings in all the items.
            list.Items = items;
            stage.Frame();
        };
    }

    static (Game Game, Stage Stage, Canvas Canvas) Prepare()
    {
        var game = GameHost.NewGame(TimeProvider.System);
        using var entered = game.Enter();
        var stage = new Stage(game, new NoWindow());
        return (game, stage, stage.Instantiate(() => new Canvas()));
    }

    static ScrollList<Platoon> Make() => new()
    {
        KeyOf = platoon => platoon.Id,
        Rows =
        {
            {
                () => new Row { Icon = "troops" },
                (row, platoon) => (row.Text, row.Value) = (platoon.Name, platoon.Power)
            },
        },
    };

    /// <summary>
    /// The texts are formatted here, so filling a row only hands them over. Item 30 gets 9,510 %
    /// 9,000 = 510.
    /// </summary>
    static List<Platoon> Items(int count) =>
        [.. Enumerable.Range(0, count).Select(i => new Platoon(i, $"Platoon {i}", $"{i * 317 % 9000:N0}"))];

    sealed record Platoon(int Id, string Name, string Power);
}
