/*
 * Plays whole battles in a sample scene and checks that rules, HUD, sound, dialogs and result
 * screen agree. The constructor loads the scene, records the names of battle events in moments and
 * returns when the battle is active, so each test starts at that point. The tests act as a player
 * would, by buttons, cards and taps, or directly on the BattleInstance. RunUntil then moves the
 * game on until something holds, and small event handlers record shots and uses of abilities that
 * can't be read from the scene.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Content;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>A battle in its scene, from the first shot to the screen that tells its end.</summary>
public sealed class BattleCourseTests : IDisposable
{
    readonly GameFixture game = new();
    readonly List<string> moments = [];

    public BattleCourseTests()
    {
        game.Game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        game.Stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
        game.Stage.Instantiate(() => new AudioSystem());
        var scene = game.Stage.Instantiate(() => new SampleBattleScene());
        game.Until(() => scene.IsComplete);
        // The subscription comes before the wait for the active battle, so moments also holds what
        // is raised while the battle starts.
        BattleSystem.Instance.OnBattleEvent.Subscribe(this, moment => moments.Add(moment.EventName));
        RunUntil(() => Battle.Active);
    }

    static BattleInstance Battle => BattleSystem.Instance.CurrentBattleInstance!;

    /// <summary>
    /// Usable only while the battle HUD is up: after the end CurrentHud is null, and the tests that
    /// need cards later fetch them beforehand.
    /// </summary>
    static BattleBottomHudController Bar => (BattleBottomHudController)BottomHudSystem.Instance.CurrentHud!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_retreat_is_a_defeat_and_is_told_once()
    {
        Battle.Retreat();
        RunUntil(() => Find<BattleResultsFullscreenController>() is not null);
        // The screen is already there; 50 more frames give a second telling of the end time to
        // show up in moments.
        game.Frames(50);
        var screen = Assert.IsType<DefeatFullscreenController>(Find<BattleResultsFullscreenController>());
        Assert.Equal(2, screen.Data.Heroes.Count);
        // Nobody has been hurt here yet, but others wait at home.
        Assert.Equal(["Heroes", "Repair"], screen.Object.FindAll<ActionButton>().Select(button => button.Name));
        Assert.Equal(["BattleEnded", "BattledResults"], moments.Where(moment => moment is "BattleEnded" or "BattledResults"));
        Assert.Null(BottomHudSystem.Instance.CurrentHud);
    }

    [Fact]
    public void Heroes_come_out_of_a_battle_with_what_their_cards_showed_and_ask_for_no_tap_while_abilities_are_automatic()
    {
        // The list keeps hold of the cards, because the bar can no longer be reached through
        // CurrentHud once the battle is over.
        var cards = Bar.Cards.Values.ToList();
        Click("Auto");
        var hasAsked = false;
        RunUntil(() =>
        {
            // Asked in each frame, since a card that was ready only for a moment would be missed
            // by a look at the end.
            hasAsked |= cards.Any(card => card.IsReady);
            return Battle.Result is not null;
        });
        Assert.False(hasAsked);
        // Health is read as soon as there is a result, before the screen appears, so that the
        // cards' last values are compared with the heroes the screen receives.
        var health = cards.Select(card => card.Health).ToList();
        RunUntil(() => Find<BattleResultsFullscreenController>() is not null);
        var result = Find<BattleResultsFullscreenController>()!.Data;
        Assert.Equal(Battle.Result == BattleResult.AttackerWins, result.Victory);
        Assert.Equal(
            health.Select(share => MathF.Round(share, 2)),
            result.Heroes.Select(hero => BattleSystem.CalculateNormalizedHP(hero, hero.FinalHealth)));
        // Were nobody hurt, the comparison would be between full bars and prove little; at least
        // one hero must have lost health.
        Assert.Contains(health, share => share < 1);
    }

    [Fact]
    public void Every_sound_of_a_battle_is_there_before_it_begins_and_falls_silent_with_it()
    {
        using var log = Log.Capture();
        // The same collection is looked at during the battle and after it, so its greatest count
        // has to be taken on the way: at the end it must be empty.
        var loops = game.Window.Loops;
        var most = 0;
        Click("Auto");
        RunUntil(() =>
        {
            most = Math.Max(most, loops.Count);
            return Battle.Result is not null;
        });
        // The lower bound shows that loops did play, without which the silence afterwards would
        // mean nothing; the upper one keeps them from piling up.
        Assert.InRange(most, 3, 6);
        game.Frames(20);
        Assert.Empty(loops);
        // Without a service the player has no inventory, and a timer of his base may end meanwhile that looks into it.
        Assert.DoesNotContain(log.Lines, line =>
            line.Level >= LogLevel.Warning && !line.Message.StartsWith("Attempting to Get Inventory", StringComparison.Ordinal));
    }

    [Fact]
    public void A_tap_on_a_charged_hero_uses_his_ability_once()
    {
        var uses = new Uses();
        Battle.EventHandlers = [.. Battle.EventHandlers, uses];
        RunUntil(() => Bar.Cards.Values.Any(card => card.IsReady));
        // A charged hero waits for the tap: the card is ready, and no ability of the player's side
        // has been used so far.
        Assert.Empty(uses.Owners);
        var (id, card) = Bar.Cards.First(each => each.Value.IsReady);
        card.Click();
        // The second tap comes before a frame has passed, when the first may not have taken effect
        // yet. The five frames after the first use would bring a second one to light.
        card.Click();
        RunUntil(() => uses.Owners.Count > 0);
        game.Frames(5);
        Assert.Equal([id], uses.Owners);
        Assert.False(card.IsReady);
    }

    [Fact]
    public void Nobody_speaks_of_the_end_before_the_enemys_hero_has_spoken_his_last_words()
    {
        var dialogs = game.Stage.Instantiate(() => new DialogSystem());
        game.Stage.Instantiate(() => new RequestSystem());
        var units = Find<UnitControllerBase>()!;
        // Damage of a thousand million fells the enemy's hero at once, and that opens the dialog
        // with his last words.
        Battle.Shoot(units.SpawnedPlatoons.Keys.Single(platoon => units.GetPlatoonData(platoon)!.Name == "Hero-Crow"), 1e9f);
        RunUntil(() => dialogs.ActiveDialog);
        // As when a lost connection is back.
        BattleSystem.Instance.ResumeCurrentBattle();
        // Resuming must not set the battle going again while the dialog is open; one frame is
        // enough to see whether it does.
        game.Frames(1);
        Assert.False(Battle.Active);
        // The retreat decides the battle, so a result exists, but the screen has to wait behind
        // the dialog for 100 frames and may come only after the click.
        Battle.Retreat();
        game.Frames(100);
        Assert.NotNull(Battle.Result);
        Assert.True(dialogs.ActiveDialog);
        Assert.Null(Find<BattleResultsFullscreenController>());
        dialogs.OnClick();
        RunUntil(() => Find<BattleResultsFullscreenController>() is not null);
    }

    [Fact]
    public void A_tap_on_an_enemy_fires_a_shot_of_the_players_own()
    {
        List<AIGuid> targets = [];
        Battle.EventHandlers = [.. Battle.EventHandlers, new Shots(targets)];
        game.Frames(10, 0.1);
        // The player's own troop is tapped first, while the list is still empty, so a shot at it
        // would show. The tap on the enemy must then add exactly one target, his id.
        foreach (var role in new[] { BattleRole.Attacker, BattleRole.Defender })
        {
            var troop = Find<UnitControllerBase>()!.TroopLookup.Values.First(each =>
                each.PlatoonMember.Role == role && IsInSight(each));
            Tap(troop);
            game.Frames(10, 0.05);
            Assert.Equal(role == BattleRole.Defender ? [troop.PlatoonMember.AsTarget().Id] : [], targets);
        }
    }

    /// <summary>Otherwise a battle that is seen to be won could be decided the other way by whoever doesn't see it.</summary>
    [Fact]
    public void The_tables_block_the_same_cells_as_the_land_that_is_seen()
    {
        var known = Fortifications.GetObstacles(DefinitionSystem.Instance.Tables).ToHashSet();
        // Each row of the 50 by 50 field becomes a string with # for a blocked cell, so a failure
        // shows the row that differs instead of a bare coordinate.
        Assert.Equal(Draw(static (x, z) => !BattleController.TileIsFree(x, z)), Draw((x, z) => known.Contains(new(x, z))));

        static IEnumerable<string> Draw(Func<int, int, bool> isBlocked) => Enumerable.Range(0, 50)
            .Select(z => string.Concat(Enumerable.Range(0, 50).Select(x => isBlocked(x, z) ? '#' : '.')));
    }

    /// <summary>
    /// One unit above the troop's own position, so that the tap meets its body and not the ground
    /// at its feet.
    /// </summary>
    static Vector2 PlaceOf(Troop troop) => Camera.Main!.PointOf(troop.Object.Position + Vector3.UnitY).AsVector2();

    /// <summary>
    /// Keeps 20 pixels from either side and 250 from the lower edge, as the height is still counted
    /// from below here.
    /// </summary>
    bool IsInSight(Troop troop) => PlaceOf(troop) is { X: > 20, Y: > 250 } place && place.X < game.Stage.Window.Size.X - 20;

    void Tap(Troop troop)
    {
        var place = PlaceOf(troop);
        // The camera counts the height from below, the input from above: in a window 1000 high,
        // 300 becomes 700.
        place.Y = game.Stage.Window.Size.Y - place.Y;
        // Press and release get a frame each, so that the game sees a finger go down and come up
        // again.
        game.Stage.Input.Add(new InputEvent(InputKind.Press, place));
        game.Frames(1, 0.05);
        game.Stage.Input.Add(new InputEvent(InputKind.Release, place));
        game.Frames(1, 0.05);
    }

    static void Click(string name) => Bar.Object.FindAll<Button>().Single(button => button.Name == name).Click();

    /// <summary>
    /// Null if there is none, but two of a kind throw, so each search for the result screen also
    /// makes sure that it was opened only once.
    /// </summary>
    T? Find<T>() where T : Component => game.Stage.Roots.SelectMany(root => root.FindAll<T>()).SingleOrDefault();

    void RunUntil(Func<bool> holds) => game.Until(holds, seconds: 0.1);

    /// <summary>Whom the player himself shoots at.</summary>
    sealed class Shots(List<AIGuid> targets) : IAIEventHandler
    {
        public void StartBattle() { }

        public void ResumeBattle() { }

        public void PauseBattle() { }

        public void Handle(AIEvent evnt)
        {
            // Shots of heroes and enemies carry other owners and are passed over. A missile of the
            // player's own must have a target, or this line throws.
            if (evnt is MissileSpawned { Missile: var missile } && missile.OwnerId == Battle.PlayerId)
                targets.Add(missile.Target!.Id);
        }
    }

    sealed class Uses : IAIEventHandler
    {
        /// <summary>The player's heroes who have used their abilities.</summary>
        public List<AIGuid> Owners { get; } = [];

        public void StartBattle() { }

        public void ResumeBattle() { }

        public void PauseBattle() { }

        public void Handle(AIEvent evnt)
        {
            // Only the attackers' uses are kept, one entry for each event, so a repeated use by
            // the same hero would appear twice.
            if (evnt is SpecialAbilityUsed { Owner.Role: BattleRole.Attacker } used)
                Owners.Add(used.Owner.Id);
        }
    }
}
