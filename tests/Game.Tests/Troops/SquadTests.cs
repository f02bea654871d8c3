namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Quorvel.App;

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
        var power = Find<Label>().First(label => label.Object.Parent?.Name == "Power");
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

    [Theory]
    [InlineData(HeroStates.Idle, true)]
    [InlineData(HeroStates.Traveling, false)]
    [InlineData(HeroStates.Reinforcing, false)]
    [InlineData(HeroStates.Repairing, false)]
    public void Whoever_is_away_keeps_his_place_in_the_defence_but_adds_nothing_to_its_power(string state, bool defends)
    {
        var mercy = Hero("Hero-Mercy", state: state);
        Own(mercy);
        var squad = new DefenceSquad(DefenceSquad.HomeBaseType, new Dictionary<string, string>
        {
            ["slot_0"] = mercy.InstanceId, ["slot_1"] = DefenceSquad.GarrisonHero,
        });
        Manager.LocalPlayer!.OnPlayerUpdate(
            null, Document.ToBytes(new Defences(new Dictionary<string, DefenceSquad> { [Defences.HomeBase] = squad })), null, null, null);
        Player.ReloadLocalData();
        var screen = new DefenseSquadManagementController();
        Fullscreens.ShowFullscreen(
            screen, new DefenseSquadManagementControllerData(DefenseSquadManagementController.SourceType.BuildingInteraction));
        Arrive(screen);
        var chosen = Find<SquadSelectionContent>().Single();
        Assert.Equal("Hero-Mercy", chosen.SelectedDataSlots["slot_0"]);
        var power = Find<Label>().First(label => label.Object.Parent?.Name == "Power");
        var withMercy = power.Value;
        // She leaves her place.
        chosen.OnSlotClicked("slot_0");
        chosen.SelectHero(Player.PlayerHeroes.HeroesByDefinitionKey["Hero-Mercy"]);
        Assert.DoesNotContain("Hero-Mercy", chosen.SelectedDataSlots.Values);
        Assert.Equal(defends, withMercy != power.Value);
    }

    [Fact]
    public void Whoever_is_picked_takes_the_chosen_place_also_in_a_full_squad()
    {
        Own(Hero("Hero-Anvil"), Hero("Hero-Sparrow"), Hero("Hero-Mercy"), Hero("Hero-Rally", health: 0.05f));
        var (_, squad) = Attack();
        Assert.Equal(5, squad.SelectedDataSlots.Count);
        var (first, second) = (squad.SelectedDataSlots["slot_0"], squad.SelectedDataSlots["slot_1"]);
        var third = new[] { "Hero-Anvil", "Hero-Sparrow", "Hero-Mercy" }.Except([first, second]).Single();
        Pick(third);
        Assert.Equal(third, squad.SelectedDataSlots["slot_0"]);

        // Who is too badly damaged is led to his repair.
        Pick("Hero-Rally");
        Assert.True(Popups.IsShowingPopup(PopupType.Generic));
        Assert.DoesNotContain("Hero-Rally", squad.SelectedDataSlots.Values);
        Click("Cancel");

        // Dragged to a place of the other kind nobody stays there; from place to place he leaves the old one.
        squad.Drop(Place("slot_2"), first);
        Assert.DoesNotContain(first, squad.SelectedDataSlots.Values);
        squad.Drop(Place("slot_1"), third);
        Assert.Equal(third, squad.SelectedDataSlots["slot_1"]);
        Assert.False(squad.SelectedDataSlots.ContainsKey("slot_0"));
        Assert.Equal("slot_0", squad.SelectedSlot);

        SquadSelectionSlot Place(string key) => Find<SquadSelectionSlot>().Single(slot => slot.SlotKey == key);
    }

    [Fact]
    public void When_the_row_of_a_dragged_card_goes_no_place_waits_for_it_any_more()
    {
        Own(Hero("Hero-Anvil"), Hero("Hero-Sparrow"));
        Attack();
        var before = Lit();
        var card = Find<HeroSquadCard>().Last(card => card.DefinitionKey == "Hero-Sparrow");
        card.Object.Find<IPointerDragged>()!.DragStarted(new PointerEvent { Place = new(0, 50) });
        Assert.Equal(["slot_0", "slot_1"], Lit());
        card.Active = false;
        Assert.Equal(before, Lit());

        string[] Lit() => [.. Find<SquadSelectionSlot>().Where(slot => slot.Selected).Select(slot => slot.SlotKey).Order()];
    }

    [Fact]
    public void A_squad_that_has_changed_meanwhile_is_told_before_the_screen_closes()
    {
        Own(Hero("Hero-Anvil"), Hero("Hero-Sparrow"));
        var (screen, squad) = Attack();
        Own(Hero("Hero-Anvil"), Hero("Hero-Sparrow", state: HeroStates.Traveling));
        screen.OnAttackClicked();
        Wait(Arrival);
        Assert.Contains("Sparrow", string.Join("|", Find<Text>().Where(text => text.Object.FindAbove<Popup>() is not null).Select(text => text.Value)));
        Assert.True(screen.IsAlive);
        Assert.Equal("Hero-Sparrow", squad.SelectedDataSlots[squad.SelectedSlot]);
    }

    [Theory]
    [InlineData(90, 100, false)]
    [InlineData(89, 100, true)]
    [InlineData(0, 0, true)]
    public void A_squad_is_weak_below_nine_tenths_of_the_enemys_power(float own, float enemy, bool isWeak)
    {
        var balance = new Map.PowerBalance(isLine: true);
        Show(balance);
        balance.Show(own, enemy);
        Assert.Equal(isWeak, Find<Label>().Single(label => label.Name == "OwnPower").Value.Contains("Weak"));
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
    public void When_all_of_a_kind_stand_in_the_squad_one_moves_to_the_chosen_place_or_leaves_it()
    {
        Manager.LocalPlayer!.OnPlayerUpdate(
            null, Document.ToBytes(new EarlierTroops(new Dictionary<string, int> { ["Rifleman_1_1"] = 1 })), null, null, null);
        Player.ReloadLocalData();
        var (_, squad) = Attack();
        Assert.Equal("Rifleman_1_1", squad.SelectedDataSlots["slot_2"]);
        squad.OnSlotClicked("slot_3");
        Tap();
        Assert.Equal("Rifleman_1_1", squad.SelectedDataSlots["slot_3"]);
        Assert.False(squad.SelectedDataSlots.ContainsKey("slot_2"));
        squad.OnSlotClicked("slot_3");
        Tap();
        Assert.DoesNotContain("Rifleman_1_1", squad.SelectedDataSlots.Values);

        void Tap()
        {
            Wait(0.2);
            Find<TroopCardController>().Last(card => card.DefinitionKey == "Rifleman").Click();
            Wait(0.2);
        }
    }

    [Fact]
    public void A_troop_that_stands_in_the_squad_is_counted_no_more()
    {
        var used = new Event<(string TroopKey, bool IsAdd)>();
        var list = new TroopCardListController();
        Show(list);
        Open();
        var troop = Player.PlayerTroopContracts.TroopContracts[list.Troops[0]];
        for (var i = 0; i < troop.Count; i++)
            used.Raise((troop.TroopId, true));
        Assert.Contains("0", Stock());
        used.Raise((troop.TroopId, false));
        Assert.Contains("1", Stock());
        // Whoever comes back to the list finds the same.
        Open(Enumerable.Repeat(troop.TroopId, troop.Count));
        Assert.Contains("0", Stock());

        void Open(params IEnumerable<string> squad)
        {
            list.Load(PlatoonSlotType.SupportUnit, (_, _, _) => { }, used, squad);
            Wait(0.2);
        }

        TroopCardController Card() => Find<TroopCardController>().Single(card => card.DefinitionKey == troop.TroopName);
        string Stock() => Card().Object.FindAll<Label>().Single(label => label.Value.StartsWith('x')).Value;
    }

    (AttackSquadManagementFullscreenController Screen, SquadSelectionContent Squad) Attack()
    {
        GameScreens.All.Single(screen => screen.Name == "Squad").Open();
        var screen = Fullscreens.Object.FindBelow<AttackSquadManagementFullscreenController>()!;
        Arrive(screen);
        return (screen, Find<SquadSelectionContent>().Single());
    }

    void Pick(string hero)
    {
        Find<HeroSquadCard>().Last(card => card.DefinitionKey == hero).Click();
        Wait(0.1);
    }
}
