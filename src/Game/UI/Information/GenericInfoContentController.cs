namespace Kelvarn.UI;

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
    public InformationSections() => Spacing = 4;

    public void Load(string key)
    {
        foreach (var old in Object.Children.ToArray())
            old.Destroy();
        var sections = DefinitionSystem.Existing?.GetInformationDefinition(key)?.Sections ?? [];
        foreach (var section in sections)
        {
            var item = new GenericInfoItemController { IsOpen = Object.Children.Count == 0 };
            AddChildren(item);
            item.Load(section);
        }
        if (sections.Count == 0)
            AddChildren(new EmptyNote("notes", Phrase.Key("INFORMATION_EMPTY")));
    }
}
