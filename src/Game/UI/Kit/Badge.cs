namespace Kelvarn.UI;

using System.Globalization;
using Kelvarn.Engine;

/// <summary>A red dot with the number of things that wait; gone when none do. It sits on the corner of what it belongs to.</summary>
public sealed class Badge : Element
{
    readonly Label number;
    int count = -1;

    public Badge()
    {
        Place = new(new(1), new(1), new(0.5f));
        Position = new(-8, -4);
        Size = new(24);
        IsFree = true;
        Object.Add(new Image(Plates.Badge) { TakesPointer = false });
        AddChildren(number = new Label("", TextKind.Caption) { Inset = 3, Align = Anchor.Center, FontSize = 15, Colour = Colour.White });
        Count = 0;
    }

    public int Count
    {
        get => count;
        set
        {
            if (count == value)
                return;
            count = value;
            number.Value = value > 99 ? "99+" : value.ToString(CultureInfo.CurrentCulture);
            Active = value > 0;
        }
    }
}
