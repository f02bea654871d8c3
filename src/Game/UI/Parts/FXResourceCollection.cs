namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Lets goods that the player has taken in fly to their counters at the top of the window.</summary>
public sealed class FXResourceCollection : SystemComponent<FXResourceCollection>
{
    const int Pieces = 9;
    const float FlightTime = 0.75f;

    /// <summary>Seconds between two that set out.</summary>
    const float Interval = 0.05f;

    static readonly Plate disc = new() { Top = Palette.LightSteel, Bottom = Palette.DarkSteel, Radius = 17, Edge = Palette.Edge };

    readonly Dictionary<string, TopHudSmallDial> counters = [];

    public IEnumerable<TopHudSmallDial> Counters
    {
        init
        {
            foreach (var counter in value)
                counters.Add(counter.Item, counter);
        }
    }

    /// <param name="from">A point of the window, from its lower left.</param>
    public void CollectResource(string resourceType, Vector2 from)
    {
        if (!counters.TryGetValue(resourceType, out var counter))
            return;
        counter.Expect(FlightTime);
        var way = Vector2.Distance(from, PlaceOf(counter));
        for (var i = 0; i < Pieces; i++)
        {
            var piece = new Image(disc) { Size = new(34), IsFree = true, TakesPointer = false };
            piece.AddChildren(new Sign(Goods.SignOf(resourceType), 22) { Colour = Goods.ColourOf(resourceType) });
            AddChildren(piece);
            // To the left and to the right in turn, ever wider, and never far from the way when that is short.
            var bend = (i % 2 == 0 ? 1 : -1) * (0.03f + i * 0.012f) * way;
            Send(piece, from, counter, bend, i * Interval);
        }
    }

    static Vector2 PlaceOf(Element counter) => new(counter.Object.Position.X, counter.Object.Position.Y);

    static void Send(Element piece, Vector2 from, Element counter, float bend, float delay)
    {
        piece.Object.Position = new(from, 0);
        var flight = Tweens.Run(piece, FlightTime, share =>
        {
            var to = PlaceOf(counter);
            var across = Vector2.Normalize(new Vector2(to.Y - from.Y + 0.01f, from.X - to.X));
            var aside = across * bend * MathF.Sin(share * MathF.PI);
            piece.Object.Position = new(Vector2.Lerp(from, to, share) + aside, 0);
            piece.Scale = new(1 - share * 0.35f);
        });
        flight.Ease = Eases.In;
        flight.Delay = delay;
        flight.Completed = () =>
        {
            piece.Object.Destroy();
            Tweens.Cancel(counter);
            Tweens.Value(counter, 1.12f, 1, 0.2f, scale => counter.Scale = new(scale));
        };
    }
}
