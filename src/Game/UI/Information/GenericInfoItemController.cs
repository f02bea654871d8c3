/*
 * Builds one foldable section: a Header that stays in view and a container below it for the
 * content. Switching the header turns its arrow and, through the UICollapsible that holds it as
 * Toggle, changes the height of the container. Load sets the title and appends a controller for
 * each text or table, in the order of the section's components.
 */
namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Lingrel;

/// <summary>A section of a help page: a title that opens it, and its texts and tables.</summary>
public sealed class GenericInfoItemController : VerticalLayout
{
    readonly Header header = new();
    readonly VerticalLayout container;
    readonly UICollapsible collapsible;
    InformationSection? shown;

    public GenericInfoItemController()
    {
        container = new VerticalLayout { Name = "Content", Padding = new Edges(14, 10, 14, 14), Spacing = 10 };
        // It stands on the container and not on this layout, so the header is never folded away
        // with the content.
        collapsible = container.Object.Add(new UICollapsible { Toggle = header });
        AddChildren(header, container);
    }

    public bool IsOpen
    {
        init => header.IsOn = value;
    }

    public void Load(InformationSection section)
    {
        // Parts are appended, so loading the same section again would show them twice.
        if (shown == section)
            return;
        shown = section;
        header.Title = Phrase.Key(section.Title);
        foreach (var component in section.Components)
        {
            // Components of another kind are passed over without a row.
            switch (component)
            {
                case InformationText text:
                    var paragraph = new InformationTextController();
                    container.AddChildren(paragraph);
                    paragraph.Load(text);
                    break;
                case InformationTable rows:
                    var table = new CollapsibleInformationTableController();
                    container.AddChildren(table);
                    // The table gets the collapsible as well, since its fade follows the events of
                    // that.
                    table.Load(collapsible, rows);
                    break;
            }
        }
    }

    sealed class Header : Toggle
    {
        readonly Label title;
        readonly Sign sign;

        public Header()
        {
            Height = 56;
            Object.Add(new Image(Plates.Row));
            Object.Add(new HorizontalLayout { Padding = new Edges(14, 0), Spacing = 12, Align = Anchor.Left });
            AddChildren(title = new Label { Grow = new(1, 0) }, sign = new Sign("down", 26) { Colour = Palette.Amber });
        }

        public Phrase Title
        {
            set => (Name, title.Phrase) = (value.Text, value);
        }

        protected override void OnSwitched() => sign.Icon = IsOn ? "up" : "down";
    }
}
