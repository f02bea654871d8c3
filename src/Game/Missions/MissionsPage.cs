namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Missions that bring something together: what that is and how far the player has come, and below it each of them.</summary>
public abstract class MissionsPage<TRow> : Content<Action> where TRow : Element, new()
{
    readonly ScrollList<string> list;
    Action? closeAction;

    protected MissionsPage(EmptyNote empty) => AddChildren(new VerticalLayout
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
                    list = new ScrollList<string>(new VerticalLayout { Padding = 12, Spacing = 10 })
                    {
                        Rows = { { () => new TRow(), (row, key) => Fill(row, key, closeAction) } },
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
    protected abstract void Fill(TRow row, string key, Action? close);

    /// <summary>What can be taken stands first, what was taken last.</summary>
    protected void Show(IEnumerable<string> missions, Func<string, bool> isReady, Func<string, bool> isClaimed) =>
        list.Items = [.. missions.OrderBy(key => isReady(key) ? 0 : isClaimed(key) ? 2 : 1)];

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateView());
}
