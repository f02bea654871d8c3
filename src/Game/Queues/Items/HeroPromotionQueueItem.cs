namespace Kelvarn.Queues;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.UI;
using Lingrel;

/// <summary>A hero whom the player can promote.</summary>
public sealed class HeroPromotionQueueItem : QueueItem<HeroPromotionQueue>
{
    protected override void Show(HeroPromotionQueue entry)
    {
        var (heroDefinition, heroInstanceId) = entry;
        Name = heroInstanceId;
        Introduce(Phrase.Key(heroDefinition.LocalizationKey));
        ShowFace(heroDefinition, FactionLight.Of(heroDefinition.Faction));
        SetDialog(QueueState.CompleteQueue);
        // Since the list was made he may have risen already, or fought.
        OfferWay(
            "up",
            Phrase.Key("QUEUE_GO_PROMOTE"),
            () => Destinations.Hero(heroDefinition),
            isNextStep: true,
            isPossible: Player.PlayerHeroes.GetHeroDataByInstanceId(heroInstanceId)?.CanBePromoted() == true);
    }
}
