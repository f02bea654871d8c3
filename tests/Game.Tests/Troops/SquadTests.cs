namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;

public sealed class SquadTests : HeroGame
{
    [Fact]
    public void The_gate_provides_heroes_for_the_places_that_the_player_leaves_free()
    {
        Own(Hero("Hero-Anvil"), Hero("Hero-Sparrow"), Hero("Hero-Mercy", state: HeroStates.Traveling));
        var gate = Player.PlayerDefense.GetDefenseHeroes();
        var screen = new DefenseSquadManagementController();
        Fullscreens.ShowFullscreen(
            screen, new DefenseSquadManagementControllerData(DefenseSquadManagementController.SourceType.BuildingInteraction));
        Arrive(screen);
        var squad = Find<SquadSelectionContent>().Single();
        var power = Find<Label>().Single(label => label.Object.Parent?.Name == "Power");
        var troopsOnly = power.Value;
        Assert.All(Standing(), hero => Assert.Contains(hero, gate));

        // One of the player's takes the place of one from the gate, who moves up if there is another place.
        Pick("Hero-Anvil");
        Assert.Equal("Hero-Anvil", Standing()[0]);
        Assert.Contains(Standing()[1], gate);
        var withAnvil = power.Value;
        Assert.NotEqual(troopsOnly, withAnvil);

        // Who is away can't come.
        Pick("Hero-Mercy");
        Pick("Hero-Sparrow");
        Assert.Equal(["Hero-Anvil", "Hero-Sparrow"], Standing());

        // From place to place, and out of the place in which he stands already.
        squad.OnSlotClicked("slot_0");
        Pick("Hero-Sparrow");
        Assert.Equal("Hero-Sparrow", Standing()[0]);
        squad.OnSlotClicked("slot_0");
        Pick("Hero-Sparrow");
        Assert.All(Standing(), hero => Assert.Contains(hero, gate));
        Assert.Equal(troopsOnly, power.Value);

        string[] Standing() => [squad.SelectedDataSlots["slot_0"], squad.SelectedDataSlots["slot_1"]];
    }

    [Fact]
    public void Heroes_are_listed_by_what_they_are_good_for()
    {
        var list = new HeroCardListController();
        Show(list);
        list.Load(new HeroCardListControllerHeroCardListPayload(true, 0, _ => { }));
        Assert.Equal(Player.PlayerHeroes.AllHeroes.Count, list.Heroes.Count);
        Assert.Equal(list.Heroes.Order(new HeroPowerComparer(favorIdleHeroes: true)), list.Heroes);
        list.LoadHeroes("Vanguard");
        Assert.NotEmpty(list.Heroes);
        Assert.All(list.Heroes, hero => Assert.Equal("Vanguard", DefinitionSystem.Instance.GetHeroDefinition(hero)!.ClassInternal));
    }

    [Fact]
    public void A_troop_that_stands_in_the_squad_is_no_longer_there_to_choose()
    {
        var used = new Event<(string TroopKey, bool IsAdd)>();
        List<string> chosen = [];
        var list = new TroopCardListController();
        Show(list);
        Open();
        var troop = Player.PlayerTroopContracts.TroopContracts[list.Troops[0]];
        for (var i = 0; i < troop.Count; i++)
            used.Raise((troop.TroopId, true));
        Assert.Contains("0", Stock());
        Card().Click();
        used.Raise((troop.TroopId, false));
        Assert.Contains("1", Stock());
        Card().Click();
        Assert.Equal([troop.TroopName], chosen);
        // Whoever comes back to the list finds the same.
        Open(Enumerable.Repeat(troop.TroopId, troop.Count));
        Assert.Contains("0", Stock());

        void Open(params IEnumerable<string> squad)
        {
            list.Load(PlatoonSlotType.SupportUnit, (name, _, _) => chosen.Add(name), used, squad);
            Wait(0.2);
        }

        TroopCardController Card() => Find<TroopCardController>().Single(card => card.DefinitionKey == troop.TroopName);
        string Stock() => Card().Object.FindAll<Label>().Single(label => label.Value.StartsWith('x')).Value;
    }

    void Pick(string hero)
    {
        Find<HeroSquadCard>().Last(card => card.DefinitionKey == hero).Click();
        Wait(0.1);
    }
}
