namespace Kelvarn.Alliance;

using Kelvarn.Player;
using Kelvarn.UI;
using Lingrel;
using Quorvel;
using Quorvel.App;

/// <summary>How the player's alliance came to be.</summary>
public sealed class GuildInfoController : OwnGuildPage
{
    readonly Row size, founder, founded;

    public GuildInfoController() => AddChildren(Frame = new ScreenFrame
    {
        Icon = "info",
        Children =
        [
            new GuildSheet(
                size = new Row { Icon = "people", Text = Phrase.Key("GUILD_INFO_MEMBERS") },
                founder = new Row { Icon = "crown", Text = Phrase.Key("GUILD_INFO_FOUNDER") },
                founded = new Row { Icon = "calendar", Text = Phrase.Key("GUILD_INFO_FOUNDED") },
                new ActionButton(Tone.Grey)
                {
                    Name = "Leave",
                    Icon = "exit",
                    Label = Phrase.Key("GUILD_LEAVE_LABEL").InCapitals,
                    Clicked = () => GuildEntrance.Leave(Guild),
                }),
        ],
    });

    protected override void LoadGuild()
    {
        size.Value = GuildRules.SizeOf(Guild.MemberCount);
        founded.Value = TimeUtility.DateTimeStringFormat(Guild.CreationTime);
        founder.Value = Guild.Founder?.Title ?? "";
        if (Guild.Founder is null)
            FindFounder(Guild.FounderPKey);
    }

    /// <summary>He is no member any more.</summary>
    void FindFounder(long key) => Manager.LocalPlayer?.Lookup<MsgPackMap>(key, "player_profile", (profile, error) =>
    {
        if (IsAlive && error == Error.NONE && profile is not null)
            founder.Value = People.TitleOf(PlayerProfile.Read(profile).Basics.PlayerName);
    });
}
