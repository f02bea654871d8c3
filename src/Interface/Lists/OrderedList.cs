namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>A list that fills its page, below the choice of its order.</summary>
public sealed class OrderedList : VerticalLayout
{
    public OrderedList(Choice order, Element list)
    {
        Place = Place.Fill;
        (order.Name, order.Grow) = ("Order", new(1, 0));
        AddChildren(
            new ReadingLine { Padding = new Edges(12, 10, 12, 4), Children = [order] },
            new Holder { Grow = new(0, 1), Children = [list] });
    }
}
