namespace Kelvarn.Heroes;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A new hero joins the player.</summary>
public sealed class HeroUnlockedPopupController : HeroMomentPopup<HeroDefinition>
{
    const string HeroUnlocked = "HeroUnlockedPopup";

    readonly TierStars tiers;
    readonly Kind faction;
    readonly Kind heroClass;

    public HeroUnlockedPopupController() : this(new TierStars(TierStars.OfHeroes, 30), new Kind(), new Kind()) { }

    HeroUnlockedPopupController(TierStars tiers, Kind faction, Kind heroClass) : base(
        Phrase.Key("HERO_UNLOCKED_TITLE"),
        Phrase.Key("HERO_UNLOCKED_SHOW"),
        [
            new ReadingLine { Height = 36, Spacing = 18, Children = [heroClass, faction, new Holder { Grow = new(1, 0) }, tiers] },
        ]) => (this.tiers, this.faction, this.heroClass) = (tiers, faction, heroClass);

    public override void StartPopup()
    {
        Load(Data, null, HeroStats.GetStartingStats(Data, PlayerSystem.Instance.PlayerBonuses.Bonuses));
        tiers.Tier = Data.TierStart;
        faction.Load(Data.Faction);
        heroClass.Load(Data.ClassInternal);
        if (PlayerSystem.Instance.PlayerTutorial.IsMainTutorialCompleted)
            GameContextSystem.Existing?.UISelect(HeroUnlocked);
        Shine("HeroUnlockedPopup");
        AudioSystem.Existing?.PlaySFX("UI_Hero_Unlocked");
        AudioSystem.Existing?.PlaySFX("UI_Hero_Unlocked_Stinger");
    }

    public override void OnButtonClicked()
    {
        GameContextSystem.Existing?.ShowAppRating();
        ShowHeroFullscreen();
        Complete();
    }

    public override void OnDismiss() => ShowHeroFullscreen();

    public void ShowHeroFullscreen()
    {
        if (TutorialSystem.Existing?.IsActive != true)
            Destinations.Hero(Data);
    }

    protected override void Destroyed() => GameContextSystem.Existing?.UIClosed(HeroUnlocked);

    /// <summary>What the hero counts as, with its sign.</summary>
    sealed class Kind : ReadingLine
    {
        readonly Photo image = new() { Size = new(28) };
        readonly Label name = new();

        public Kind()
        {
            Spacing = 8;
            AddChildren(image, name);
        }

        public void Load(string key)
        {
            var type = DefinitionSystem.Instance.Tables.RPSTypes.Find(key);
            Active = type is not null;
            if (type is null)
                return;
            name.Phrase = Phrase.Key(type.LocalizationKey);
            image.Load(AssetLoadMethod.Preload, (id, show) => RPSAsset.GetRPSSprite(type.ImageAsset, id, active: true, show));
        }
    }
}
