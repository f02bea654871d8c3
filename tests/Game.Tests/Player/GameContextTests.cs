/*
 * Checks what the game notices about a player while he plays: levels gained, items not yet looked
 * at, screens open, and views that want to come up by themselves. The first three go through one
 * GameContextSystem, fed by property updates, purchases and selections; the last uses an
 * AutomaticViews of its own.
 */
namespace Kelvarn.Tests;

using Kelvarn.Store;
using Kelvarn.Tutorial;

/// <summary>A player whose doings are followed.</summary>
public sealed class GameContextTests : HomeGame
{
    readonly GameContextSystem context;

    public GameContextTests()
    {
        context = Stage.Instantiate(() => new GameContextSystem());
        Frames(1);
    }

    [Fact]
    public void Only_levels_gained_while_he_plays_are_worth_a_word()
    {
        // The first level told is only the starting point. From 7 to 9 and on to 10 makes 3 new
        // levels, and after the reset the same 10 adds none.
        Tell(("player_lvl", 7));
        Assert.Equal(0, context.Context.NewPlayerLevels);
        Tell(("player_lvl", 9));
        Tell(("player_lvl", 10));
        Assert.Equal(3, context.Context.NewPlayerLevels);
        context.ResetContext();
        Tell(("player_lvl", 10));
        Assert.Equal(0, context.Context.NewPlayerLevels);
    }

    [Fact]
    public void Items_are_new_until_he_looks_and_only_where_he_may_look()
    {
        Tell(("player_lvl", 1));
        foreach (var item in new[] { "drum", "crowns" })
            Ask((done, failed) => Requests.BuyInventoryItem(item, 1, () => done("ok"), failed));
        // The drum lies in Dog_Tags. The crowns lie in Alliance, which is Guild_Restricted in
        // HomeTables, and this player has no guild, so that category is not marked.
        Assert.Equal(["Dog_Tags"], context.CachedInventoryCategoryViewStatuses.Keys);
        Stage.Instantiate(() => new InventoryDogtagsListContentController()).Load();
        Assert.Empty(context.CachedInventoryCategoryViewStatuses);
    }

    [Fact]
    public void A_screen_is_open_from_its_first_word_to_its_last()
    {
        var words = 0;
        context.OnContextChanged.Subscribe(this, _ => words++);
        context.UISelect("LOD3");
        context.UISelect("LOD3");
        Assert.Equal((1, true, "LOD3"), (words, context.Context.GetFlag("LOD3"), context.Context.UISelectionContext));
        context.UIClosed("LOD3");
        context.UIClosed("LOD3");
        Assert.Equal((2, false, ""), (words, context.Context.GetFlag("LOD3"), context.Context.UISelectionContext));
    }

    [Fact]
    public void What_comes_up_by_itself_comes_one_by_one_the_most_urgent_first_and_rests_after_a_failure()
    {
        List<string> seen = [];
        var views = new AutomaticViews();
        // The second hero is refused by TryTake because the first still waits, so it is shown
        // once. The lowest number goes first: 0, 5, 7.
        foreach (var (name, priority) in new[] { ("hero", 7), ("level", 5), ("hero", 7), ("eviction", 0) })
        {
            if (views.TryTake(name))
                views.Add(name, priority, () => seen.Add(name));
        }
        Assert.True(views.ShowNext());
        Assert.Equal(["eviction"], seen);
        while (views.ShowNext()) { }
        Assert.Equal(["eviction", "level", "hero"], seen);

        Assert.True(views.TryTake("reward"));
        views.Rest("reward");
        // After 250 seconds the name still rests, after 310 it can be taken again.
        Clock.Advance(250);
        Frames(1);
        Assert.False(views.TryTake("reward"));
        Clock.Advance(60);
        Frames(1);
        Assert.True(views.TryTake("reward"));
    }
}
