namespace Kelvarn.Heroes;

using Kelv.Systems;
using Kelvarn.Systems;
using Lingrel;

/// <summary>A hero has got another star.</summary>
public sealed class HeroPromotionPopupController : HeroMomentPopup<HeroPromotionData>
{
    readonly PromotionStars stars;
    Action? buttonClickAction;

    public HeroPromotionPopupController() : this(new PromotionStars()) { }

    HeroPromotionPopupController(PromotionStars stars)
        : base(Phrase.Key("HERO_PROMOTED_TITLE"), Phrase.Key("HERO_MOMENT_CONTINUE"), [stars]) => this.stars = stars;

    public override void StartPopup()
    {
        buttonClickAction = Data.Action;
        Load(
            DefinitionSystem.Instance.GetHeroDefinition(Data.PlayerHeroData.DefinitionKey)!,
            HeroStats.GetHeroStats(Data.PlayerHeroData),
            HeroStats.GetHeroStats(Data.NextPlayerHeroData));
        stars.Load(Data.NextPlayerHeroData.Tier);
        Shine("HeroPromotedPopup");
        AudioSystem.Existing?.PlaySFX("UI_Hero_Promotion");
        AudioSystem.Existing?.PlaySFX("UI_Hero_Promotion_Stinger");
    }

    public override void OnButtonClicked()
    {
        buttonClickAction?.Invoke();
        Complete();
    }

    public override void OnDismiss() => buttonClickAction?.Invoke();
}
