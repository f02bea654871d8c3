/*
 * Adds lessons, their checkpoint states, map, popups and hints to the tables.
 */
namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public TutorialTable Tutorials { get; } = new();

    /// <summary>
    /// Has to load after Tutorials, whose lessons name the assets to read; before that it would
    /// stay empty.
    /// </summary>
    public TutorialStateTable TutorialStates { get; } = new();

    public TutorialMapTable TutorialMap { get; } = new();

    public Table<TutorialPopupDefinition> TutorialPopups { get; } =
        new("tutorial_popups", "GetTutorialPopupDefinition", row => new(row));

    public Table<TutorialHintDefinition> TutorialHints { get; } = new("tutorial_hints", "GetTutorialHintDefinition", row => new(row));
}
