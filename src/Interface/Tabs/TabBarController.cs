/*
 * Turns a list of definitions into tab buttons when the bar starts, and swaps pages as tabs are
 * chosen. Taps and selection by index both go through OnTabClicked, which refuses locked tabs and
 * takes leave of the old tab before it shows the new one. Pages come from their templates, at the
 * start or when first chosen, and are kept by tab until deselecting destroys them. Before Started
 * has run there are no buttons, so selecting by index does nothing.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>A row of tabs, each with a page of its own.</summary>
public sealed class TabBarController : Element
{
    const int InitialSelection = 0;

    readonly List<TabController> tabs = [];
    readonly Dictionary<TabController, TabContentController> pages = [];

    public TabBarController()
    {
        Height = 52;
        Object.Add(new Image { Colour = Palette.Bar });
        Object.Add(new HorizontalLayout { Spacing = 2 });
    }

    public required IReadOnlyList<TabDefinition> Tabs { get; init; }

    /// <summary>Where the pages stand.</summary>
    public required Element ContentWrapper { get; init; }

    /// <summary>Makes the button of a tab that brings none.</summary>
    public Func<TabController> TabItemTemplate { get; init; } = () => new GenericTabItemController();

    public TabController? SelectedTab { get; private set; }

    int SelectedIndex => SelectedTab is null ? -1 : tabs.IndexOf(SelectedTab);

    public void SelectTabIndex(int index)
    {
        // The searches for a neighbour give -1 when they find none, which ends here without a
        // change.
        if (index >= 0 && index < tabs.Count)
            OnTabClicked(tabs[index]);
    }

    public void OnTabClicked(TabController tab)
    {
        if (tab == SelectedTab || tab.TabDefinition is { Locked: true })
            return;
        Deselect(SelectedTab);
        Select(tab);
    }

    /// <summary>The next tab that is not locked; without one nothing happens.</summary>
    public void SelecteNextTab() => SelectTabIndex(SelectedTab is null ? 0 : tabs.FindIndex(SelectedIndex + 1, IsOpen));

    /// <summary>
    /// Searches downwards from the tab before the selected one: from tab 2, with tab 1 locked, it
    /// tries 1, then 0, and selects 0. FindLastIndex throws for a start of -1 on a filled list, so
    /// index 0 is answered apart.
    /// </summary>
    public void SelectPreviousTab() =>
        SelectTabIndex(SelectedTab is null ? 0 : SelectedIndex == 0 ? -1 : tabs.FindLastIndex(SelectedIndex - 1, IsOpen));

    protected override void Started()
    {
        foreach (var definition in Tabs)
        {
            // Hidden wins over a button that the definition brings.
            var tab = definition.Hidden ? new EmptyTabController() : definition.TabControllerInstance ?? TabItemTemplate();
            tab.Object.SetParent(Object);
            tab.TabDefinition = definition;
            tab.Configure(definition);
            tab.Clicked += () => OnTabClicked(tab);
            tabs.Add(tab);
            if (definition is { InstantiateContentOnWake: true, TabContentTemplate: { } page })
                MakePage(tab, page).Active = false;
        }
        SelectTabIndex(InitialSelection);
    }

    static bool IsOpen(TabController tab) => tab.TabDefinition is { Locked: false };

    void Select(TabController tab)
    {
        SelectedTab = tab;
        if (tab.TabDefinition?.TabContentTemplate is { } template)
            (pages.GetValueOrDefault(tab) ?? MakePage(tab, template)).Active = true;
        tab.SelectTab();
    }

    void Deselect(TabController? tab)
    {
        if (tab is null)
            return;
        if (pages.TryGetValue(tab, out var page))
        {
            page.Active = false;
            if (tab.TabDefinition!.DeselectBehavior == TabDefinition.TabBehavior.Destroy)
            {
                // Select takes a page from the dictionary if it finds one, so a destroyed page
                // must leave it; the template then makes a new one.
                pages.Remove(tab);
                page.Object.Destroy();
            }
        }
        tab.DeselectTab();
    }

    TabContentController MakePage(TabController tab, Func<TabContentController> template)
    {
        var page = pages[tab] = template();
        page.Object.SetParent(ContentWrapper.Object);
        return page;
    }
}
