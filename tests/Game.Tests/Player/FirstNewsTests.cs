/*
 * Checks that an announcement stands between the player and something he does for the first time.
 * Go asks for the introduction with two callbacks that count whether he went on or turned back,
 * and Press answers it by a button's name. The test framework builds a new instance for each test,
 * so both counts start at zero.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.News;
using Kelvarn.UI;

/// <summary>A player does something for the first time, and reads about it before.</summary>
public sealed class FirstNewsTests : HomeGame
{
    const string Roof = "roof";

    int arrived, left;

    public FirstNewsTests()
    {
        Stage.Instantiate(() => new FullscreenSystem());
        Stage.Instantiate(() => new PopupSystem());
    }

    [Fact]
    public void He_goes_on_from_the_news_and_never_sees_them_again()
    {
        Go();
        Assert.Equal(0, arrived);
        Press("Follow");
        Assert.Equal((1, 0), (arrived, left));

        // The second Go skips the news only once the timestamp is known, so the test waits until
        // it is no longer -1.
        Until(() => Player.PlayerAnnouncements.GetTimestampOfAnnouncement(Roof) != -1);
        Go();
        Assert.Equal((2, 0), (arrived, left));
    }

    [Fact]
    public void Whoever_closes_them_stays_where_he_was()
    {
        Go();
        Press("Close");
        Assert.Equal((0, 1), (arrived, left));
    }

    void Go()
    {
        AnnouncementsFullscreenController.Introduce(Roof, () => arrived++, () => left++);
        Frames(16, seconds: 0.05);
    }

    void Press(string name)
    {
        Stage.Roots.SelectMany(root => root.FindAll<Button>()).Single(button => button.Name == name).Click();
        Frames(16, seconds: 0.05);
    }
}
