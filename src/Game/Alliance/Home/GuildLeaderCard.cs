namespace Kelvarn.Alliance;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>Who leads an alliance, and what he tells everybody.</summary>
sealed class GuildLeaderCard : Holder
{
    /// <summary>His head is higher than the card, whose lower edge cuts off his chest.</summary>
    const float FaceWidth = 190, FaceHeight = 150;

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
                Spacing = 4,
                Children =
                [
                    new Holder
                    {
                        Width = FaceWidth,
                        Children = [face = new Photo { Place = Place.Bottom, Size = new(FaceWidth, FaceHeight), Covers = new(0.5f, 1) }],
                    },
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
                            message = new Label { Height = 82, Wraps = true, Align = Anchor.TopLeft },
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
        if (DefinitionSystem.Instance.GetHeroDefinition(leader.Avatar) is { } hero)
            face.Load(AssetLoadMethod.Default, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
        else
            face.Show(new Portrait(leader.Name, side: null));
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
