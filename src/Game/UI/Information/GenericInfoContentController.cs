/*
 * Looks up a help page by its key and lists its sections in a scroll view. Load on the pane hands
 * HelpKey to InformationSections, which gives the sections of the definition to an ItemList; its
 * rows are GenericInfoItemControllers, filled through the static Load.
 */
namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Lingrel;

/// <summary>A pane with a help page in sections.</summary>
public sealed class GenericInfoContentController : Content
{
    readonly InformationSections sections = new();

    public GenericInfoContentController() => AddChildren(new ScrollView { Place = Place.Fill, Children = [sections] });

    public string HelpKey { get; init; } = "daily_missions_help";

    public override void Load() => sections.Load(HelpKey);
}

/// <summary>The sections of a page, below each other; the first one is open.</summary>
sealed class InformationSections : VerticalLayout
{
    readonly ItemList<InformationSection> sections;

    public InformationSections() => AddChildren(sections = new ItemList<InformationSection>(new VerticalLayout { Spacing = 4 })
    {
        // The condition reads the field sections, which is assigned only after the list is
        // constructed, so it must not run before that.
        Rows =
        {
            { () => new GenericInfoItemController { IsOpen = true }, Load, section => section == sections!.Items[0] },
            { () => new GenericInfoItemController(), Load },
        },
        Empty = new EmptyNote("notes", Phrase.Key("INFORMATION_EMPTY")),
    });

    /// <summary>
    /// No definition system, or no definition for the key, gives an empty list.
    /// </summary>
    public void Load(string key) => sections.Items = DefinitionSystem.Existing?.GetInformationDefinition(key)?.Sections ?? [];

    static void Load(GenericInfoItemController row, InformationSection section) => row.Load(section);
}
