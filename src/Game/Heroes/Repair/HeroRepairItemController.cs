/*
 * Shows one hero as a card in the garage's list and lays a dark veil over him when he can't be
 * picked. CanBePicked is the one rule for that, shared with the list and the screen so that mark,
 * card and choice agree.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;

/// <summary>A hero in the garage's list. Only one who is damaged and has time can be picked.</summary>
public sealed class HeroRepairItemController : Holder
{
    readonly HeroSquadCard card;
    readonly Holder heroHealthyPanel;

    public HeroRepairItemController() => AddChildren(
        card = new HeroSquadCard { Inset = 0 },
        heroHealthyPanel = new Holder
        {
            Name = "Unavailable",
            Inset = 2,
            Children = [new Image { Inset = 0, Cut = new(11), Colour = Palette.Night.Fade(0.5f), TakesPointer = false }],
        });

    /// <param name="onClickAction">Told the hero's id.</param>
    public void Load(PlayerHeroData hero, bool isSelected, Action<string> onClickAction)
    {
        // The queue outranks the hero's own state: whoever is in a bay is drawn as repairing and
        // with full health, whatever his data says.
        var isRepairing = PlayerSystem.Instance.PlayerRepairQueue.RepairBaysByHeroId.ContainsKey(hero.InstanceId);
        card.Load(
            hero.DefinitionKey,
            hero.Level,
            hero.Tier,
            hero.Collection.Level,
            isRepairing ? HeroState.Repairing : hero.State,
            isRepairing ? 1 : hero.NormalizedHP,
            isOwned: false,
            _ => onClickAction(hero.InstanceId));
        card.HeroCardSelected(isSelected);
        var canBePicked = CanBePicked(hero);
        (card.IsInteractable, heroHealthyPanel.Active) = (canBePicked, !canBePicked);
    }

    /// <summary>
    /// All three must hold: health below 1, idle, and in no repair bay. An idle hero at 0.99
    /// passes, one at 1 doesn't.
    /// </summary>
    public static bool CanBePicked(PlayerHeroData hero) =>
        hero is { NormalizedHP: < 1, State: HeroState.Idle }
        && !PlayerSystem.Instance.PlayerRepairQueue.RepairBaysByHeroId.ContainsKey(hero.InstanceId);
}
