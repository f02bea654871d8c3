/*
 * Keeps one slot for each edge of the window and fills the slots by name. ShowHUD finds the name
 * in HUDs, and the definition's Type picks the slot, which does the showing and hiding. The slots
 * share one holder on one canvas, so fitting that holder to the safe area fits the bars together.
 * Update repeats the fit when the safe area differs from the one last applied.
 */
namespace XKCore;

using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>What bars need of the game that they are shown in: nothing yet.</summary>
public interface IHudSystemDriver;

public sealed class HudSystemDriverDefault : IHudSystemDriver;

/// <summary>Shows one bar at the top of the window and one at its foot, by their names.</summary>
public sealed class HudSystem : StudioSystem<HudSystem, IHudSystemDriver>, IUpdated
{
    public const string mainTopHud = "mainTopHud";
    public const string mainBottomHud = "mainBottomHud";
    public const string lod3TopHud = "lod3TopHud";
    public const string lod3BottomHud = "lod3BottomHud";

    /// <summary>Over what the scene shows, under every popup.</summary>
    const int SortOrder = 100;

    readonly Canvas canvas;
    readonly Holder safeAreaHudRect = new();
    readonly HudSlot<AnimatedHud>[] slots;
    Area lastSafeArea;

    public HudSystem()
    {
        slots = [.. Enum.GetValues<HUDType>().Select(_ => new HudSlot<AnimatedHud>(safeAreaHudRect))];
        Children = [canvas = new Canvas { Name = "Bars", SortOrder = SortOrder, Children = [safeAreaHudRect] }];
        ApplySafeArea();
    }

    /// <summary>
    /// The values index the slots, so they must run from 0 without gaps: Top is slot 0, Bottom slot
    /// 1.
    /// </summary>
    public enum HUDType
    {
        Top,
        Bottom,
    }

    public static HudSystem Instance => Game.Current.Get<HudSystem>();

    public IReadOnlyList<HUDDefinition> HUDs { get; init; } = [];

    IEnumerable<AnimatedHud> Shown => slots.Select(slot => slot.Current).OfType<AnimatedHud>();

    public AnimatedHud ShowHUD(string HUDName, bool skipAnimation = false)
    {
        // The first definition with the name wins, and an unknown name throws before a slot is
        // touched.
        var definition = HUDs.FirstOrDefault(hud => hud.Name == HUDName) ?? throw new ArgumentException(
            $"Could not load AnimatedHUD [{HUDName}]: This prefab is not defined in the HUDSystem.");
        return slots[(int)definition.Type].Show(definition, skipAnimation);
    }

    public void HideHUD(string HUDName, bool skipAnimation = false)
    {
        // Searches the slots, not the definitions, so a defined name whose bar isn't current
        // throws too.
        var slot = slots.FirstOrDefault(slot => slot.Current is not null && slot.CurrentName == HUDName)
            ?? throw new ArgumentException($"Could not find and hide AnimatedHUD [{HUDName}]");
        slot.Hide(skipAnimation);
    }

    public void HideHUD(AnimatedHud animatedHud, bool skipAnimation = false)
    {
        // A bar that no slot holds is animated out directly, where the overload by name would
        // throw.
        if (slots.FirstOrDefault(slot => slot.Current == animatedHud) is { } slot)
            slot.Hide(skipAnimation);
        else
            animatedHud.AnimateOut(skipAnimation);
    }

    public void HideCurrentHUD(bool skipAnimation = false)
    {
        foreach (var slot in slots)
            slot.Hide(skipAnimation);
    }

    /// <summary>Hides the bars at once, without others taking their place: all, or those of one edge.</summary>
    public void SuppressCurrentHUD(HUDType? type = null) => Switch(type, false);

    public void UnSuppressCurrentHUD(HUDType? type = null) => Switch(type, true);

    public void ToggleBadges(bool active)
    {
        foreach (var hud in Shown)
            hud.ToggleBadges(active);
    }

    public void DisableUIInput() => canvas.TakesPointer = false;

    public void EnableUIInput() => canvas.TakesPointer = true;

    public void Update()
    {
        if (Stage.Current.Window.SafeArea != lastSafeArea)
            ApplySafeArea();
    }

    /// <summary>Keeps the bars where the window really can be seen.</summary>
    public void ApplySafeArea()
    {
        var window = Stage.Current.Window;
        lastSafeArea = window.SafeArea;
        // Such an area would stretch the holder past the window, so the holder fills the window
        // instead.
        var isTooLarge = lastSafeArea.Width > window.Size.X || lastSafeArea.Height > window.Size.Y;
        // Corners become shares of the window: in one of 1000 by 2000, an area from (0, 100) to
        // (1000, 1900) gives (0, 0.05) and (1, 0.95).
        safeAreaHudRect.Place = isTooLarge
            ? Place.Fill
            : new(lastSafeArea.Min / window.Size, lastSafeArea.Max / window.Size, Place.Fill.Pivot);
    }

    /// <summary>
    /// Reaches just the bars that are current now and stores nothing for those shown later; null
    /// takes both edges.
    /// </summary>
    void Switch(HUDType? type, bool active)
    {
        foreach (var edge in Enum.GetValues<HUDType>().Where(edge => type is null || type == edge))
            slots[(int)edge].Current?.Active = active;
    }
}
