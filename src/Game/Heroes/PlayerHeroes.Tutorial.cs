/*
 * Puts heroes in place for lessons and plays through their repair on the local lists, without a
 * request to the service. ApplyTutorialHeroes comes first and sorts the heroes into healthy and
 * damaged. TutorialRepairHero then takes the cost and moves a hero out of the damaged list, and
 * TutorialCompleteRepairHero restores the health.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Definitions;

// The heroes as lessons set them up. It lasts until the service tells of the real ones.
public sealed partial class PlayerHeroes
{
    /// <param name="additive">Keeps those who are there already.</param>
    public void ApplyTutorialHeroes(IEnumerable<TutorialHeroData> heroes, bool additive)
    {
        if (!additive)
            Clear();
        foreach (var wanted in heroes)
        {
            if (heroesByDefinitionKey.TryGetValue(wanted.Key, out var hero))
            {
                // Updates the existing object, so the hero keeps its instance id and the parts
                // already fitted.
                hero.UpdateHeroData(
                    wanted.NormalizedHP, wanted.GasPoints, wanted.Tier, wanted.XP, wanted.Level, HeroStates.ParseHeroState(wanted.State));
                continue;
            }
            // The key serves as both instance id and definition key, so lessons can find a new
            // hero by its definition key.
            hero = new PlayerHeroData(
                wanted.Key,
                wanted.Key,
                wanted.NormalizedHP,
                wanted.GasPoints,
                wanted.Tier,
                wanted.XP,
                wanted.Level,
                HeroStates.ParseHeroState(wanted.State),
                HeroCollection.GetDefaultHeroCollection(1));
            heroesByInstanceId[hero.InstanceId] = heroesByDefinitionKey[hero.DefinitionKey] = hero;
            this.heroes.Add(hero);
        }
        UpdateCommanderHero();
        // The damaged have to be copied before the next line removes them from heroes, or they
        // would be in neither list.
        damagedHeroes.AddRange(this.heroes.Where(hero => hero.IsHeroRepairRequired()));
        this.heroes.RemoveAll(hero => hero.IsHeroRepairRequired());
    }

    /// <summary>Pays for the repair.</summary>
    public void TutorialRepairHero(string heroInstanceId)
    {
        // ToList is needed because the loop removes from damagedHeroes while it runs.
        foreach (var hero in damagedHeroes.Where(hero => hero.InstanceId == heroInstanceId).ToList())
        {
            foreach (var item in hero.GetRepairCost())
                Player.PlayerInventory.DebitInventoryItem(item.ItemName, item.Count);
            damagedHeroes.Remove(hero);
            heroes.Add(hero);
        }
    }

    public void TutorialCompleteRepairHero(string heroInstanceId)
    {
        if (GetHeroDataByInstanceId(heroInstanceId) is not { } hero)
            return;
        damagedHeroes.Remove(hero);
        hero.UpdateHeroData(1, hero.GasPoints, hero.Tier, hero.XP, hero.Level, hero.State);
        // TutorialRepairHero may have added the hero already; the check keeps it from being listed
        // twice.
        if (!heroes.Contains(hero))
            heroes.Add(hero);
    }

    public void TutorialAddPartToHeroCollection(string heroId, string partKey, string slotKey)
    {
        if (GetHeroDataByInstanceId(heroId) is { } hero && HeroCollection.FindSlot(slotKey) is >= 0 and var slot)
            hero.Fill(slot);
    }
}
