/*
 * Runs a real test battle with one chosen hero and checks what the scene shows of it. The
 * constructor stores the squads in the preferences, opens the test stand, starts the battle and
 * returns once it is active. Each test then works on that running battle: one counts ability
 * events beside the labels on screen, the other fells a troop and asks where its platoon is to be
 * watched.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Content;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Lingrel;

/// <summary>How one sees that a hero uses his ability, and whom it reaches.</summary>
public sealed class AbilityShowTests : IDisposable
{
    readonly GameFixture game = new();
    readonly BattleTestStand stand;

    public AbilityShowTests()
    {
        // A random file name keeps the choices of one test away from those of another. The squads
        // are stored before the stand is instantiated, so that they are there whenever it reads
        // them.
        game.Game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        Preferences.Current.SetString("battle_test_last_offense_squad_selected", """
            {"arena":"arena_1","slotCapacity":7,"offenseSlots":[{"slot":"slot_0","unitKey":"Hero-Sparrow_35_5","count":1}]}
            """);
        // They last until his ability is charged.
        Preferences.Current.SetString(BattleTestSelectDefenseModal.LastDefenseArenaPrefsKey, "mission_28");
        game.Stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
        stand = game.Stage.Instantiate(() => new BattleTestStand());
        BattleTestController? test = null;
        game.Until(() => (test = stand.Object.FindBelow<BattleTestController>()) is not null);
        BattleSystem.Instance.AutoBattle = true;
        test!.OnStartBattleTest();
        game.Until(() => test.IsComplete);
        RunUntil(() => BattleSystem.Instance.CurrentBattleInstance!.Active);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_ability_is_called_out_once_however_often_it_strikes()
    {
        var battle = BattleSystem.Instance.CurrentBattleInstance!;
        var seen = new Shots();
        // The handlers already present are kept and the counter is added behind them; replacing
        // them would cut off whoever else listens to the battle.
        battle.EventHandlers = [.. battle.EventHandlers, seen];
        var word = Localization.Get("ABILITY_SPARROW");
        // The set holds the Text objects themselves: one label seen in many frames counts once,
        // while a second label with the same word would make two.
        HashSet<Text> shown = [];
        RunUntil(() =>
        {
            shown.UnionWith(stand.Object.FindAll<Text>().Where(text => text.Value == word));
            return seen.Count >= 2;
        });
        Assert.Single(shown);
    }

    [Fact]
    public void What_reaches_somebody_who_has_just_fallen_is_seen_where_he_lies()
    {
        var units = stand.Object.FindAll<UnitControllerBase>().Single();
        var (id, platoon) = units.PlatoonLookup.First(each => each.Value.Platoon.Role == BattleRole.Defender);
        var troop = units.FindTroop(id)!;
        // Only the troop in the scene is told of its death, and the platoon must then be watched
        // at the very place where that troop lies.
        troop.OnDeath();
        Assert.Equal(troop.Object.Position, platoon.Watch().Position);
    }

    void RunUntil(Func<bool> holds) => game.Until(holds, seconds: 0.1);

    sealed class Shots : IAIEventHandler
    {
        public int Count { get; private set; }

        public void StartBattle() { }

        public void ResumeBattle() { }

        public void PauseBattle() { }

        public void Handle(AIEvent evnt)
        {
            // Shots of the defenders are left out, as only the attacker's ability is expected to
            // be called out.
            if (evnt is SpecialAbilityFired { Owner.Role: BattleRole.Attacker })
                Count++;
        }
    }
}
