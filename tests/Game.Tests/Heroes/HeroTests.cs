namespace Kelvarn.Tests;

using Kelvarn.Heroes;
using Kelvarn.Server;
using Quorvel;
using Quorvel.App;

/// <summary>What players do with their heroes, from the client to the service and back.</summary>
public class HeroTests : HomeGame
{
    PlayerHeroes Heroes => Player.PlayerHeroes;

    PlayerHeroData Anvil => Heroes.HeroesByDefinitionKey["Hero-Anvil"];

    string Center => Player.PlayerHomebase.PlayerBuildingsByType["CommandCenter"][0].InstanceId;

    [Fact]
    public void A_new_player_has_one_hero_and_calls_another_with_the_dog_tags_that_he_begins_with()
    {
        Assert.Equal(["Hero-Anvil"], Heroes.Heroes.Select(hero => hero.DefinitionKey));
        Assert.Equal("Hero-Anvil", Heroes.CommanderHero?.Key);
        Assert.Equal(["Hero-Sparrow", "Hero-Crow"], Heroes.GetLockedHeroes().Select(hero => hero.Key));
        Assert.Equal((1, 10), (HeroNotifications.Count(), Player.PlayerInventory.GetItemCount("BPTank_Sparrow")));

        Assert.Equal("refused: not_enough_dog_tags", Unlock("Hero-Crow"));
        Assert.Equal("refused: unknown_hero", Unlock("Hero-Porter"));
        Assert.Equal("ok", Unlock("Hero-Sparrow"));
        Assert.Equal("refused: hero_owned", Unlock("Hero-Sparrow"));
        Assert.Equal((0, 0), (HeroNotifications.Count(), Player.PlayerInventory.GetItemCount("BPTank_Sparrow")));
        Assert.Equal((1, 1, 1f), (Heroes.Heroes[1].Level, Heroes.Heroes[1].Tier, Heroes.Heroes[1].NormalizedHP));

        // Who comes back keeps what he has, and gets nothing twice.
        KillService();
        Assert.Equal(Error.NONE, Await<Error>(done => Manager.Reconnect(error => done(error))));
        Assert.Equal((2, 0), (Heroes.AllHeroes.Count, Player.PlayerInventory.GetItemCount("BPTank_Sparrow")));

        string Unlock(string hero) => Ask((done, failed) => Requests.UnlockHero(hero, done, failed));
    }

    [Fact]
    public void A_hero_is_promoted_once_for_each_price()
    {
        Assert.Equal("refused: not_enough_dog_tags", Promote(20));
        Exchange("make_tags", 3);
        Assert.Equal("refused: other_price", Promote(0));
        Assert.True(HeroNotifications.CanPromote());
        Assert.Equal("ok", Promote(20));
        Assert.Equal("refused: other_price", Promote(20));
        Assert.Equal("ok", Promote(30));
        Assert.Equal("refused: highest_tier", Promote(30));
        Assert.Equal((3, 10), (Anvil.Tier, Player.PlayerInventory.GetItemCount("BPTank_Anvil")));

        string Promote(int tags) =>
            Ask((done, failed) => Requests.AddBlueprintsToHero(Anvil.InstanceId, tags, done, failed));
    }

    [Fact]
    public void Experience_lifts_a_hero_as_high_as_the_player_and_costs_silver_for_the_way()
    {
        Exchange("make_book", 3);
        Assert.False(Anvil.CanTrainHero());
        Assert.Equal("refused: highest_level", Train(("book", 1)));
        RaiseCenter();
        Assert.True(Anvil.CanTrainHero());
        Assert.Equal("refused: unfit_item", Train(("minutes", 1)));
        Assert.Equal("refused: unfit_item", Train(("book", -1)));
        Assert.Equal("refused: not_enough_items", Train(("book", 4)));

        // 40 for the first level, and a quarter of 80 for the way to the third.
        Assert.Equal("ok", Train(("book", 1)));
        Assert.Equal((2, 150, 940), (Anvil.Level, Anvil.XP, Player.PlayerInventory.GetItemCount("silver")));
        Assert.Equal("refused: highest_level", Train(("book", 1)));
        Assert.Equal(2, Player.PlayerInventory.GetItemCount("book"));

        string Train((string Item, long Count) boost) => Ask((done, failed) => Requests.AddHeroXP(
            Anvil.InstanceId, new Dictionary<string, long> { [boost.Item] = boost.Count }, done, failed));
    }

    [Fact]
    public void Six_parts_found_and_made_become_the_next_level_of_a_set()
    {
        Assert.Equal("refused: not_enough_parts", Fit("bolt", 1));
        for (var i = 0; i < 7; i++)
            Supply("bolt");
        Assert.Equal("refused: unfit_part", Fit("bolt", 3));
        Assert.Equal("refused: unfit_part", Fit("bolt", 7));
        Assert.Equal("ok", Fit("bolt", 1));
        Assert.Equal("refused: slot_taken", Fit("bolt", 1));
        Assert.Equal(6, Player.PlayerHeroParts.GetAvailableHeroPartsCount("bolt"));

        Assert.Equal("refused: unknown_recipe", Make("gift"));
        Assert.Equal("refused: unknown_recipe", Make("cheap"));
        Assert.True(Player.PlayerHeroParts.CheckCraftRequirements("wheel"));
        Assert.Equal("ok", Make("make_wheel"));
        Assert.Equal("ok", Fit("wheel", 3));
        Assert.Equal("refused: parts_missing", Upgrade());
        Supply("bolt");
        foreach (var slot in new[] { 2, 4, 5 })
            Assert.Equal("ok", Fit("bolt", slot));
        Assert.Equal("refused: not_enough_parts", Make("make_wheel"));

        Supply("crown");
        Assert.Equal("refused: hero_too_low", Fit("crown", 6));
        RaiseCenter();
        Exchange("make_book", 1);
        Ask((done, failed) => Requests.AddHeroXP(
            Anvil.InstanceId, new Dictionary<string, long> { ["book"] = 1 }, done, failed));
        Assert.Equal("ok", Fit("crown", 6));
        Assert.True(Anvil.Collection.IsComplete);
        Assert.Equal("ok", Upgrade());
        Assert.Equal("refused: parts_missing", Upgrade());
        Assert.Equal((2, 0), (Anvil.Collection.Level, Anvil.Collection.EquippedPartsCount));

        string Fit(string part, int slot) => Ask((done, failed) =>
            Requests.AddPartToHeroCollection(Anvil.InstanceId, part, $"part_{slot}", done, failed));

        string Upgrade() => Ask((done, failed) => Requests.UpgradeHeroCollection(Anvil.InstanceId, done, failed));

        string Make(string recipe) => Ask((done, failed) => Requests.ExchangeRecipe(recipe, () => done("ok"), failed));

        void Supply(string part) => Ask((done, failed) => Requests.AddPartToPlayerInventory(part, done, failed));
    }

    [Fact]
    public void A_repair_goes_on_while_the_game_is_closed_and_waits_for_the_player_to_take_his_hero_back()
    {
        Assert.Equal("refused: hero_healthy", Repair(Center));
        Ask((done, failed) => Requests.SetHeroHealth(Anvil.InstanceId, 0.5f, 0, done, failed));
        Assert.Equal([Anvil], Heroes.DamagedHeroes);
        // An eighth of the time, as he has one hero of eight: twice 50 hit points, one each second.
        var seconds = Anvil.GetBaseRepairTime(Player.PlayerHomebase.PlayerBuildingsByInstance[Center].TuningBuildingLevel);
        Assert.Equal((12, 12_000), (seconds, Anvil.GetRepairTime(seconds)));
        Assert.Equal(("steel", 15), Anvil.GetRepairCost().Select(item => (item.ItemName, (int)item.Count)).Single());

        Assert.Equal("refused: unknown_building", Repair("nowhere"));
        Assert.Equal("ok", Repair(Center));
        Assert.Equal("refused: building_busy", Repair(Center));
        Assert.Equal("refused: building_busy", Ask((done, failed) => Requests.UpgradeBuilding(Center, done, failed)));
        Assert.Equal((HeroState.Repairing, 985), (Anvil.State, Player.PlayerInventory.GetItemCount("steel")));
        Assert.Empty(Heroes.Heroes.Concat(Heroes.DamagedHeroes));
        Assert.Equal("refused: not_finished", Complete());

        KillService();
        Clock.Advance(13);
        Assert.Equal(Error.NONE, Await<Error>(done => Manager.Reconnect(error => done(error))));
        Player.Register();
        Player.ReloadLocalData();
        var work = Player.FindActivity(ActivityKind.HeroRepair, Anvil.InstanceId)!;
        Assert.True(work.Timer.IsExpired());
        Assert.Equal("refused: already_finished", SpeedUp());
        Assert.Equal("ok", Complete());
        Assert.Equal("refused: not_repairing", Complete());
        Assert.Equal([Anvil], Heroes.Heroes);
        Assert.Null(Player.PlayerRepairQueue.LastHeroToRepair);

        Ask((done, failed) => Requests.SetHeroHealth(Anvil.InstanceId, 0, 0, done, failed));
        Repair(Center);
        // He has no speed-ups, so it costs gold.
        Assert.Equal("ok", SpeedUp());
        Assert.Equal(192, Player.PlayerInventory.GetPremiumCurrency());
        Assert.Equal("ok", Complete());

        string Repair(string building) =>
            Ask((done, failed) => Requests.RepairHero(Anvil.InstanceId, building, done, failed));

        string Complete() => Ask((done, failed) => Requests.CompleteRepairHero(Anvil.InstanceId, Center, done, failed));

        string SpeedUp() => Ask((done, failed) =>
            Requests.SpeedUpRepairHero(Anvil.InstanceId, Center, "minutes", 1, true, done, failed));
    }

    [Fact]
    public void Only_heroes_of_the_player_lead_his_troops()
    {
        Assert.Equal("Hero-Anvil", Player.PlayerCommander.GetActiveCommanderDefinition()?.CommanderKey);
        Assert.Equal("refused: unknown_hero", Lead("Hero-Sparrow"));
        Ask((done, failed) => Requests.UnlockHero("Hero-Sparrow", done, failed));
        Assert.Equal("ok", Lead("Hero-Sparrow"));
        Assert.Equal("Hero-Sparrow", Player.PlayerCommander.GetActiveCommanderDefinition()?.CommanderKey);
        Assert.Equal("Hero-Sparrow", Heroes.CommanderHero?.Key);

        Player.PlayerCommander.ChangeEquipmentSet(changeToNextEquipmentSet: false);
        Until(() => Player.PlayerCommander.GetEquipmentSetNumber() == 3);

        string Lead(string hero) => Ask((done, failed) => Requests.SwitchCommander(hero, done, failed));
    }

    void Exchange(string recipe, int times)
    {
        for (var i = 0; i < times; i++)
            Assert.Equal("ok", Ask((done, failed) => Requests.ExchangeRecipe(recipe, () => done("ok"), failed)));
    }

    /// <summary>The player reaches his second level.</summary>
    void RaiseCenter()
    {
        Ask((done, failed) => Requests.UpgradeBuilding(Center, done, failed));
        Clock.Advance(600);
        Assert.Equal("ok", Ask((done, failed) => Requests.CompleteBuilding(Center, done, failed)));
        Assert.Equal(2, Player.PlayerPower.PlayerLevel);
    }
}
