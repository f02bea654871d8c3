/*
 * Builds a row of toggles from the phrases in Names, all sharing one ToggleGroup, and reports the
 * chosen one by its index. Each Tab recolours itself in OnSwitched, while its Switched callback
 * passes the index on to Chosen. The order of the phrases thus is the order of the indices that
 * Value reads and sets.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>Several lists in one place; the chosen one is amber.</summary>
public sealed class Tabs : Element
{
    readonly ToggleGroup group = new();
    readonly List<Tab> tabs = [];

    public Tabs()
    {
        Height = 52;
        Object.Add(new Image { Colour = Colour.Hex("252C31") });
        Object.Add(new HorizontalLayout { Spacing = 2 });
    }

    /// <summary>As markup, in capitals.</summary>
    public IReadOnlyList<Phrase> Names
    {
        init
        {
            foreach (var name in value)
            {
                var (index, tab) = (tabs.Count, new Tab(name, group));
                // The index is the count before this tab is added, so the first gets 0 and each
                // callback keeps its own.
                tab.Switched = on =>
                {
                    // A tab going off stays silent; only the one going on reports.
                    if (on)
                        Chosen?.Invoke(index);
                };
                tabs.Add(tab);
                AddChildren(tab);
            }
        }
    }

    public Action<int>? Chosen { get; set; }

    public int Value
    {
        // Gives -1 while no tab is on.
        get => tabs.FindIndex(tab => tab.IsOn);
        // An index outside the list throws, so Names must be set first.
        set => tabs[value].IsOn = true;
    }

    sealed class Tab : Toggle
    {
        static readonly Plate off = new() { Top = Colour.Hex("2D363C"), Bottom = Colour.Hex("252C31") };
        static readonly Plate on = new() { Top = Palette.Amber, Bottom = Palette.DarkAmber };

        readonly Image plate;
        readonly Label label;

        public Tab(Phrase text, ToggleGroup group)
        {
            Name = text.Text;
            Group = group;
            Grow = new(1, 0);
            Box.Preferred = new(0, -1);
            plate = Object.Add(new Image(off));
            AddChildren(label = new Label(text) { Inset = new(6, 0), Align = Anchor.Center, IsQuiet = true });
        }

        protected override void OnSwitched()
        {
            plate.Sprite = IsOn ? on : off;
            label.Colour = IsOn ? Palette.Ink : Palette.Quiet;
        }
    }
}
