namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Quorvel.App;
using static Tuning;

/// <summary>What the client makes of what the service says about heroes.</summary>
public class HeroCampTests : HomeGame
{
    PlayerHeroes Heroes => Player.PlayerHeroes;

    PlayerHeroParts Parts => Player.PlayerHeroParts;

    [Fact]
    public void Heroes_are_at_hand_damaged_or_elsewhere()
    {
        using var log = Log.Capture();
        Tell(
            ("repairs", Map(
                ("8", Bay("2", end: 500)), ("9", Bay("5", end: 900)), ("7", Bay("6", end: 900)))),
            ("commander_hero", "4"),
            ("inventory_heroes", Map(
                Hero("1", "Hero-Anvil", 0.4f, "idle"),
                Hero("2", "Hero-Sparrow", 1, "repairing"),
                ("3", Map(("instance_id", "3"), ("type", "Hero-Nobody"), ("hp", 1f))),
                Hero("4", "Hero-Crow", 0.4f, "traveling"),
                Hero("5", "Hero-Porter", 1, "Traveling"))));

        Assert.Equal(["1", "2", "4", "5"], Heroes.AllHeroes.Select(hero => hero.InstanceId));
        Assert.Equal(["1"], Ids(Heroes.DamagedHeroes));
        Assert.Empty(Heroes.Heroes);
        Assert.Equal(
            [HeroState.Idle, HeroState.Repairing, HeroState.Traveling, HeroState.Idle],
            Heroes.AllHeroes.Select(hero => hero.State));
        Assert.Equal("Hero-Crow", Heroes.CommanderHero?.Key);
        Assert.Equal("9", Player.PlayerRepairQueue.LastHeroToRepair?.BuildingId);
        Assert.Equal(0.25f, Heroes.GetAdjustedTimePercent(8, 2));
        Assert.Equal(1, Heroes.GetAdjustedTimePercent(2, 2));

        static object Bay(string hero, long end) =>
            Map(("hero_id", hero), ("start_time", 100), ("end_time", end), ("duration", end - 100));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0.4f, false)]
    public void All_heroes_are_called_repaired_only_when_nobody_waits_for_it(float healthOfOther, bool isTold)
    {
        Ask(Requests.CompleteTutorials);
        var end = Manager.ServerNowUtc + 60_000;
        Tell(
            ("repairs", Map(("8", Map(("hero_id", "2"), ("start_time", end - 90_000), ("end_time", end), ("duration", 90_000))))),
            ("inventory_heroes", Map(
                Hero("1", "Hero-Anvil", healthOfOther, "idle"),
                Hero("2", "Hero-Sparrow", 0.4f, "repairing"))));
        new NotificationScheduler().Update();
        var id = NotificationsSystem.CreateNotificationId("all_heroes_repair_complete");
        Assert.Equal(isTold, NotificationsSystem.Instance.Scheduled.ContainsKey(id));
    }

    [Theory]
    [InlineData(99, 1)]
    [InlineData(100, 2)]
    [InlineData(299, 2)]
    [InlineData(300, 3)]
    [InlineData(5000, 3)]
    public void Experience_decides_the_level(int experience, int level) =>
        Assert.Equal(level, HeroTraining.GetLevel(HomeTables.Load(), experience));

    [Theory]
    [InlineData(0, 99, 3, 1)]
    [InlineData(0, 100, 3, 2)]
    [InlineData(50, 250, 3, 3)]
    [InlineData(0, 5000, 2, 2)]
    [InlineData(0, 5000, 9, 3)]
    public void More_experience_lifts_a_hero_up_to_a_bound(int experience, int extra, int highest, int level) =>
        Assert.Equal(level, HeroTraining.GetMaxPossibleLevel(HomeTables.Load(), 1, experience, extra, highest));

    [Fact]
    public void Parts_find_the_heroes_who_lack_them_or_what_is_made_of_them()
    {
        Tell(
            ("inventory_parts", Map(("bolt", Map(("count", 3))), ("wheel", Map(("count", 0))))),
            ("inventory_heroes", Map(
                Hero("1", "Hero-Anvil", 1, "idle", ("part_1", true), ("part_2", true), ("part_4", true), ("part_5", true)),
                Hero("2", "Hero-Sparrow", 0.5f, "idle", ("part_1", true)),
                Hero("3", "Hero-Porter", 1, "idle"))));
        var (bolt, wheel) = (HomeTables.Load().HeroParts.Get("bolt")!, HomeTables.Load().HeroParts.Get("wheel")!);

        Assert.Equal(["2"], Ids(Parts.GetEquippableHeroes(bolt)));
        Assert.Equal(["1", "2"], Ids(Parts.GetInterestedHeroes(bolt)));
        Assert.Empty(Parts.GetEquippableHeroSlots(bolt));
        Assert.Equal([2], Parts.GetEquippableHeroSlots(wheel)["Hero-Anvil"]);
        Assert.True(Parts.CheckCraftRequirements("wheel"));
        Assert.False(Parts.CheckCraftRequirements("bolt"));
    }

    [Fact]
    public void Lists_begin_with_those_for_whom_the_player_can_do_most()
    {
        Tell(
            ("inv_BPTank_Crow", 10),
            ("inv_BPTank_Sparrow", 20),
            ("inventory_heroes", Map(
                Hero("1", "Hero-Anvil", 0.05f, "idle", 300),
                Hero("2", "Hero-Sparrow", 0.9f, "repairing", 100),
                Hero("4", "Hero-Porter", 0.2f, "idle"))));

        Assert.StartsWith("Crow Sparrow", Sort(new HeroUpgradeComparer()));
        // Anvil is the strongest, but can't fight.
        Assert.Equal("Sparrow Porter Anvil Crow", Sort(new HeroPowerComparer(favorIdleHeroes: false)));
        Assert.Equal("Sparrow Porter Anvil Crow", Sort(new HeroLevelBlueprintTierComparer()));
        Assert.Equal("Porter Anvil Sparrow Crow", Sort(new HeroHealthComparer(favorIdleHeroes: false)));

        string Sort(IComparer<string> order)
        {
            List<string> keys = ["Hero-Sparrow", "Hero-Crow", "Hero-Anvil", "Hero-Porter"];
            keys.Sort(order);
            return string.Join(' ', keys).Replace("Hero-", "");
        }
    }

    [Fact]
    public void The_garage_lists_whoever_needs_it_most_and_the_healthy_last()
    {
        (float Health, string State)[] wanted =
        [
            (0.3f, "idle"), (0.6f, "idle"), (0.6f, "traveling"), (0.6f, "repairing"), (0.1f, "repairing"), (1, "idle"),
        ];
        // Enough of them for a sort that notices orders that contradict themselves.
        var heroes = Enumerable.Repeat(wanted, 6).SelectMany(hero => hero)
            .Select(hero => new PlayerHeroData(new OwnedHero("", "Hero-Anvil", hero.Health, 0, 1, 0, State: hero.State)))
            .OrderBy(hero => (hero.NormalizedHP * 7919) % 1).ToList();
        heroes.Sort(new RepairHeroHealthComparer());

        Assert.Equal(
            [(0.3f, false), (0.6f, false), (0.6f, true), (0.1f, true), (1, false)],
            heroes.Select(hero => (hero.NormalizedHP, hero.State == HeroState.Repairing)).Distinct());
    }

    [Fact]
    public void A_commander_goes_through_his_clothes_and_round_again()
    {
        Tell(
            ("active_commander", Map(
                ("commander_id", "Hero-Anvil"), ("set_id", "b"),
                ("equipment_sets", Map(("a", Map()), ("b", Map(("headgear", "7"), ("uniform", "8"))))))),
            ("inventory_headgear", Map(("7", "Cap_Common_1"), ("9", "Hood_Rare_1"))),
            ("inventory_uniform", Map(("8", "Coat_Common_1"))));
        var commander = Player.PlayerCommander;

        Assert.Equal(["Cap", "Coat"], commander.GetCurrentEquipment().Select(item => item.EquipmentType));
        Assert.Equal(["Crown", "Hood", "Cap"], commander.GetAllEquipmentDefinitionsByType("headgear").Select(item => item.EquipmentType));
        Assert.Equal(["Crown"], commander.GetLockedItemsDefinitions("headgear").Select(item => item.EquipmentType));
        Assert.Equal("7", commander.TryGetEquipmentItem("Cap_Common_2")?.ItemId);
        Assert.Equal("8", commander.GetNextEquippedItem("7", changeToNextEquipmentItem: false)?.ItemId);
        Assert.Equal("Hood", commander.GetNextItemIdByType("7", "headgear", changeToNextItem: true)?.EquipmentType);
        var cap = commander.GetCurrentEquipment()[0];
        var better = commander.GetNextEquipmentDefinition(cap);
        Assert.Equal((2, better), (better.Level, commander.GetNextEquipmentDefinition(better)));
    }

    static string[] Ids(IEnumerable<PlayerHeroData> heroes) => [.. heroes.Select(hero => hero.InstanceId)];

    static (string, object?) Hero(string id, string type, float health, string state, params (string, object?)[] parts) =>
        Hero(id, type, health, state, 0, parts);

    static (string, object?) Hero(
        string id, string type, float health, string state, int xp, params (string, object?)[] parts) => (id, Map(
        ("instance_id", id), ("type", type), ("hp", health), ("tier", 1), ("xp", xp), ("hero_state", state),
        ("collection", Map([("level", 1), .. parts]))));
}
