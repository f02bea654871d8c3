/*
 * Tests the system that shows bars at the edges of the window. A definition gives each bar a name,
 * an edge and what becomes of it when it is hidden. Showing a bar takes the place of the one at
 * the same edge and leaves the other edge alone. The second test ties a bar's size to the safe
 * area.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.UI;
using XKCore;

public sealed class HudTests : GameFixture
{
    [Fact]
    public void Each_edge_has_a_bar_of_its_own_which_is_found_by_its_name()
    {
        var system = Stage.Instantiate(() => new HudSystem
        {
            HUDs =
            [
                new(HudSystem.mainTopHud, () => new Plain(), HudSystem.HUDType.Top, HudBehavior.Deactivate),
                new(HudSystem.lod3TopHud, () => new Plain(), HudSystem.HUDType.Top),
                new(HudSystem.mainBottomHud, () => new Plain(), HudSystem.HUDType.Bottom),
            ],
        });
        var top = system.ShowHUD(HudSystem.mainTopHud);
        var bottom = system.ShowHUD(HudSystem.mainBottomHud);
        var other = system.ShowHUD(HudSystem.lod3TopHud);
        // The second top bar displaces the first, which is only deactivated, as its definition
        // asks.
        Assert.Equal([false, true, true], new[] { top, bottom, other }.Select(hud => hud.Active));
        // Hiding by name needs a bar that is showing: mainTopHud is known but displaced, so it
        // throws just as an unknown name does.
        Assert.Throws<ArgumentException>(() => system.HideHUD(HudSystem.mainTopHud));
        Assert.Throws<ArgumentException>(() => system.ShowHUD("unheard of"));

        system.SuppressCurrentHUD(HudSystem.HUDType.Bottom);
        Assert.Equal((false, true), (bottom.Active, other.Active));
        system.UnSuppressCurrentHUD();
        system.HideHUD(HudSystem.lod3TopHud);
        // lod3TopHud has no Deactivate in its definition, so hiding it ends its life.
        Assert.Equal((true, false), (bottom.Active, other.IsAlive));
        // The deactivated bar was kept, so the same object comes back.
        Assert.Same(top, system.ShowHUD(HudSystem.mainTopHud));
        system.HideHUD(top);
        Assert.False(top.Active);
        system.ShowHUD(HudSystem.mainTopHud);
        // Without an edge given, both bars go: the top one sleeps, the bottom one is destroyed.
        system.HideCurrentHUD();
        Assert.Equal((false, false), (top.Active, bottom.IsAlive));
    }

    [Fact]
    public void Bars_keep_to_what_can_be_seen_of_the_window()
    {
        var system = Stage.Instantiate(() => new HudSystem
        {
            HUDs = [new("wide", () => new Plain { Place = Place.Fill }, HudSystem.HUDType.Top)],
        });
        var hud = system.ShowHUD("wide");
        Frames(1);
        var whole = hud.Box.ActualSize;
        Window.SafeArea = new(new(0, 0), Window.Size * new System.Numerics.Vector2(1, 0.9f));
        Frames(1);
        Assert.Equal(whole.Y * 0.9f, hud.Height, 0.1f);
        // An area twice the window's size is cut to the window, so the bar is whole again.
        Window.SafeArea = new(new(0, 0), Window.Size * 2);
        Frames(1);
        Assert.Equal(whole, hud.Box.ActualSize);
    }

    sealed class Plain : AnimatedHud;
}
