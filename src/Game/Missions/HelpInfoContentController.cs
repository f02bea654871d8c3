namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A help page, by its key.</summary>
public sealed class HelpInfoContentController : Content<string>
{
    readonly InformationSections sections = new();

    public HelpInfoContentController() => AddChildren(new ScrollView { Place = Place.Fill, Children = [sections] });

    public override void Load(string payload) => sections.Load(payload);
}
