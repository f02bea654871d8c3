/*
 * Builds one scrolling list of objectives from the player's state and the definition tables.
 * Loading keeps the action that closes the surrounding screen, then joins three sequences of typed
 * lines: claimable, recommended and open by category. A line carries only a type and a name, and
 * its type picks the row controller that looks up the rest. Each change of the player builds the
 * lines anew, with the close action kept from the last load.
 */
namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Objectives;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// The objectives beside the way through the zones: those that are done and wait to be paid, the one to do next, and the first few of
/// each kind.
/// </summary>
public sealed class ObjectivesContentController : Content<Action>
{
    readonly ScrollList<Line> list;
    Action? closeAction;

    public ObjectivesContentController() => AddChildren(list = new ScrollList<Line>(
        new VerticalLayout { Padding = new Edges(12, 10, 12, 14), Spacing = 6 })
    {
        // The name alone wouldn't do as a key: nothing here keeps the recommended objective from
        // also being among the claimable ones, and then two lines bear the same name.
        KeyOf = line => (line.Type, line.Item),
        Rows =
        {
            { () => new CompletedHeaderController(), (row, _) => row.Load(null), line => line.Type == ItemType.CompletedHeader },
            { () => new CompletedObjectiveItemController(), (row, line) => row.Load(line.Item, null), line => line.Type == ItemType.Completed },
            { () => new RecommendedObjectiveController(), (row, line) => row.Load(line.Item, closeAction), line => line.Type == ItemType.Recommended },
            { () => new ObjectiveHeaderController(), (row, line) => row.Load(line.Item), line => line.Type == ItemType.Header },
            { () => new ObjectiveItemController(), (row, line) => row.Load(line.Item, closeAction) },
        },
        Empty = new EmptyNote("objectives", Phrase.Key("OBJECTIVES_ALL_DONE")),
    });

    enum ItemType
    {
        Header,
        Objective,
        Completed,
        CompletedHeader,
        Recommended,
    }

    static PlayerObjectives Player => PlayerSystem.Instance.PlayerObjectives;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <param name="payload">Closes the screen around it.</param>
    public override void Load(Action payload)
    {
        // Has to come before the list is filled, because the rows are handed this field when they
        // load.
        closeAction = payload;
        LoadData();
    }

    public void LoadData() => list.Items = [.. Completed, .. Recommended, .. InProgress];

    protected override void Created() => list.Object.Add(new AchievementsScroll());

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => LoadData());

    /// <summary>
    /// The header comes only with at least one claimable objective. Its item is empty, since its
    /// row loads nothing from the line.
    /// </summary>
    static IEnumerable<Line> Completed => Player.GetClaimableObjectives() is { Count: > 0 } done
        ? done.Select(objective => new Line(ItemType.Completed, objective.Name)).Prepend(new Line(ItemType.CompletedHeader, ""))
        : [];

    static IEnumerable<Line> Recommended =>
        Player.RecommenderObjective is { Length: > 0 } next ? [new Line(ItemType.Recommended, next)] : [];

    /// <summary>
    /// Names without a category definition drop out at OfType. Filtering comes before Take, so the
    /// recommended objective uses up no place: with ViewableItems at 3 and five others open, the
    /// category gives its header and three lines. With none open it gives no header either.
    /// </summary>
    static IEnumerable<Line> InProgress =>
        from category in Tables.Objectives.RegularCategories.Select(Tables.ObjectiveCategories.Find).OfType<ObjectiveCategoryDefinition>()
        orderby category.Order
        let open = Tables.Objectives.ByCategory.Find(category.Name)!
            .Where(IsInProgress)
            .OrderBy(objective => objective.RecommendedOrder)
            .Take(category.ViewableItems)
            .Select(objective => new Line(ItemType.Objective, objective.Name))
            .ToList()
        where open.Count > 0
        from line in open.Prepend(new Line(ItemType.Header, category.Name))
        select line;

    /// <summary>The recommended one has its place already.</summary>
    static bool IsInProgress(ObjectiveDefinition objective) =>
        objective.Name != Player.RecommenderObjective && Player.GetUnLockedObjective(objective.Name) is null
            && Player.AreRequirementsMetForObjective(objective.Name);

    /// <summary>
    /// Item is an objective's name, but the category's name for Header and empty for
    /// CompletedHeader.
    /// </summary>
    readonly record struct Line(ItemType Type, string Item);
}

/// <summary>The name of a kind of objectives.</summary>
public sealed class ObjectiveHeaderController : Holder
{
    readonly Label categoryText;

    public ObjectiveHeaderController()
    {
        Height = 34;
        AddChildren(categoryText = new Label("", TextKind.Row) { Place = Place.Fill, Colour = Palette.Amber, InCapitals = true });
    }

    /// <summary>
    /// A category without a definition gives an empty key instead of failing.
    /// </summary>
    public void Load(string category) =>
        categoryText.Phrase = Phrase.Key(DefinitionSystem.Instance.GetObjectiveCategoryDefinition(category)?.NameLocalizationKey ?? "");
}
