/*
 * Feeds a home player new values through Tell and OnPlayerUpdate, lets frames pass so that the top
 * HUD can follow, and compares the texts found beneath its named parts.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>The bars tell what the service says about the player.</summary>
public sealed class HudBarTests : HomeGame
{
    [Fact]
    public void Whoever_comes_as_a_VIP_is_shown_as_one_at_once_and_gold_runs_to_its_new_amount()
    {
        Tell(("vip_ts", Manager.ServerNowUtc + 60_000), ("inv_vip", 100));
        var bar = Stage.Instantiate(() => new TopHudSystem()).ShowHUD(TopHudSystem.genericHud);
        Frames(20, seconds: 0.1);
        Assert.Equal(["2", "200"], Texts(bar, "VIPLevel", "gold"));

        var own = Manager.LocalPlayer!;
        own.OnPlayerUpdate(own.Info with { Meta = 50 }, null, null, null, null);
        Tell(("vip_ts", 0L));
        Frames(4, seconds: 0.1);
        // After 0.4 seconds gold must lie strictly between the old 200 and the new 50, which shows
        // that it counts down instead of jumping.
        Assert.InRange(int.Parse(Texts(bar, "gold").Single()), 51, 199);
        Frames(20, seconds: 0.1);
        // The level of a VIP who is none any more is hidden.
        Assert.Equal(["50"], Texts(bar, "VIPLevel", "gold"));
    }

    static IEnumerable<string> Texts(TopHud bar, params string[] names) =>
        bar.Object.FindAll<Text>().Where(text => names.Any(name => IsBelow(text.Object, name))).Select(text => text.Value);

    /// <summary>
    /// Climbs from parent to parent, so a text is found at whatever depth it lies beneath the named
    /// part.
    /// </summary>
    static bool IsBelow(SceneObject? part, string name) => part is not null && (part.Name == name || IsBelow(part.Parent, name));
}
