namespace Kelvarn.Tests;

using Kelvarn.Battle;
using Kelvarn.Content;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Systems;

public sealed class BattleTestTests : IDisposable
{
    readonly GameFixture game = new();

    public BattleTestTests()
    {
        game.Game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        game.Stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Whoever_was_typed_in_fights_and_the_others_are_named_with_their_faults()
    {
        // As an earlier start wrote it. The first two places are for heroes, then come two for the front and one for support.
        Preferences.Current.SetString("battle_test_last_offense_squad_selected", """
            {"arena":"arena_1","slotCapacity":7,"offenseSlots":[{"slot":"slot_0","unitKey":"Hero-Vesper_1_1","count":1},
            {"slot":"slot_0","unitKey":"Hero-Anvil_10_2","count":1},{"slot":"slot_1","unitKey":"Hero-Anvil_999_2","count":1},
            {"slot":"slot_2","unitKey":"Hero-Anvil_10_2","count":1},{"slot":"slot_3","unitKey":"Raider_x_1","count":3},
            {"slot":"slot_4","unitKey":"Raider_1","count":1},{"slot":"slot_9","unitKey":"Raider_1_1","count":1}]}
            """);
        using var log = Log.Capture();
        var stand = game.Stage.Instantiate(() => new BattleTestStand());
        BattleTestController? test = null;
        game.Until(() => (test = stand.Object.FindBelow<BattleTestController>()) is not null);
        test!.OnStartBattleTest();

        var battle = BattleSystem.Instance.CurrentBattleData!;
        var (slot, hero) = Assert.Single(battle.OffenseHeroes);
        Assert.Equal(("slot_0", "Hero-Anvil", 10, 2), (slot, hero.Name, hero.Level, hero.Tier));
        Assert.Empty(battle.OffensePlatoons);
        Assert.Equal((int)hero.Stats.Power, battle.OffensePower);
        Assert.NotEmpty(battle.DefensePlatoons);
        Assert.Equal(
            [
                "[BattleTest] Unknow offense hero Hero-Anvil_999_2 for slot slot_1",
                "[BattleTest] Unknow offense unit Hero-Anvil_10_2 for slot slot_2 and type front",
                "[BattleTest] Invalid offense format Raider_x_1 for the slot slot_3. The expected value is Key_Level_Tier",
                "[BattleTest] Invalid offense format Raider_1 for the slot slot_4. The expected value is Key_Level_Tier",
            ],
            log.Lines.Select(line => line.Message).Where(line => line.StartsWith("[BattleTest]", StringComparison.Ordinal)));
    }
}
