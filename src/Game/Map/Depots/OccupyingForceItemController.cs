/*
 * Shows one lane as a card that can be loaded again and again. The constructor builds both the
 * sign for an empty lane and the face of an occupant, and Load switches between them, then sets
 * the dots, the name and the tap. What the face showed last is remembered, so that repeated loads
 * redraw it only when needed.
 */
namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>A lane of a depot: who holds it, and how many stand with him.</summary>
public sealed class OccupyingForceItemController : Button
{
    public const float Tall = 120;

    static readonly Plate chosen = new() { Top = Palette.LightSteel, Bottom = Palette.Steel, Cut = 12, Edge = Palette.Amber, EdgeWidth = 3 };

    readonly Image ground;
    readonly CombatantFace forceImage;
    readonly Image nobody;
    readonly Label forceNameText;
    /// <summary>
    /// The index of a dot is the slot it stands for.
    /// </summary>
    readonly PlaceDot[] slots = PlaceDot.OfLane();
    (long Squad, string Hero, Side Side) shown;

    public OccupyingForceItemController()
    {
        (Height, Grow) = (Tall, new(1, 0));
        ground = Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        AddChildren(
            nobody = new Image(Plates.Row)
            {
                Place = Place.TopLeft, Position = new(8, -8), Size = new(76), TakesPointer = false,
                Children = [new Sign("mine", 40) { Colour = Palette.DarkGrey }],
            },
            forceImage = new CombatantFace(isRight: false) { Place = Place.TopLeft, Position = new(8, -8), Size = new(76), Active = false },
            new VerticalLayout { Place = Place.TopRight, Position = new(-14, -9), Size = new(22, 74), Spacing = 4, Children = slots },
            forceNameText = new Label("", TextKind.Value) { Place = Place.FillBottom, Position = new(0, 5), Size = new(-16, 26) });
    }

    /// <param name="occupant">Who digs there, if anybody does.</param>
    /// <param name="nodeClickedAction">Without one it can't be tapped.</param>
    public void Load(WarDepotOccupant? occupant, WarDepotData warDepotData, int lane, Action? nodeClickedAction)
    {
        (Clicked, IsInteractable) = (nodeClickedAction, nodeClickedAction is not null);
        // Each load takes the mark away, so whoever wants the lane marked has to call ShowArrow
        // after Load.
        ShowArrow(false);
        PlaceDot.Show(slots, warDepotData, lane);
        (forceImage.Active, nobody.Active) = (occupant is not null, occupant is null);
        forceNameText.Phrase = occupant?.GetName() ?? Phrase.Key("WAR_DEPOT_FREE_LANE");
        forceNameText.Colour = occupant is null ? Palette.Quiet : Palette.Text;
        // The remembered face stays as it was. It is only hidden, so if the same squad comes back
        // it needs no new drawing.
        if (occupant is null)
            return;
        // News come all the time, and a face that is there already shall not blink.
        var now = (occupant.SquadId, occupant.GetFirstHero(), occupant.GetSide());
        // Squad, first hero and side decide together: squad 7 with another hero in front is drawn
        // anew, while a change in its health alone is not.
        if (shown != now)
            forceImage.Show(occupant.ToCombatant());
        shown = now;
    }

    /// <summary>
    /// The mark is the amber edge of another ground plate; nothing else on the card changes.
    /// </summary>
    public void ShowArrow(bool show) => ground.Sprite = show ? chosen : Plates.Card;
}
