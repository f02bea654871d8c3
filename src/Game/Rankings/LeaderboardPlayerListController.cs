/*
 * Puts the podium above a scrolling list of the same ranking, with a button that takes the list
 * back to its beginning. Load gives both parts the ranking, and each asks the service for its own
 * entries.
 */
namespace Kelvarn.Rankings;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>One ranking: its best, and the places around the player's own.</summary>
public sealed class LeaderboardPlayerListController : Content<LeaderboardData>, IUpdated
{
    const string PLAYER_LOC_KEY = "LEADERBOARDS_TOP_10_PLAYERS_TEXT";
    const string GUILD_LOC_KEY = "LEADERBOARDS_TOP_10_GUILDS_TEXT";
    const string ALLY_LOC_KEY = "LEADERBOARDS_TOP_10_ALLIES_TEXT";

    readonly Podium podium = new();
    readonly BatchedInfiniteScroll list = new();
    readonly ActionButton goToTop;

    public LeaderboardPlayerListController() => AddChildren(
        new VerticalLayout
        {
            Place = Place.Fill,
            Children = [podium, new Holder { Grow = new(0, 1), Children = [list] }],
        },
        goToTop = new ActionButton(Tone.Grey)
        {
            Name = "ToTheTop", Icon = "up", Place = Place.TopRight, Position = new(-12, -12), Size = new(250, 56), Active = false, Clicked = list.RequestTop100,
        });

    public override void Load(LeaderboardData payload)
    {
        podium.Load(payload.Key);
        list.Load(payload);
        // Only the wording depends on the kind of ranking; the button does the same for all.
        goToTop.Label = Phrase.Key(payload.LeaderboardType switch
        {
            LeaderboardType.Guild => GUILD_LOC_KEY,
            LeaderboardType.Ally => ALLY_LOC_KEY,
            _ => PLAYER_LOC_KEY,
        });
    }

    /// <summary>
    /// Scrolling changes the answer without any call to Load, so the list is asked on each update.
    /// </summary>
    public void Update() => goToTop.Active = list.IsFarFromTop;
}
