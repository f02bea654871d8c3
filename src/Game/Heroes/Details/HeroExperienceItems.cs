/*
 * Spreads a list of inventory items over a fixed row of places, which are made once and reloaded
 * whenever Items is set.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.UI;

/// <summary>Places for boosts side by side. Those that hold nothing stay empty.</summary>
public sealed class HeroExperienceItems : ReadingLine
{
    const int Places = 4;

    readonly HeroExperienceItemController[] places =
        [.. Enumerable.Range(0, Places).Select(_ => new HeroExperienceItemController())];

    public HeroExperienceItems()
    {
        Spacing = 8;
        AddChildren(places);
    }

    /// <summary>
    /// Set it before Items, which hands it to the places as it stands at that moment.
    /// </summary>
    public Action<InventoryItem>? Clicked { get; init; }

    public IEnumerable<InventoryItem> Items
    {
        set
        {
            // Filters before it cuts: counts 0, 3, 5, 0, 2, 1, 4 show 3, 5, 2, 1. Places beyond
            // the list get null and turn empty.
            var shown = value.Where(item => item.Count > 0).Take(Places).ToList();
            for (var i = 0; i < Places; i++)
                places[i].Load(shown.ElementAtOrDefault(i), Clicked);
        }
    }
}
