namespace Kelvarn.Troops;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>A place in a squad, with a card for whoever stands there.</summary>
public sealed class SquadSelectionSlot : Button
{
    public const float Tall = 140, Wide = 138;

    static readonly Plate free = new()
    {
        Top = Palette.Shade(46),
        Bottom = Palette.Shade(58),
        Cut = 12,
        Edge = Palette.Text.Fade(0.45f),
    };

    readonly Image emptyFrame;
    readonly Image selectedFrame;
    readonly Label role;
    Action<SquadSelectionSlot>? onClick;

    public SquadSelectionSlot(string slotKey)
    {
        (SlotKey, Name, Size) = (slotKey, slotKey, new(Wide, Tall));
        Object.Add(new ButtonSFXController());
        AddChildren(
            emptyFrame = new Image(free)
            {
                Inset = 0,
                Children =
                [
                    new Sign("plus", 52) { Position = new(0, 14) },
                    role = new Label("", TextKind.Caption) { Place = Place.FillBottom, Position = new(0, 10), Size = new(-12, 24), Align = Anchor.Center },
                ],
            },
            SquadCardContent = new Holder { Inset = 0 },
            selectedFrame = new Image(Plates.Chosen) { Inset = -3, TakesPointer = false, Active = false });
    }

    public string SlotKey { get; }

    /// <summary>Holds the card.</summary>
    public Holder SquadCardContent { get; }

    public bool Empty
    {
        get => emptyFrame.Active;
        set => emptyFrame.Active = value;
    }

    public bool Selected
    {
        get => selectedFrame.Active;
        set => selectedFrame.Active = value;
    }

    /// <summary>One of <see cref="PlatoonSlotType"/>; nothing in a place that the field of battle doesn't know.</summary>
    public string Type
    {
        get;
        set
        {
            field = value;
            role.Phrase = value.Length == 0 ? "" : Phrase.Key($"SLOT_TYPE_{value.ToUpperInvariant()}");
        }
    } = "";

    public void Load(Action<SquadSelectionSlot> clicked) => onClick = clicked;

    protected override void OnClick() => onClick?.Invoke(this);
}
