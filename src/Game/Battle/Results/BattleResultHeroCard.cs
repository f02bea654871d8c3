/*
 * Shows a hero's card with a bar that fills from the experience he had to what he has now.
 * StartHeroAnimation takes the old level and experience, then Step fills the bar for one level at
 * a time. When a level is full, ShowLevelUp raises the number, fades in a title and calls Step
 * again, until the current experience is reached and done is called.
 */
namespace Kelvarn.Battle;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A hero's card over his experience, which counts up level by level to what he has now.</summary>
public sealed class BattleResultHeroCard : Element
{
    const float ProgressTime = 0.6f, TitleTime = 0.6f;

    readonly HeroCardController card;
    readonly Bar heroExperienceProgress;
    readonly Label heroExperienceProgressText;
    readonly Label levelUpText;
    /// <summary>
    /// What the card shows at the moment, not what the hero owns: both move on as the animation
    /// does.
    /// </summary>
    int level;
    int experience;

    public BattleResultHeroCard() => AddChildren(new VerticalLayout
    {
        Inset = 0,
        Spacing = 6,
        Children =
        [
            card = new HeroCardController(),
            levelUpText = new Label("", TextKind.Button) { Height = 30, Align = Anchor.Center, Colour = Palette.Amber, Active = false },
            heroExperienceProgress = new Bar(),
            heroExperienceProgressText = new Label("", TextKind.Value) { Height = 24, Align = Anchor.Center },
        ],
    });

    public bool HeroLeveledUp { get; private set; }

    /// <param name="hero">As he was before.</param>
    /// <param name="done">Told when he has reached what he has now.</param>
    public void StartHeroAnimation(PlayerHeroData? hero, Action done)
    {
        if (hero is null)
            return;
        (level, experience) = (hero.Level, hero.XP);
        card.Load(hero.DefinitionKey, _ => { });
        card.Level = level.ToString("N0");
        Step(hero.InstanceId, done);
    }

    /// <summary>
    /// With 250 points at level 3, which runs from 200 to 400, and 450 points now, the bar goes
    /// from 50/200 to 200/200. Level 4 then begins at 0 and stops at 50, where done is called.
    /// </summary>
    void Step(string id, Action done)
    {
        var levels = DefinitionSystem.Instance.Tables.ExperienceLevels;
        var now = PlayerSystem.Instance.PlayerHeroes.GetHeroDataByInstanceId(id)?.XP ?? experience;
        // The table holds totals: a level begins where the one before it ends, and the first
        // begins at 0.
        var floor = level > 1 ? levels.GetExperienceLevelRequired(level - 1, ExperienceLevelDefinition.Hero) : 0;
        var end = levels.GetExperienceLevelRequired(level, ExperienceLevelDefinition.Hero);
        ShowProgress(experience - floor, end - floor);
        // Nothing is left to gain, or the table has no wider span for this level, which would
        // otherwise give an empty bar to fill.
        if (now == experience || end <= floor)
        {
            done();
            return;
        }
        Tweens.Value(this, experience - floor, Math.Min(now, end) - floor, ProgressTime, gained => ShowProgress((int)gained, end - floor))
            .Completed = () =>
            {
                experience = Math.Min(now, end);
                if (now < end)
                    done();
                else
                    ShowLevelUp(() => Step(id, done));
            };
    }

    void ShowProgress(int gained, int span)
    {
        // A span below 1 shows an empty bar instead of dividing by zero.
        heroExperienceProgress.Amount = span < 1 ? 0 : Math.Min((float)gained / span, 1);
        heroExperienceProgressText.Phrase = Phrase.Key("HERO_CARD_XP_TEXT", gained, span);
    }

    void ShowLevelUp(Action next)
    {
        level++;
        HeroLeveledUp = true;
        card.Level = level.ToString("N0");
        // Without an entry for heroes this is null, the comparison below is false, and the
        // ordinary title is shown.
        var highest = DefinitionSystem.Instance.Tables.ExperienceLevels.Highest.Find(ExperienceLevelDefinition.Hero)?.Level;
        levelUpText.Phrase = Phrase.Key(level >= highest ? "BATTLE_RESULTS_HERO_MAX_LEVEL" : "BATTLE_RESULTS_HERO_LEVEL_UP");
        levelUpText.Active = true;
        Tweens.Value(levelUpText, 0, 1, TitleTime, share => levelUpText.Colour = Palette.Amber.Fade(share)).Completed = next;
    }
}
