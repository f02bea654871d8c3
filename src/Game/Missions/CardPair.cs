namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Two cards side by side in a list whose other rows are whole ones. The last may stand alone.</summary>
sealed class CardPair<TCard> : ReadingLine where TCard : Element
{
    readonly TCard first;
    readonly TCard second;
    readonly Element gap = new Holder { Grow = new(1, 0) };

    public CardPair(Func<TCard> make)
    {
        (first, second) = (make(), make());
        (Height, Spacing) = (first.Height, 8);
        first.Grow = second.Grow = new(1, 0);
        AddChildren(first, second, gap);
    }

    /// <summary>One that stands alone takes the whole row.</summary>
    public bool FillsRow { private get; init; }

    public void Load<TItem>(TItem one, TItem? other, Action<TCard, TItem> fill) where TItem : class
    {
        fill(first, one);
        (second.Active, gap.Active) = (other is not null, other is null && !FillsRow);
        if (other is not null)
            fill(second, other);
    }
}
