namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>Who leads an alliance, and what he tells everybody.</summary>
sealed class GuildLeaderCard : Holder
{
    readonly Photo face;
    readonly Label name, level, online, message;
    (string Guild, long Leader) shown;

    public GuildLeaderCard()
    {
        Height = 132;
        Object.Add(new Image(Plates.Card) { TakesPointer = false });
        AddChildren(
            new HorizontalLayout
            {
                Place = Place.Fill,
                Padding = new Edges(2, 2, 16, 2),
                Spacing = 14,
                Children =
                [
                    face = new Photo { Width = 150, Cut = new(11, 0), Covers = new(0.5f, 0.7f) },
                    new VerticalLayout
                    {
                        Grow = new(1, 0),
                        Spacing = 4,
                        Padding = new Edges(0, 8, 0, 6),
                        Children =
                        [
                            new ReadingLine
                            {
                                Height = 32,
                                Spacing = 10,
                                Children =
                                [
                                    name = new Label("", TextKind.Button),
                                    level = new Label("", TextKind.Value) { Colour = Palette.Amber },
                                    new Holder { Grow = new(1, 0) },
                                    online = new Label("", TextKind.Caption) { IsQuiet = true },
                                ],
                            },
                            message = new Label { Grow = new(0, 1), Wraps = true, Align = Anchor.TopLeft },
                        ],
                    },
                ],
            });
    }

    public void Load(GuildData guild)
    {
        message.Value = Markup.Plain(guild.ExternalProfile);
        var leader = guild.Members.GetValueOrDefault(guild.LeaderPlayerKey);
        // What is known about him stays until there is something newer.
        if (shown != (guild.Id, guild.LeaderPlayerKey))
            (shown, level.Value, online.Value) = ((guild.Id, guild.LeaderPlayerKey), "", "");
        name.Phrase = leader?.Title ?? "";
        if (leader is null)
            return;
        level.Phrase = Phrase.Key("GUILD_MEMBER_LEVEL_TEXT", leader.Level);
        face.ShowCommander(leader.Avatar);
        AllianceSystem.Instance.GetOnlineMembers(guild.Id, keys =>
        {
            if (!IsAlive || shown != (guild.Id, leader.PlayerKey))
                return;
            var isOnline = keys.Contains(leader.PlayerKey);
            var away = TimeUtility.TimeToDisplayStringConverter(Manager.ServerNowUtc - leader.LastActive, false);
            online.Phrase = isOnline
                ? Phrase.Key("GUILD_MEMBER_ONLINE_LABEL")
                : Phrase.Key("GUILD_MEMBER_ONLINE_FULL_TEXT", away);
            online.Colour = isOnline ? Palette.Green : Palette.Quiet;
        });
    }
}
