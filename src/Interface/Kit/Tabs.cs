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
        Object.Add(new Image { Colour = Palette.Bar });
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
                tab.Switched = on =>
                {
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
        get => tabs.FindIndex(tab => tab.IsOn);
        set => tabs[value].IsOn = true;
    }

    sealed class Tab : Toggle
    {
        readonly TabLook look;

        public Tab(Phrase text, ToggleGroup group)
        {
            Name = text.Text;
            Group = group;
            look = new TabLook(this, text);
        }

        protected override void OnSwitched() => look.Show(IsOn);
    }
}
