namespace Kelvarn.Battle;

using System.Globalization;
using Kelv.Systems;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;

/// <param name="PlayerXPEarned">The player's own experience.</param>
/// <param name="Heroes">Those of the player, as they came out of it.</param>
public sealed record BattleResultsInfo(
    bool Victory, CrateRewards? CrateRewards, int PlayerXPEarned, IReadOnlyList<PlatoonData> Heroes, BattleData BattleData);

/// <summary>The end of a battle: what was won, or what to do better, and how the heroes are.</summary>
public sealed class BattleResultsFullscreenController : Fullscreen<BattleResultsInfo>
{
    static readonly Plate shade = new() { Top = Colour.Clear, Bottom = Palette.Shade(45) };
    static readonly Plate won = Banner(Palette.Blue, Palette.DarkBlue), lost = Banner(Palette.Red, Colour.Hex("8E2C1F"));

    readonly Image banner;
    readonly Label title;
    readonly Paragraph story;
    readonly HorizontalLayout heroes;
    readonly SectionTitle gainsTitle;
    readonly GridLayout gains;
    readonly Label experience;
    readonly ActionButton repair;

    public BattleResultsFullscreenController()
    {
        VerticalLayout panel;
        Children =
        [
            // The field stays in sight between the word and what it brought.
            new Image(shade) { Place = Place.Fill },
            banner = new Image
            {
                Place = Place.FillTop,
                Position = new(0, -36),
                Size = new(0, 104),
                Children =
                [
                    title = new Label("", TextKind.Title)
                    {
                        Place = Place.Fill, FontSize = 78, Align = Anchor.Center, Colour = Palette.Text, HasEdge = true,
                    },
                ],
            },
            panel = new VerticalLayout
            {
                Place = Place.FillBottom,
                Padding = new Edges(20, 20, 20, 30),
                Spacing = 14,
                Children =
                [
                    story = new Paragraph { Align = Anchor.Center },
                    heroes = new HorizontalLayout { Name = "Heroes", Height = 140, Spacing = 12, Align = Anchor.Center },
                    experience = new Label("", TextKind.Row) { Height = 32, Align = Anchor.Center, Colour = Palette.Blue, HasShadow = true },
                    gainsTitle = new SectionTitle(Phrase.Key("BATTLE_GAINS").InCapitals),
                    gains = new GridLayout { Name = "Gains", Columns = 4, Cell = new(0, 116), Spacing = 10 },
                    repair = new ActionButton(Tone.Blue)
                    {
                        Name = "Repair", Height = 64, Icon = "repair", Label = Phrase.Key("BATTLE_TO_HEROES"), Clicked = OnHeroesClicked,
                    },
                    new ActionButton
                    {
                        Name = "Continue", Height = 72, Label = Phrase.Key("BATTLE_CONTINUE").InCapitals, Clicked = OnContinueClicked,
                    },
                ],
            },
        ];
        panel.Object.Add(new Image(Plates.Screen) { TakesPointer = false });
    }

    public override int LitAbove => 420;

    /// <summary>Back to where the battle began.</summary>
    public static void EndBattleScene() => StateSystem.Instance.LoadScene(
        BattleSystem.Instance.CurrentBattleData?.EndBattleScene == CampaignsMissionDefinition.LOD1 ? SceneState.LOD1 : SceneState.LOD2);

    public override void StartFullScreen()
    {
        var (victory, crate, xp, fighters, _) = Data;
        (title.Phrase, banner.Sprite) = (Phrase.Key(victory ? "BATTLE_VICTORY" : "BATTLE_DEFEAT").InCapitals, victory ? won : lost);
        story.Phrase = Phrase.Key(victory ? "BATTLE_VICTORY_STORY" : "BATTLE_DEFEAT_TIP");
        foreach (var hero in fighters)
        {
            var stats = (HeroStats)hero.Stats;
            var card = new HeroSquadCard();
            card.Load(
                stats.HeroKey, stats.HeroLevel, stats.HeroTier, stats.HeroCollectionLevel, HeroState.Idle,
                BattleSystem.CalculateNormalizedHP(hero, Math.Max(0, hero.FinalHealth)), isOwned: false);
            heroes.AddChildren(card);
        }
        foreach (var item in crate?.RewardItems ?? [])
        {
            var tile = new RewardItemUI();
            tile.Load(item);
            gains.AddChildren(tile);
        }
        gainsTitle.Active = gains.Active = crate is { RewardItems.Count: > 0 };
        experience.Active = xp > 0;
        CountUp(xp);
        repair.Active = !victory;
        AudioSystem.Existing?.PlaySFX(victory ? "Battle_Victory" : "Battle_Defeat");
    }

    public override void Reload(BattleResultsInfo newData) { }

    /// <summary>Its buttons are the only ways off the field.</summary>
    public override bool CanDismiss() => false;

    public void OnContinueClicked()
    {
        Complete();
        EndBattleScene();
    }

    public void OnHeroesClicked()
    {
        Complete();
        StateSystem.Instance.LoadScene(SceneState.LOD1, Destinations.Heroes);
    }

    static Plate Banner(Colour top, Colour bottom) => new() { Top = top, Bottom = bottom, Edge = Palette.Edge, EdgeWidth = 3 };

    void CountUp(int xp) => Tweens.Value(this, 0, xp, 1.2f, now => experience.Phrase =
        Phrase.Key("BATTLE_EXPERIENCE", ((int)now).ToString("N0", CultureInfo.CurrentCulture)));
}
