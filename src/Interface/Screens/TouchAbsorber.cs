namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Catches taps below all parts of its object, so that they don't fall through, or above them, so that they don't reach them.
/// </summary>
public sealed class TouchAbsorber : Component
{
    /// <summary>The layer of the interface.</summary>
    const int Layer = 5;

    Button? lowest;
    Button? highest;

    public Event<TouchAbsorber> OnLowestTouch { get; } = new();

    public Event<TouchAbsorber> OnHighestTouch { get; } = new();

    /// <summary>Enough to cover any window from the middle of its object.</summary>
    public Vector2 Resolution { get; init; } = new(2048, 1536);

    public bool AbsorbLowestTouch
    {
        get;
        set
        {
            field = value;
            if (Object.Stage is not null)
                Switch(ref lowest, value, "Touch_Absorber_Lowest", OnLowestTouch, 0);
        }
    }

    public bool AbsorbHighestTouch
    {
        get;
        set
        {
            field = value;
            if (Object.Stage is not null)
                Switch(ref highest, value, "Touch_Absorber_Highest", OnHighestTouch, int.MaxValue);
        }
    }

    protected override void Created()
    {
        AbsorbLowestTouch = AbsorbLowestTouch;
        AbsorbHighestTouch = AbsorbHighestTouch;
    }

    void Switch(ref Button? absorber, bool on, string name, Event<TouchAbsorber> touched, int place)
    {
        if (absorber is null && !on)
            return;
        absorber ??= Make(name, touched, place);
        absorber.Active = on;
    }

    Button Make(string name, Event<TouchAbsorber> touched, int place)
    {
        var absorber = new Button
        {
            Name = name,
            Size = Resolution,
            IsFree = true,
            Clicked = () => touched.Raise(this),
            Children = [new Image { Place = Place.Fill, Colour = Colour.Clear }],
        };
        absorber.Object.Layer = Layer;
        absorber.Object.SetParent(Object);
        absorber.Object.SiblingIndex = place;
        return absorber;
    }
}
