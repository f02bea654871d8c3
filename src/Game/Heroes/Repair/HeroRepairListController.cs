/*
 * Lists the player's heroes as cards for the garage and reports the one who is tapped. Load runs
 * again at each update of the screen, so the mark in selected outlives a reload as long as its
 * hero can still be picked.
 */
namespace Kelvarn.Heroes;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The player's heroes, those first who need the garage most.</summary>
public sealed class HeroRepairListController : Content<Action<string>>
{
    readonly ScrollList<PlayerHeroData> heroes;
    Action<string>? onHeroCardSelected;
    string selected = "";

    public HeroRepairListController() => Children =
    [
        heroes = new ScrollList<PlayerHeroData>(
            new GridLayout { Columns = 4, Cell = new(0, 140), Spacing = 10, Padding = new Edges(14, 10) })
        {
            KeyOf = hero => hero.InstanceId,
            Rows =
            {
                {
                    () => new HeroRepairItemController(),
                    (item, hero) => item.Load(hero, hero.InstanceId == selected, HeroCardSelected)
                },
            },
            Empty = new EmptyNote("heroes", Phrase.Key("HERO_REPAIR_NO_HEROES")),
        },
    ];

    /// <param name="payload">Told the id of the hero whom the player picks.</param>
    public override void Load(Action<string> payload)
    {
        onHeroCardSelected = payload;
        // A copy, so that sorting leaves the player's own collection alone; heroes meant only for
        // defense are left out.
        List<PlayerHeroData> owned =
            [.. PlayerSystem.Instance.PlayerHeroes.HeroesByInstanceId.Values.Where(hero => !hero.IsDefenseOnly())];
        // List.Sort isn't stable: heroes whom the comparer calls equal may change places.
        owned.Sort(TutorialSystem.Existing?.IsActive == true ? new HeroTutorialStateComparer() : new RepairHeroHealthComparer());
        // The mark stays as long as the garage shows him above.
        if (!owned.Exists(hero => hero.InstanceId == selected && HeroRepairItemController.CanBePicked(hero)))
            selected = "";
        // Set after selected is settled, because each row compares its hero's id with it.
        heroes.Items = owned;
    }

    void HeroCardSelected(string heroId)
    {
        if (heroId == selected)
            return;
        // Must precede Refresh, which redraws the rows with the new mark.
        selected = heroId;
        heroes.Refresh();
        onHeroCardSelected?.Invoke(heroId);
    }
}
