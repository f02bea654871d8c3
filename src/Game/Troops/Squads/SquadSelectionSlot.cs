namespace Kelvarn.Troops;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>A place in a squad. What it looks like is up to the screen.</summary>
public abstract class SquadSelectionSlot : Button
{
    Action<SquadSelectionSlot>? onClick;

    protected SquadSelectionSlot(string slotKey)
    {
        (SlotKey, Name) = (slotKey, slotKey);
        Object.Add(new ButtonSFXController());
    }

    public string SlotKey { get; }

    /// <summary>Holds the card of whoever stands there; there is none where he is seen himself.</summary>
    public Holder? SquadCardContent { get; protected init; }

    /// <summary>Nobody stands there.</summary>
    public abstract bool Empty { get; set; }

    /// <summary>The next one goes here.</summary>
    public abstract bool Selected { get; set; }

    /// <summary>One of <see cref="PlatoonSlotType"/>; nothing in a place that the field of battle doesn't know.</summary>
    public virtual string Type { get; set; } = "";

    public void Load(Action<SquadSelectionSlot> clicked) => onClick = clicked;

    protected override void OnClick() => onClick?.Invoke(this);
}

/// <summary>A place in a row, with a card for whoever stands there.</summary>
public sealed class SquadCardSlot : SquadSelectionSlot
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

    public SquadCardSlot(string slotKey) : base(slotKey)
    {
        Size = new(Wide, Tall);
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

    public override bool Empty
    {
        get => emptyFrame.Active;
        set => emptyFrame.Active = value;
    }

    public override bool Selected
    {
        get => selectedFrame.Active;
        set => selectedFrame.Active = value;
    }

    public override string Type
    {
        get => base.Type;
        set
        {
            base.Type = value;
            role.Phrase = value.Length == 0 ? "" : Phrase.Key($"SLOT_TYPE_{value.ToUpperInvariant()}");
        }
    }
}
