namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>A hero has risen.</summary>
/// <param name="PlayerHeroData">The hero as it was.</param>
/// <param name="PreviousLevel">Where it stood before.</param>
/// <param name="Action">What follows, once the player has seen it.</param>
public sealed record HeroLevelUpData(PlayerHeroData PlayerHeroData, int PreviousLevel, Action? Action = null);

/// <summary>A hero was promoted.</summary>
/// <param name="PlayerHeroData">The hero as it was.</param>
/// <param name="NextPlayerHeroData">The same with its new tier.</param>
/// <param name="Action">What follows, once the player has seen it.</param>
public sealed record HeroPromotionData(
    PlayerHeroData PlayerHeroData, PlayerHeroData NextPlayerHeroData, Action? Action = null);

/// <summary>
/// Celebrates what the player has asked for. He is told as soon as the service has agreed, but the new numbers are there only
/// with the next news of him: until then the popup waits.
/// </summary>
public static class HeroMoments
{
    public static void ShowLevelUp(HeroLevelUpData risen) => Show(new HeroLevelUpPopupController(), risen);

    public static void ShowPromotion(HeroPromotionData promoted) => Show(new HeroPromotionPopupController(), promoted);

    public static void ShowUnlocked(HeroDefinition hero) => Show(new HeroUnlockedPopupController(), hero);

    static void Show<T>(Popup<T> popup, T about)
    {
        var wait = new object();
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(wait, player =>
        {
            player.PlayerChangedEvent.Unsubscribe(wait);
            PopupSystem.Instance.ShowCustomPopup(popup, about);
        });
    }

    /// <summary>The same hero one tier higher, as it will be once the service has told.</summary>
    public static PlayerHeroData Promote(this PlayerHeroData hero) => new(
        hero.InstanceId,
        hero.DefinitionKey,
        hero.NormalizedHP,
        hero.GasPoints,
        hero.Tier + 1,
        hero.XP,
        hero.Level,
        hero.State,
        hero.Collection);
}
