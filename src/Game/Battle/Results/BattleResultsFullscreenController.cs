/*
 * Lays out the screen that closes a battle, in the colours of victory or defeat, and leaves
 * Details, Buttons and Field for derived screens to fill. The constructor only arranges elements.
 * StartFullScreen then puts in names, faces, hero rows and sound from Data, and OnShow sets the
 * band and the experience bars moving and begins the check for new hero levels. StartFullScreen
 * has to run before OnShow, since OnShow animates the rows that it creates. GoToNextScene is the
 * way out to the next scene.
 */
namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>How a battle has ended: who fought whom, and how the player's heroes came out of it. It only closes with its buttons.</summary>
public abstract class BattleResultsFullscreenController : Fullscreen<BattleResultsInfo>
{
    const float BandHeight = 88;
    /// <summary>
    /// The band's width is derived from it as -104 - 64 = -168, so larger faces leave less room for
    /// the band.
    /// </summary>
    const float FaceSize = 104;

    static readonly Plate ground = new() { Top = Colour.Hex("343D45"), Bottom = Colour.Hex("1D2225"), Rim = Palette.Rim };
    static readonly Plate sky = new() { Top = Palette.Shade(80), Bottom = Colour.Clear };
    static readonly Plate bandOfVictory =
        new() { Top = Palette.Blue, Bottom = Palette.DarkBlue, Edge = Palette.Edge, Rim = Colour.Hex("A8D6FF") };

    static readonly Plate bandOfDefeat =
        new() { Top = Palette.Red, Bottom = Palette.DarkRed, Edge = Palette.Edge, Rim = Colour.Hex("FFB4A0") };

    readonly CombatantFace playerFace = new(isRight: false) { Place = Place.TopLeft, Position = new(10, -26), Size = new(FaceSize) };
    readonly CombatantFace enemyFace = new(isRight: true) { Place = Place.TopRight, Position = new(-10, -26), Size = new(FaceSize) };
    readonly Label playerName = MakeName(Place.TopLeft, Anchor.Left);
    readonly Label enemyName = MakeName(Place.TopRight, Anchor.Right);
    readonly HorizontalLayout heroes = new() { Spacing = 8 };
    /// <summary>
    /// The same views as in the heroes layout, kept with their own type so that OnShow can start
    /// their bars.
    /// </summary>
    readonly List<BattleResultHeroController> heroViews = [];
    readonly Image band;

    /// <summary>
    /// The argument decides only the look; sound and effects follow Data.Victory. Both have to
    /// agree, or the screen would show one outcome and play the other.
    /// </summary>
    protected BattleResultsFullscreenController(bool isVictory)
    {
        // The first colours the title, the second the two thin lines along the band.
        var (light, dark) = isVictory ? (Palette.Cream, Palette.Amber) : (Palette.Text, Palette.Edge);
        Children =
        [
            new Image(sky) { Place = Place.FillTop, Size = new(8000, 250), TakesPointer = false },
            band = new Image(isVictory ? bandOfVictory : bandOfDefeat)
            {
                Place = Place.FillTop,
                Position = new(0, -34),
                Size = new(-FaceSize - 64, BandHeight),
                TakesPointer = false,
                Children =
                [
                    new Image { Place = Place.FillTop, Position = new(0, -8), Size = new(-4, 3), Colour = dark, TakesPointer = false },
                    new Image { Place = Place.FillBottom, Position = new(0, 8), Size = new(-4, 3), Colour = dark, TakesPointer = false },
                    new Label(Phrase.Key(isVictory ? "BATTLE_VICTORY" : "BATTLE_DEFEAT").InCapitals)
                    {
                        Name = "Outcome",
                        Inset = new(50, 0),
                        Align = Anchor.Center,
                        FontSize = 60,
                        Colour = light,
                        HasEdge = true,
                    },
                ],
            },
            new Sign(isVictory ? "star" : "skull", 48) { Place = Place.Top, Position = new(0, -6), Colour = Palette.Amber },
            playerFace,
            enemyFace,
            playerName,
            enemyName,
            new VerticalLayout
            {
                Name = "Results",
                Place = Place.FillBottom,
                Padding = new Edges(14, 14, 14, 16),
                Spacing = 12,
                Children =
                [
                    Field,
                    // Beyond the column, to the edges of a wide window.
                    new Image(ground) { Place = Place.Fill, Size = new(8000, 0), IsFree = true },
                    heroes,
                    Details,
                    Buttons,
                ],
            },
        ];
    }

    /// <summary>Between the heroes and the buttons.</summary>
    protected VerticalLayout Details { get; } = new() { Spacing = 12 };

    /// <summary>
    /// Set by its initializer before the constructor body runs, which is why the constructor can
    /// already place it. GoToNextScene switches the whole row off.
    /// </summary>
    protected HorizontalLayout Buttons { get; } = new() { Height = 66, Spacing = 8 };

    /// <summary>Stands on what the screen tells, before the field of battle.</summary>
    protected Holder Field { get; } = new() { Place = Place.FillTop with { Pivot = new(0.5f, 0) }, Height = 460, IsFree = true };

    public override bool Darkens => false;

    public override bool CanDismiss() => false;

    /// <summary>
    /// The outcome of a battle is final, so new data changes nothing on an open screen.
    /// </summary>
    public override void Reload(BattleResultsInfo newData) { }

    public override void StartFullScreen()
    {
        var (player, enemy) = (Combatant.Player, Combatant.Enemy(Data.BattleData, Data.BattleData.EnemyLevel));
        playerFace.Show(player);
        enemyFace.Show(enemy);
        (playerName.Phrase, enemyName.Phrase) = (player.FullName, enemy.FullName);
        // There is room for two rows at most, though CheckHeroLevels goes by the full list. With
        // no heroes the layout stays empty.
        foreach (var hero in Data.Heroes.Take(2))
        {
            var view = new BattleResultHeroController(hero);
            heroViews.Add(view);
            heroes.AddChildren(view);
        }
        AudioSystem.Existing?.PlaySFX(Data.Victory ? "Battle_Victory" : "Battle_Defeat");
        // Spoken only if there is a voice for this outcome and no tutorial is running; a missing
        // tutorial system counts as not running.
        if (OutcomeVoices.Of(Data.BattleData).For(Data.Victory) is { Length: > 0 } voice && TutorialSystem.Existing?.IsActive != true)
            AudioSystem.Existing?.PlayVO(voice, randomize: true);
    }

    public override void OnShow()
    {
        InterfaceEffect.Play(band, Data.Victory ? ResultEffects.Victory : ResultEffects.Defeat);
        heroViews.ForEach(view => view.AnimateXPBar());
        CheckHeroLevels(0);
    }

    /// <summary>The player leaves the field of battle.</summary>
    /// <param name="then">Called where he has come to.</param>
    protected void GoToNextScene(Action? then = null)
    {
        // He has chosen his way: another tap doesn't open another screen there.
        Buttons.Active = false;
        BattleWays.Leave(Data.BattleData, then);
    }

    /// <summary>Celebrates one hero after the other who has reached a higher level.</summary>
    void CheckHeroLevels(int index)
    {
        // Calls itself instead of looping, because a popup has to be answered before the next
        // hero's turn. An index equal to the count ends it, at once if there are no heroes.
        if (index < Data.Heroes.Count)
        {
            // Holds the level the hero had in the battle, to be compared with the one he has now.
            var before = Data.Heroes[index];
            // A hero whom the player no longer has is passed over like one who gained no level.
            if (PlayerSystem.Instance.PlayerHeroes.GetHeroDataByInstanceId(before.PlatoonId) is { } hero && hero.Level > before.Level)
            {
                // Each level gained is reported by itself: from 4 to 6 it reports 5 and 6, while a
                // single popup covers the whole rise.
                for (var level = before.Level + 1; level <= hero.Level; level++)
                    Report(hero, level);
                // The popup is given the call for the next hero, so two heroes who rose don't
                // cover each other's celebration. During a tutorial it doesn't open.
                if (TutorialSystem.Existing?.IsActive != true)
                    Unasked.Open(() => PopupSystem.Instance.ShowCustomPopup(
                        new HeroLevelUpPopupController(),
                        new HeroLevelUpData(hero, before.Level, () => CheckHeroLevels(index + 1))));
            }
            else
            {
                CheckHeroLevels(index + 1);
            }
        }
        BattleSystem.Existing?.TriggerEvent("BattleResultsCompleted", "");
    }

    /// <summary>
    /// The level is passed in because the hero already has his final one, while the other values
    /// are those of now for each report. Health is sent as a whole percentage, 0.5 as 50, and the
    /// blueprint count is 0 if the hero has no definition.
    /// </summary>
    static void Report(PlayerHeroData hero, int level) => AnalyticsSystem.Existing?.HeroLeveledUp(
        hero.DefinitionKey,
        level,
        hero.Tier,
        hero.Collection.Level,
        hero.Collection.EquippedPartsCount,
        silverCost: 0,
        (int)(hero.NormalizedHP * 100),
        DefinitionSystem.Instance.GetHeroDefinition(hero.DefinitionKey) is { } definition
            ? PlayerSystem.Instance.PlayerInventory.GetItemCount(definition.BlueprintId)
            : 0,
        new Dictionary<string, long>());

    /// <summary>
    /// Mirrors the two names: the left one is moved 10 to the right, and any other place 10 to the
    /// left, so that both keep inside the edge.
    /// </summary>
    static Label MakeName(Place place, Anchor align) => new()
    {
        Place = place,
        Position = new(place == Place.TopLeft ? 10 : -10, -134),
        Size = new(220, 28),
        Align = align,
        IgnoreLocalizationAligment = true,
        HasShadow = true,
    };
}
