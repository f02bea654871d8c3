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

    readonly Dictionary<string, THud> kept = [];
    readonly Column place;
    HudDefinition<THud>? current;

    protected HudSystem() => Children = [new Canvas { Name = "Bars", SortOrder = SortOrder, Children = [place = new Column()] }];

    /// <summary>What the bars of this edge are called.</summary>
    protected abstract string Kind { get; }

    public IReadOnlyList<HudDefinition<THud>> HUDs { get; init; } = [];

    public THud? CurrentHud { get; private set; }

    public THud ShowHUD(string HUDName, bool skipAnimation = false)
    {
        if (CurrentHud is { IsAlive: true } shown && current!.Name == HUDName)
            return shown;
        var definition = HUDs.FirstOrDefault(hud => hud.Name == HUDName)
            ?? throw new ArgumentException($"Could not load {Kind} [{HUDName}]: This prefab is not defined in the {Kind}System.");
        var next = kept.GetValueOrDefault(HUDName) is { IsAlive: true } old ? old : Make(definition);
        HideCurrentHUD(skipAnimation);
        next.Active = true;
        (CurrentHud, current) = (next, definition);
        next.IsInteractable = false;
        next.AnimateIn(skipAnimation);
        return next;
    }

    public void HideCurrentHUD(bool skipAnimation = false)
    {
        var hud = CurrentHud;
        (CurrentHud, current) = (null, null);
        if (hud is { IsAlive: true })
            hud.AnimateOut(skipAnimation);
    }

    /// <summary>Hides the bar at once, without another taking its place.</summary>
    public void SuppressCurrentHUD() => CurrentHud?.Active = false;

    public void UnSuppressCurrentHUD() => CurrentHud?.Active = true;

    THud Make(HudDefinition<THud> definition)
    {
        var hud = definition.Template();
        place.AddChildren(hud);
        hud.AnimateOut(true);
        if (definition.DeselectBehavior == HudBehavior.Deactivate)
            kept[definition.Name] = hud;
        hud.OnAnimateInComplete.Subscribe(this, arrived => arrived.IsInteractable = arrived == CurrentHud);
        hud.OnAnimateOutComplete.Subscribe(this, gone =>
        {
            if (gone == CurrentHud)
                return;
            if (definition.DeselectBehavior == HudBehavior.Destroy)
                gone.Object.Destroy();
            else
                gone.Active = false;
        });
        return hud;
    }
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
