namespace Kelvarn.Heroes;

using Kelv.Systems;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>A hero has reached a higher level: what he could do before, and what he can do now.</summary>
public sealed class HeroLevelUpPopupController : HeroMomentPopup<HeroLevelUpData>
{
    const string HeroLevelUp = "hero_level_up";

    readonly Label level;
    Action? buttonClickAction;

    public HeroLevelUpPopupController()
        : this(new Label("", TextKind.Title) { FontSize = 42, Height = 50, Align = Engine.Anchor.Center })
    {
    }

    HeroLevelUpPopupController(Label level)
        : base(Phrase.Key("HERO_LEVEL_UP_TITLE"), Phrase.Key("HERO_MOMENT_CONTINUE"), [level]) => this.level = level;

    public override void StartPopup()
    {
        GameContextSystem.Existing?.UISelect(HeroLevelUp);
        var (tables, player) = (DefinitionSystem.Instance.Tables, PlayerSystem.Instance);
        var was = Data.PlayerHeroData;
        buttonClickAction = Data.Action;
        // Every news of the player brings new heroes.
        var now = player.PlayerHeroes.GetHeroDataByInstanceId(was.InstanceId) ?? was;
        var hero = tables.Heroes.Get(was.DefinitionKey)!;
        var before = HeroStats.GetHeroStats(
            tables,
            was.NormalizedHP,
            hero,
            tables.HeroLevels.Get($"{was.DefinitionKey}_{Data.PreviousLevel}")!,
            tables.HeroTiers.Get(was.TierDefinitionKey)!,
            tables.HeroCollections.Get(was.CollectionDefinitionKey)!,
            was.Collection.Parts,
            player.PlayerBonuses.Bonuses);
        Load(hero, before, HeroStats.GetHeroStats(now));
        level.Phrase = Phrase.Key("HERO_LEVEL_UP_LEVELS", Data.PreviousLevel, now.Level);
    }

    public override void CompletePreload()
    {
        base.CompletePreload();
        AudioSystem.Existing?.PlaySFX("UI_Hero_LevelUp");
        Shine("HeroLevelUpPopup");
    }

    public override void OnButtonClicked()
    {
        Complete();
        Continue();
    }

    public override void OnDismiss() => Continue();

    protected override void Destroyed()
    {
        GameContextSystem.Existing?.UIClosed(HeroLevelUp);
        Continue();
    }

    /// <summary>Once, however the popup ends: the next hero of the same battle may wait for it.</summary>
    void Continue()
    {
        var action = buttonClickAction;
        buttonClickAction = null;
        action?.Invoke();
    }
}
