namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// A lane of a depot as it lies in the picture: a tap on it chooses it. Where the player's squad digs it tells for how long, and what
/// the squad has by now.
/// </summary>
public sealed class WarDepotNodeController : Button, IUpdated
{
    readonly Sign arrow = new("down", 44) { Place = Place.Top, Colour = Palette.Amber, Active = false };

    /// <summary>At the mouth of its tunnel.</summary>
    readonly Label digging = new("", TextKind.Value)
    {
        Name = "Digging", Place = Place.FillTop, Position = new(0, -12), Height = 54, Align = Anchor.Center, HasEdge = true, Active = false,
    };
    Action<int>? action;
    WarDepotOccupant? own;
    (long Seconds, long Load) shown;

    public WarDepotNodeController()
    {
        (Grow, Clicked) = (new(1, 0), OnWarDepotNodeClicked);
        Object.Add(new Image { Colour = Colour.Clear });
        AddChildren(arrow, digging);
    }

    public required int Index { get; init; }

    public void Load(Action<int> nodeAction)
    {
        action = nodeAction;
        ShowArrow(false);
    }

    /// <summary>The player's squad, if it digs here.</summary>
    public void ShowDigging(WarDepotOccupant? squad)
    {
        own = squad is { Slot: 0 } ? squad : null;
        shown = default;
        Update();
    }

    public void Update()
    {
        var state = own?.GetCurrentState();
        digging.Active = state is { Name: WarDepotOccupantState.Mining } && !state.IsExpired();
        if (!digging.Active)
            return;
        var load = own!.Resources.Sum(goods =>
            (long)(Math.Clamp(own.GetMiningResourceState(goods.Key)?.GetNormalizedProgress() ?? 0, 0, 1) * goods.Value.Count));
        var now = (state!.GetRemainingTime() / 1000, load);
        if (now == shown)
            return;
        shown = now;
        digging.Phrase = Phrase.Key(
            "WAR_DEPOT_DIGGING",
            new Marked(TimeUtility.TimeToDisplayStringConverter(shown.Seconds * 1000, true)),
            StringUtility.FancyFormatCompact(shown.Load));
    }

    public void ShowArrow(bool show) => arrow.Active = show;

    public void OnWarDepotNodeClicked() => action?.Invoke(Index);
}
