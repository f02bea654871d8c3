namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A place in a lane, as a dot: whose squad stands there, or whether one could.</summary>
sealed class PlaceDot : Element
{
    static readonly Plate free = Disc(Palette.Shade(50), Palette.DarkGrey);

    static readonly Dictionary<Side, Plate> taken = Enum.GetValues<Side>().ToDictionary(side => side, side => Disc(side.ToColour(), Palette.Edge));

    readonly Image disc;
    readonly Sign plus;

    public PlaceDot()
    {
        Size = new(22);
        AddChildren(disc = new Image(free) { Place = Place.Fill, TakesPointer = false }, plus = new Sign("plus", 16) { Active = false });
    }

    /// <summary>The places of a lane.</summary>
    public static PlaceDot[] OfLane() => [.. Enumerable.Range(0, Definitions.WarDepotDefinition.SLOT_MAX).Select(_ => new PlaceDot())];

    public static void Show(IReadOnlyList<PlaceDot> dots, WarDepotData depot, int lane)
    {
        var first = depot.TryGetOccupant(lane, 0, out var found) ? found.GetSide() : (Side?)null;
        foreach (var (slot, dot) in dots.Index())
            dot.Show(depot.TryGetOccupant(lane, slot, out var squad) ? squad.GetSide() : null, first);
    }

    /// <param name="side">Nothing where nobody stands.</param>
    /// <param name="first">Who holds the lane: nobody joins an enemy.</param>
    void Show(Side? side, Side? first)
    {
        disc.Sprite = side is { } own ? taken[own] : free;
        plus.Active = side is null && first != Side.Enemy;
        plus.Colour = first is Side.Own or Side.Ally ? Palette.Text : Palette.DarkGrey;
    }

    static Plate Disc(Colour colour, Colour edge) => new() { Top = colour, Bottom = Colour.Mix(colour, Colour.Black, 0.2f), Radius = 11, Edge = edge };
}
