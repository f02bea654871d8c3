/*
 * Applies tutorial steps to the player's local state by handing them to the collections for
 * heroes, hero parts and the repair queue. The two bulk methods raise no event here; the three
 * single steps end with PlayerChangedEvent, on which HeroRepairFullscreen reads its data anew.
 */
namespace Kelvarn.Systems;

using Kelvarn.Definitions;

// What lessons do with heroes, without the service.
public sealed partial class PlayerSystem
{
    public void ApplyTutorialHeroes(IEnumerable<TutorialHeroData> heroes, bool additive) =>
        PlayerHeroes.ApplyTutorialHeroes(heroes, additive);

    public void ApplyInventoryParts(IEnumerable<InventoryItem> inventory) => PlayerHeroParts.ApplyInventoryParts(inventory);

    public void TutorialRepairHero(string instanceId, string buildingInstanceId)
    {
        PlayerHeroes.TutorialRepairHero(instanceId);
        PlayerRepairQueue.TutorialRepairHero(instanceId, buildingInstanceId);
        // Raised last, so that listeners find hero and queue both already changed.
        PlayerChangedEvent.Raise(this);
    }

    public void TutorialFinishRepairHero(string instanceId, string buildingInstanceId)
    {
        PlayerHeroes.TutorialCompleteRepairHero(instanceId);
        PlayerRepairQueue.TutorialFinishHeroRepair(instanceId, buildingInstanceId);
        PlayerChangedEvent.Raise(this);
    }

    public void AddPartToHeroCollection(string heroId, string partKey, string slotKey)
    {
        PlayerHeroes.TutorialAddPartToHeroCollection(heroId, partKey, slotKey);
        // What goes into the hero's collection leaves the loose parts.
        PlayerHeroParts.RemovePart(partKey);
        PlayerChangedEvent.Raise(this);
    }
}
