namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Heroes;

public sealed class WhereToFindTests : InterfaceFixture
{
    readonly WhereToFindContentController places;
    readonly List<string?> picked = [];

    public WhereToFindTests() => places = Show(new WhereToFindContentController());

    [Fact]
    public void A_part_that_can_only_be_found_has_its_first_place_chosen_at_once()
    {
        Load("", "campaign_1_2", "campaign_1_3", "campaign_1_4");
        Assert.Equal([true, false, false], Marked);
        Rows[2].Click();
        Assert.Equal([false, false, true], Marked);
        Assert.Equal(["campaign_1_2", "campaign_1_4"], picked);

        // One that can be made waits for the player.
        Load("some_recipe", "campaign_2_1");
        Frames(1);
        Assert.Equal([false], Marked);
        Assert.Equal(2, picked.Count);
        // And who only wanted to look taps it once more.
        Rows[0].Click();
        Assert.Equal([true], Marked);
        Frames(1);
        Rows[0].Click();
        Assert.Equal([false], Marked);
        Assert.Equal(["campaign_2_1", null], picked[2..]);
    }

    List<WhereToFindElementController> Rows => [.. places.Object.FindAll<WhereToFindElementController>()];

    bool[] Marked => [.. Rows.Select(row => row.Selected)];

    void Load(string recipe, params string[] missions)
    {
        var part = Tuning.Map(
            ("Recipe", recipe),
            ("Locations", missions.Select(mission => Tuning.Map(("Location_Type", "Campaign"), ("Location", mission))).ToArray()));
        var parts = Tuning.Load(new Tables().HeroParts, "heroes_parts", Tuning.Map(("part", part)));
        places.Load(parts.Get("part")!, place => picked.Add(place?.Location));
    }
}
