namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Missions that bring something together: what that is and how far the player has come, and below it each of them.</summary>
public abstract class MissionsPage<TMission> : Content<Action> where TMission : Element
{
    readonly ScrollList<Line> list;
    Action? closeAction;

    /// <param name="make">Makes a mission: one that can be taken, as a row, or a card.</param>
    protected MissionsPage(Func<bool, TMission> make, EmptyNote empty) => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            Banner = new PrizeBanner(),
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    list = new ScrollList<Line>(new VerticalLayout { Padding = 12, Spacing = 8 })
                    {
                        KeyOf = line => line.First,
                        Rows =
                        {
                            { () => make(true), (row, line) => Fill(row, line.First, closeAction), line => line.IsReady },
                            {
                                () => new CardPair<TMission>(() => make(false)),
                                (row, line) => row.Load(line.First, line.Second, (card, key) => Fill(card, key, closeAction))
                            },
                        },
                        Empty = empty,
                    },
                ],
            },
        ],
    });

    private protected PrizeBanner Banner { get; }

    /// <param name="payload">Closes the screen around it.</param>
    public override void Load(Action payload)
    {
        closeAction = payload;
        UpdateView();
    }

    public abstract void UpdateView();

    /// <param name="close">Closes the screen when the way leads out of it.</param>
    protected abstract void Fill(TMission mission, string key, Action? close);

    /// <summary>What can be taken stands first, what was taken last.</summary>
    protected void Show(IEnumerable<string> missions, Func<string, bool> isReady, Func<string, bool> isClaimed)
    {
        var (ready, others) = (new List<string>(), new List<string>());
        foreach (var key in missions.OrderBy(key => isClaimed(key)))
            (isReady(key) ? ready : others).Add(key);
        list.Items =
        [
            .. ready.Select(key => new Line(key, null, IsReady: true)),
            .. others.Chunk(2).Select(pair => new Line(pair[0], pair.ElementAtOrDefault(1), IsReady: false)),
        ];
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateView());

    sealed record Line(string First, string? Second, bool IsReady);
}
