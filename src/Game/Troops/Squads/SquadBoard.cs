namespace Kelvarn.Troops;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>What screens of squads have in common: the court in which one stands, and below it the lists of those who can join it.</summary>
sealed class SquadBoard : VerticalLayout
{
    const float CourtHeight = 500;

    readonly Holder court = new();
    readonly Holder note = new() { Active = false };
    readonly ContentDirector squad;

    public SquadBoard()
    {
        (Place, court.Height) = (Place.Fill, CourtHeight);
        court.AddChildren(
            new CourtWindow("Gate") { Inset = 0 },
            squad = new ContentDirector { Definitions = [new("squad", () => new SquadSelectionContent())] });
        AddChildren(court, note, new Holder { Grow = new(0, 1), Children = [Lists] });
    }

    public SquadLists Lists { get; } = new();

    /// <summary>What else is seen in the court.</summary>
    public IReadOnlyList<Element> Court
    {
        init => court.AddChildren([.. value]);
    }

    /// <summary>What stands between the squad and the lists.</summary>
    public Element Note
    {
        init
        {
            (note.Height, note.Active) = (56, true);
            value.Inset = new(14, 6);
            note.AddChildren(value);
        }
    }

    public SquadSelectionContent LoadSquad() => squad.LoadContentLegacy<SquadSelectionContent>("squad")!;
}

/// <summary>The last step of a squad screen.</summary>
sealed class SquadButton : ActionButton
{
    public SquadButton(string name, string icon, Phrase label, Action clicked)
    {
        (Name, Icon, IconSize, FontSize) = (name, icon, 32, 30);
        (Label, Clicked, Grow) = (label, clicked, new(1, 0));
    }
}
