namespace Kelv.Systems;

using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Shows one bar at an edge of the window, by its name. The one before it goes out meanwhile.</summary>
public abstract class HudSystem<TSystem, THud> : SystemComponent<TSystem>
    where TSystem : HudSystem<TSystem, THud>
    where THud : HudBar
{
    public const string genericHud = "genericHud";
    public const string battleHud = "battleHud";
    public const string lod3Hud = "lod3Hud";

    /// <summary>Over what the scene shows, under every screen.</summary>
    const int SortOrder = 100;

    readonly HudSlot<THud> slot;

    protected HudSystem()
    {
        var place = new Column();
        slot = new HudSlot<THud>(place);
        Children = [new Canvas { Name = "Bars", SortOrder = SortOrder, Children = [place] }];
    }

    /// <summary>What the bars of this edge are called.</summary>
    protected abstract string Kind { get; }

    public IReadOnlyList<HudDefinition<THud>> HUDs { get; init; } = [];

    public THud? CurrentHud => slot.Current;

    public THud ShowHUD(string HUDName, bool skipAnimation = false)
    {
        var definition = HUDs.FirstOrDefault(hud => hud.Name == HUDName)
            ?? throw new ArgumentException($"Could not load {Kind} [{HUDName}]: This prefab is not defined in the {Kind}System.");
        return slot.Show(definition, skipAnimation);
    }

    public void HideCurrentHUD(bool skipAnimation = false) => slot.Hide(skipAnimation);

    /// <summary>Hides the bar at once, without another taking its place.</summary>
    public void SuppressCurrentHUD() => CurrentHud?.Active = false;

    public void UnSuppressCurrentHUD() => CurrentHud?.Active = true;
}

/// <summary>Shows the bar at the top of the window.</summary>
public sealed class TopHudSystem : HudSystem<TopHudSystem, TopHud>
{
    public TopHudSystem() => HUDs =
    [
        new(genericHud, () => new GenericTopHudController(), HudBehavior.Deactivate),
        new(battleHud, () => new BattleTopHudController()),
        new(lod3Hud, () => new LOD3TopHudController()),
    ];

    protected override string Kind => "TopHUD";
}

/// <summary>Shows the bar at the foot of the window.</summary>
public sealed class BottomHudSystem : HudSystem<BottomHudSystem, BottomHud>
{
    public BottomHudSystem() => HUDs =
    [
        new(genericHud, () => new GenericBottomHudController(), HudBehavior.Deactivate),
        new(battleHud, () => new BattleBottomHudController()),
        new(lod3Hud, () => new LOD3BottomHudController()),
    ];

    protected override string Kind => "BottomHUD";

    public void ToggleBadges(bool active) => CurrentHud?.ToggleBadges(active);
}
