namespace Kelvarn.Troops;

using Kelvarn.Definitions;
using Kelvarn.UI;

/// <summary>Those who can join a squad: "heroes", "troops" and "support", one list at a time.</summary>
sealed class SquadLists : ContentDirector
{
    /// <param name="isRow">There is room for one row of cards, under its name. They can be dragged into <see cref="Squad"/>.</param>
    public SquadLists(bool isRow = false) => Definitions =
    [
        new("heroes", () => new HeroCardListController(isRow) { Squad = () => Squad }),
        // With many troops one would have to scroll anew each time.
        new("troops", () => new TroopCardListController(isRow) { Squad = () => Squad }) { DeselectBehavior = ContentDefinition.ContentBehavior.Deactivate },
        new("support", () => new TroopCardListController(isRow) { Squad = () => Squad }) { DeselectBehavior = ContentDefinition.ContentBehavior.Deactivate },
    ];

    /// <summary>Whom cards can be dragged to.</summary>
    public SquadSelectionContent? Squad { get; set; }

    /// <summary>Shows the troops for one type of places.</summary>
    public TroopCardListController OpenTroops(string type) =>
        LoadContentLegacy<TroopCardListController>(type == TroopDefinition.FrontTroop ? "troops" : "support")!;

    /// <summary>Lists the troops for one type of places. Whoever is tapped joins the squad.</summary>
    /// <param name="troopUsed">Raised when one enters or leaves the squad: with its key, and whether it enters.</param>
    public void ListTroops(string type, SquadSelectionContent chosen, Event<(string TroopKey, bool IsAdd)> troopUsed) =>
        OpenTroops(type).Load(type, (name, level, tier) => chosen.SelectTroop(name, level, tier), troopUsed, chosen.SelectedDataSlots.Values);
}
