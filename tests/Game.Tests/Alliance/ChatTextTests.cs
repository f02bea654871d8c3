namespace Kelvarn.Tests;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Engine;
using Quorvel;

/// <summary>What becomes of a line on its way from the service to the screen.</summary>
public sealed class ChatTextTests : InterfaceFixture
{
    readonly EmojiSystem emoji;

    public ChatTextTests() => emoji = Stage.Instantiate(() => new EmojiSystem
    {
        EmojiData = new EmojiData("😀\tFFB02E M0 0h32v32z\n👍\tFFC83D M0 0h32v32z\n🇺🇸\tEEEEEE M0 0h32v32z"),
    });

    static ChatMessage Line(string text, string name = "Ann", long key = 7) =>
        new(new ChatMsg { Player = new ChatPlayer(name, key), Text = text, Time = 1_900_000_000 });

    [Theory]
    [InlineData("/commanderKey hero_a /message hello", "hero_a", "hello", "", false)]
    [InlineData("/commanderKey a /message KEY /msgArgs Ann,,Ben", "a", "KEY", "Ann||Ben", false)]
    [InlineData("/commanderKey a /message one /message two", "a /message one", "two", "", false)]
    [InlineData("without any form, X:1 Y:2", "", "", "", false)]
    [InlineData("/commanderKey a /message meet at x:120 y:45", "a", "meet at x:120 y:45", "", true)]
    [InlineData("/commanderKey a /message need x10 tanks", "a", "need x10 tanks", "", false)]
    [InlineData("/commanderKey a /message max12 34 or 120,45", "a", "max12 34 or 120,45", "", false)]
    public void A_line_is_taken_apart(string text, string commander, string said, string arguments, bool namesPlace)
    {
        var line = Line(text);
        Assert.Equal(
            (commander, said, arguments, namesPlace),
            (line.CommanderKey, line.UserMessage, string.Join('|', line.MessageArgs), line.IsCoords));
    }

    [Theory]
    [InlineData("System", 0, true)]
    [InlineData("system", 0, false)]
    [InlineData("System", 7, false)]
    public void Only_the_game_itself_brings_gifts(string name, long key, bool isGift) =>
        Assert.Equal(isGift, Line("/commanderKey System /message for you /giftLink", name, key).IsGuildGift);

    [Theory]
    [InlineData("no emoji – “only” letters 한국", "no emoji – “only” letters 한국", "")]
    [InlineData("ah – 👍한국😀", "ah – \u2001한국\u2001", "5👍 8😀")]
    [InlineData("😀😀️!", "\u2001\u2001\uFE0F!", "0😀 1😀")]
    [InlineData("go 🇺🇸", "go \u2001", "3🇺🇸")]
    public void Emoji_leave_gaps_and_all_else_stays(string text, string shown, string found)
    {
        var label = Show(new Text { Place = Place.Fill });
        emoji.SetText(text, label);
        Assert.Equal(shown, label.Value);
        Assert.Equal(found, string.Join(' ', (emoji.GatherEmoji(text) ?? []).Select(each => $"{each.idxEmoji}{each.strEmoji}")));
    }

    [Fact]
    public void The_next_text_of_a_label_takes_the_emoji_of_the_last_away()
    {
        var label = Show(new Text { Place = Place.Fill });
        emoji.SetText("one 😀 two 👍", label);
        Frames(1);
        var pictures = label.Object.FindAll<Emoji>();
        Assert.Equal([label.PlaceOf(4).Center, label.PlaceOf(10).Center], pictures.Select(picture => picture.Position + label.Box.Area.Center));
        emoji.SetText("none", label);
        Assert.All(pictures, picture => Assert.False(picture.Active));
    }

    [Theory]
    [InlineData("Zoë\u200D\u200F \u200E😀!", "Zoë \u200E!")]
    [InlineData("We’re “new” — 我们 ❤️👍🏽", "We’re “new” — 我们 ")]
    public void Names_lose_emoji_and_nothing_else(string written, string kept) => Assert.Equal(kept, EmojiSystem.SanitizeString(written));

    [Theory]
    [InlineData("meet at X:12 Y:34 now", "meet at <color=#F6C013FF>X:12 Y:34</color> now", "25-33")]
    [InlineData("x 012,y7, X 1 2", "<color=#F6C013FF>X:12 Y:7</color>, <color=#F6C013FF>X:1 Y:2</color>", "17-24 52-58")]
    public void Places_become_links(string text, string shown, string links)
    {
        var label = Show(new TextWithEvents { Place = Place.Fill });
        label.SetMessage(text);
        Assert.Equal(shown, label.Value);
        Assert.Equal(links, string.Join(' ', label.CharIds.Select(link => string.Join('-', link.CharIds))));
    }

    [Fact]
    public void A_tap_on_a_link_leads_to_its_place_and_one_beside_it_to_what_lies_behind()
    {
        List<Vector2> went = [];
        var behind = 0;
        var label = new TextWithEvents { Place = Place.TopLeft, Size = new(150, 200) };
        label.AddChildren(new TextButton(label));
        label.Load(went.Add, () => { });
        var back = new Button { Place = Place.Fill, Clicked = () => behind++ };
        back.Object.Add(new Image());
        Show(back, label);
        label.SetMessage("a long way to go before X:12 Y:34 and after that X:5 Y:6");
        Frames(1);
        Assert.True(label.LinkAreas.Count >= 2);
        foreach (var link in label.LinkAreas)
            Tap(link.Rect.Center.X - label.Box.Area.Left, label.Box.Area.Top - link.Rect.Center.Y);
        Assert.Equal([new(12, 34), new(5, 6)], went.Distinct());
        Assert.Equal(0, behind);
        Tap(8, 12);
        Assert.Equal(1, behind);
    }
}
