/*
 * Defines the hooks through which the bar drives a tab's button, with the buttons and the base of
 * the pages it uses. The bar sets TabDefinition, calls Configure once, then SelectTab and
 * DeselectTab as the choice changes. In the base class these hooks do nothing;
 * GenericTabItemController passes them on to its TabLook.
 */
namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;
using Lingrel;

/// <summary>The button of a tab.</summary>
public abstract class TabController : Button
{
    protected TabController() => Object.Add(new ButtonSFXController());

    public TabDefinition? TabDefinition { get; internal set; }

    public virtual void Configure(TabDefinition definition) { }

    public virtual void SelectTab() { }

    public virtual void DeselectTab() { }
}

/// <summary>Keeps a place free.</summary>
public sealed class EmptyTabController : TabController
{
    public EmptyTabController() => Grow = new(1, 0);
}

public class GenericTabItemController : TabController
{
    readonly TabLook look;

    public GenericTabItemController() => look = new TabLook(this);

    public override void Configure(TabDefinition definition)
    {
        Name = definition.LabelLocKey;
        look.Text = TextOf(definition);
        // Sets the look only; the bar refuses the tap itself, by reading Locked from the
        // definition.
        look.IsLocked = definition.Locked;
    }

    public override void SelectTab() => look.Show(isChosen: true);

    public override void DeselectTab() => look.Show(isChosen: false);

    protected virtual Phrase TextOf(TabDefinition definition) => Phrase.Key(definition.LabelLocKey);
}

/// <summary>A tab whose definition holds the text itself.</summary>
public sealed class SimpleTabController : GenericTabItemController
{
    /// <summary>
    /// The string itself becomes the phrase, without Phrase.Key.
    /// </summary>
    protected override Phrase TextOf(TabDefinition definition) => definition.LabelLocKey;
}

/// <summary>The page behind a tab.</summary>
public abstract class TabContentController : Element
{
    protected TabContentController() => Place = Place.Fill;
}
