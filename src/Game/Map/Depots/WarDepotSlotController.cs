/*
 * Shows one place of a lane as a captioned card with portrait, name and power, and passes a tap on
 * to the action it was given. On each refresh WarDepotSlotsController calls Load for the action
 * and UpdateSlot for the content, then marks the chosen place with ShowArrow. The slot doesn't
 * decide whether it can be chosen: a refusal popup reaches it as an ordinary action.
 */
namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A place in a lane: what one does there, who stands in it, and how strong he is.</summary>
public sealed class WarDepotSlotController : Button
{
    public const float Tall = 118;

    /// <summary>
    /// Height of the strip above the card. Of 118 it leaves 92, enough for the portrait of 80 and
    /// its distance of 6 from the bottom.
    /// </summary>
    const float Caption = 26;

    readonly Label labelText;
    readonly Label nameText;
    readonly Label powerText;
    readonly CombatantFace heroImage;
    readonly Image nobody;
    readonly Image arrow;
    Action? action;
    /// <summary>
    /// The portrait is only rebuilt for another squad, while name and power follow every update. An
    /// emptied place keeps the number, so the same squad coming back just has its hidden portrait
    /// shown again.
    /// </summary>
    long shownSquad;

    public WarDepotSlotController()
    {
        (Height, Grow) = (Tall, new(1, 0));
        Box.Preferred = new(0, -1);
        Object.Add(new ButtonSFXController());
        Clicked = OnWarDepotSlotClicked;
        AddChildren(
            new Image { Place = Place.Fill, Colour = Colour.Clear },
            labelText = new Label("", TextKind.Caption) { Place = Place.FillTop, Size = new(-4, Caption), InCapitals = true },
            new Image(Plates.Card) { Inset = new(0, Caption, 0, 0), TakesPointer = false },
            nobody = new Image(Plates.Row)
            {
                Place = Place.BottomLeft, Position = new(6, 6), Size = new(80), TakesPointer = false,
                Children = [new Sign("person", 42) { Colour = Palette.DarkGrey }],
            },
            heroImage = new CombatantFace(isRight: false) { Place = Place.BottomLeft, Position = new(6, 6), Size = new(80), Active = false },
            nameText = new Label("", TextKind.Value) { Place = Place.FillBottom, Position = new(43, 48), Size = new(-98, 28) },
            new Sign("power", 20) { Place = Place.BottomLeft, Position = new(92, 19), Colour = Palette.Amber },
            powerText = new Label { Place = Place.FillBottom, Position = new(55, 14), Size = new(-122, 30) },
            arrow = new Image(Plates.Chosen) { Inset = new(0, Caption, 0, 0), TakesPointer = false, Active = false });
    }

    public void Load(Action slotAction)
    {
        action = slotAction;
        // Takes the mark away, so the owner has to mark the chosen slot again after each Load.
        ShowArrow(false);
    }

    /// <param name="miningNode">Whoever stands there digs.</param>
    public void UpdateSlot(WarDepotOccupant? occupant, bool miningNode)
    {
        labelText.Phrase = Phrase.Key(miningNode ? "WAR_DEPOT_MINING_SLOT" : "WAR_DEPOT_REINFORCEMENT_SLOT");
        (nobody.Active, heroImage.Active, nameText.Active) = (occupant is null, occupant is not null, occupant is not null);
        powerText.Phrase = Phrase.Key("WAR_DEPOT_OCCUPANT_POWER", occupant is null ? "?" : StringUtility.FancyFormat(occupant.DefensePower));
        if (occupant is null)
            return;
        nameText.Phrase = occupant.GetName();
        if (shownSquad != occupant.SquadId)
            heroImage.Show(occupant.ToCombatant());
        shownSquad = occupant.SquadId;
    }

    public void ShowArrow(bool show)
    {
        arrow.Active = show;
        labelText.Colour = show ? Palette.Amber : Palette.Quiet;
    }

    /// <summary>
    /// Looks the action up at the tap, so Load can exchange it without wiring Clicked again.
    /// </summary>
    public void OnWarDepotSlotClicked() => action?.Invoke();
}
