namespace Kelvarn.Alliance;

using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>A page about the player's own alliance, with the way back to its first one. It closes for whoever has none.</summary>
public abstract class OwnGuildPage : Content<GuildsFullscreenController>
{
    /// <summary>Has the alliance's name in its header, unless the page puts another there.</summary>
    protected ScreenFrame Frame { get; init; } = null!;

    protected GuildsFullscreenController Host { get; private set; } = null!;

    protected GuildData Guild { get; private set; } = null!;

    protected static GuildData? Own => PlayerSystem.Instance.PlayerAlliance.GetPlayerGuildData();

    public override void Load(GuildsFullscreenController payload)
    {
        Host = payload;
        if (Own is not { } own)
        {
            Host.Close();
            return;
        }
        Guild = own;
        (Frame.Title, Frame.Back, Frame.Close) = (GuildRules.TitleOf(own), GoHome, Host.Close);
        LoadGuild();
    }

    protected abstract void LoadGuild();

    /// <summary>Has the page shown anew whenever something changes in the alliance.</summary>
    protected void FollowGuild() => PlayerSystem.Instance.AllianceChangedEvent.Subscribe(this, _ =>
    {
        if (Own is not { } own)
            return;
        Guild = own;
        LoadGuild();
    });

    /// <summary>To the alliance as it is by now.</summary>
    protected void GoHome() => Host.LoadGuild(Own);
}
