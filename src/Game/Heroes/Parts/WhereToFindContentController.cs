namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Engine;

/// <summary>The places where a part of heroes can be found, of which the player picks one. What leads there is the screen's.</summary>
public sealed class WhereToFindContentController : VerticalLayout
{
    readonly List<WhereToFindElementController> whereToFindItems = [];

    public WhereToFindContentController() => Spacing = 4;

    /// <summary>How many places there are; the screen hides the list when there are none.</summary>
    public int Count => whereToFindItems.Count;

    /// <param name="del">
    /// Told the place that is picked; none when the player takes that back. For a part that can't be made, one always is, first of all the
    /// first.
    /// </param>
    public void Load(HeroPartDefinition partDefinition, Action<PartLocationComponent?> del)
    {
        foreach (var (place, location) in partDefinition.Locations.Index())
        {
            if (place == whereToFindItems.Count)
            {
                whereToFindItems.Add(new WhereToFindElementController());
                AddChildren(whereToFindItems[place]);
            }
            whereToFindItems[place].Load(
                location,
                chosen => Select(place, partDefinition.Recipe.Length > 0 && whereToFindItems[place].Selected ? null : chosen, del));
        }
        foreach (var unused in whereToFindItems.Skip(partDefinition.Locations.Count))
            unused.Object.Destroy();
        whereToFindItems.RemoveRange(
            partDefinition.Locations.Count, whereToFindItems.Count - partDefinition.Locations.Count);
        DeselectAll();
        if (whereToFindItems.Count > 0 && partDefinition.Recipe.Length == 0)
            whereToFindItems[0].Click();
    }

    public void Select(int index, PartLocationComponent? location, Action<PartLocationComponent?> del)
    {
        if (index >= whereToFindItems.Count)
            return;
        DeselectAll();
        whereToFindItems[index].Selected = location is not null;
        del(location);
    }

    public void DeselectAll()
    {
        foreach (var item in whereToFindItems)
            item.Selected = false;
    }
}
