namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>While the player's squad digs in a depot: for how long, and what it has by now.</summary>
sealed class DiggingLine : ReadingLine, IUpdated
{
    readonly Sign sign = new("mine", 22) { Colour = Palette.Quiet };
    readonly Label text = new() { Name = "Digging", HasEdge = true };
    WarDepotOccupant? squad;
    (long Seconds, long Load) shown;

    public DiggingLine()
    {
        (Height, Spacing) = (28, 8);
        AddChildren(sign, text);
    }

    public void Load(WarDepotData depot)
    {
        squad = depot.Occupants.Values.FirstOrDefault(each => each.IsOwn() && each.Slot == 0);
        shown = default;
        Update();
    }

    public void Update()
    {
        var state = squad?.GetCurrentState();
        sign.Active = text.Active = state is { Name: WarDepotOccupantState.Mining } && !state.IsExpired();
        if (!text.Active)
            return;
        var load = squad!.Resources.Sum(goods =>
            (long)(Math.Clamp(squad.GetMiningResourceState(goods.Key)?.GetNormalizedProgress() ?? 0, 0, 1) * goods.Value.Count));
        var now = (state!.GetRemainingTime() / 1000, load);
        if (now == shown)
            return;
        shown = now;
        text.Phrase = Phrase.Key(
            "WAR_DEPOT_DIGGING",
            new Marked(TimeUtility.TimeToDisplayStringConverter(shown.Seconds * 1000, true)),
            StringUtility.FancyFormatCompact(shown.Load));
    }
}
