namespace Kelvarn.Troops;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Lets a card be pulled upwards out of its row, into a place of the squad.</summary>
sealed class CardDrag : Component, IPointerDragged
{
    Element? pulled;

    /// <summary>Another card like this one, which follows the pointer.</summary>
    public required Func<Element> Copy { get; init; }

    public required Action Begun { get; init; }

    /// <summary>Told over which place it was let go, if over any.</summary>
    public required Action<SquadSelectionSlot?> Dropped { get; init; }

    /// <summary>Sideways goes the row.</summary>
    public bool TakesDrag(Vector2 way) => way.Y > MathF.Abs(way.X);

    // The row behind it stops under the finger.
    public void DragAwaited(PointerEvent pointer) => Object.FindAbove<ScrollView>()?.DragAwaited(pointer);

    public void DragStarted(PointerEvent pointer)
    {
        if (!pointer.IsPrimary || !TakesDrag(pointer.Place - pointer.PressPlace) || Object.FindAbove<Overlay>() is not { } screen)
            return;
        pulled = Copy();
        // It doesn't hide from the pointer what lies below it.
        pulled.Object.Add(new Group { TakesPointer = false });
        pulled.Place = new(Vector2.Zero, Vector2.Zero, new(0.5f, 0.3f));
        screen.AddChildren(pulled);
        Begun();
    }

    public void Dragged(PointerEvent pointer)
    {
        if (pulled is { IsAlive: true } card && card.Object.Parent?.Box is { } around && Pointers.Current.Locate(pointer.Place, around) is { } place)
            card.Position = place - around.Area.Min;
    }

    public void DragEnded(PointerEvent pointer)
    {
        if (pulled is null)
            return;
        Leave();
        Dropped(pointer.Hit?.FindAbove<SquadSelectionSlot>());
    }

    /// <summary>The card has gone from its row, or its screen has closed: it falls out of the hand, and no place waits for it any more.</summary>
    protected override void Deactivated()
    {
        if (pulled is null)
            return;
        Leave();
        Dropped(null);
    }

    void Leave()
    {
        pulled?.Object.Destroy();
        pulled = null;
    }
}
