namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A list of people who may come into the player's alliance. It follows the alliance, and leads back to it.</summary>
public abstract class CandidatesPage : Content<Action<GuildData>>
{
    protected CandidatesPage(string icon, string title) => AddChildren(Frame = new ScreenFrame
    {
        Icon = icon, Title = Phrase.Key(title), Close = () => FullscreenSystem.Instance?.DismissCurrentFullscreen(),
    });

    protected static PlayerAlliance Alliance => PlayerSystem.Instance.PlayerAlliance;

    protected ScreenFrame Frame { get; }

    /// <param name="payload">Shows the alliance.</param>
    public override void Load(Action<GuildData> payload)
    {
        Frame.Back = () =>
        {
            if (Alliance.GetPlayerGuildData() is { } own)
                payload(own);
        };
        UpdateData();
    }

    protected override void Started() => PlayerSystem.Instance.AllianceChangedEvent.Subscribe(this, _ => UpdateData());

    protected abstract void UpdateData();
}
