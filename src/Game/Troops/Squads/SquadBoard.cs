namespace Kelvarn.Troops;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>What screens of squads have in common: the court in which one stands, and below it the lists of those who can join it.</summary>
sealed class SquadBoard : VerticalLayout
{
    readonly Holder court = new();
    readonly Holder note = new() { Active = false };
    readonly ContentDirector squad;

    /// <param name="height">Of the court.</param>
    /// <param name="squadHeight">How much of it, from below, the squad has for itself.</param>
    /// <param name="field">Where the squad stands in one row; inside the player's gate when there is none.</param>
    public SquadBoard(float height, float squadHeight, Element? field = null)
    {
        (Place, court.Height) = (Place.Fill, height);
        court.AddChildren(field ?? new CourtWindow("Gate") { Inset = 0 });
        court.AddChildren(new Holder
        {
            Place = Place.FillBottom,
            Height = squadHeight,
            Children = [squad = new ContentDirector { Definitions = [new("squad", () => new SquadSelectionContent(isLine: field is not null))] }],
        });
        AddChildren(court, note, new Holder { Grow = new(0, 1), Children = [Lists] });
    }

    /// <summary>"heroes", "troops" and "support".</summary>
    public ContentDirector Lists { get; } = new()
    {
        Definitions =
        [
            new("heroes", () => new HeroCardListController()),
            new("troops", () => new TroopCardListController()),
            new("support", () => new TroopCardListController()),
        ],
    };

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

    /// <summary>Lists the troops for one type of places. Whoever is tapped joins the squad.</summary>
    /// <param name="troopUsed">Raised when one enters or leaves the squad: with its key, and whether it enters.</param>
    public void ListTroops(string type, SquadSelectionContent chosen, Event<(string TroopKey, bool IsAdd)> troopUsed) => Lists
        .LoadContentLegacy<TroopCardListController>(type == TroopDefinition.FrontTroop ? "troops" : "support")!
        .Load(type, (name, level, tier) => chosen.SelectTroop(name, level, tier), troopUsed, chosen.SelectedDataSlots.Values);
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
