namespace Kelvarn.Tests;

using System.Globalization;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.UI;
using SortCriteria = Kelvarn.Heroes.HeroListController.SortCriteria;

public sealed class HeroScreenTests : HeroGame
{
    [Fact]
    public void Pages_of_a_hero_lead_back_one_by_one_to_all_heroes()
    {
        var screen = new HeroesFullscreenController();
        Fullscreens.ShowFullscreen(screen, Tables.Heroes.Collectible.Values.First());
        Arrive(screen);
        Assert.Single(Find<HeroDetailsController>());

        screen.LoadHeroStats();
        Wait(Arrival);
        Assert.Single(Find<HeroStatsController>());
        Click("Back");
        Assert.Single(Find<HeroDetailsController>());
        Click("Back");
        Assert.Single(Find<HeroListController>());
        Assert.DoesNotContain(Find<Button>(), button => button.Name == "Back");
    }

    [Fact]
    public void A_filter_leaves_heroes_out_and_an_order_none()
    {
        var all = Tables.Heroes.Collectible.Values.Where(hero => !hero.DefenseOnly).Select(hero => hero.Key).ToHashSet();
        Assert.All(Enum.GetValues<SortCriteria>().Where(order => order <= SortCriteria.HEALTH), order =>
            Assert.Equal(all, [.. HeroListController.List(order)]));
        Assert.Equal(
            all.Where(key => Tables.Heroes.Get(key)!.Faction == "DuneRaiders").Order(),
            HeroListController.List(SortCriteria.DUNERAIDERS).Order());
        Assert.Equal(
            all.Where(key => Tables.Heroes.Get(key)!.ClassInternal == "Vanguard").Order(),
            HeroListController.List(SortCriteria.Vanguard).Order());
    }

    [Fact]
    public void A_garage_takes_only_who_is_damaged_and_at_home_and_news_of_the_player_let_him_choose_again()
    {
        var keys = Tables.Heroes.Collectible.Keys.Take(4).ToArray();
        Own(Hero(keys[0]), Hero(keys[1], 0.5f, HeroStates.Traveling), Hero(keys[2], 0.4f), Hero(keys[3], 0.2f));
        var garage = Player.PlayerHomebase.PlayerBuildingsByType["Garage"][0].InstanceId;
        var screen = new HeroRepairFullscreen();
        Fullscreens.ShowFullscreen(screen, new HeroRepairInfo(garage, HeroRepairInfo.ExpectedViewWhenClosed.None));
        Arrive(screen);
        var rate = Told("This garage repairs ");
        var cards = Find<HeroRepairItemController>().SelectMany(item => item.Object.FindAll<Button>()).ToList();
        Assert.Equal([true, true, false, false], cards.Select(card => card.IsInteractable));

        cards[0].Click();
        Wait(Arrival);
        Assert.Equal(0.2f, Find<HeroRepairStage>()[0].Object.FindAll<HeroHealthBar>()[0].Health);
        var level = Player.PlayerHomebase.PlayerBuildingsByInstance[garage].TuningBuildingLevel!;
        Assert.Equal(Player.PlayerHeroes.HeroesByDefinitionKey[keys[3]].GetBaseRepairTime(level), GetToldTime(keys[3]), 0.5f);

        // The one at the first place is another hero now.
        Own(Hero(keys[2], 0.4f));
        Wait(Arrival);
        Find<HeroRepairItemController>()[0].Object.FindAll<Button>()[0].Click();
        Wait(Arrival);
        Assert.Equal(0.4f, Find<HeroRepairStage>()[0].Object.FindAll<HeroHealthBar>()[0].Health);

        // What is missing, by the garage's figure and what is told of one who is so badly damaged.
        float GetToldTime(string hero)
        {
            var stats = HeroStats.GetHeroStats(Player.PlayerHeroes.HeroesByDefinitionKey[hero]);
            return (stats.MaxHeroHitPoints - stats.HeroHitPoints) / rate * Told("So badly damaged, it takes ");
        }

        float Told(string start) => Find<HeroRepairStage>()[0].Object.FindAll<Label>().Select(label => label.Value)
            .Where(text => text.StartsWith(start, StringComparison.Ordinal))
            .Select(text => float.Parse(text[start.Length..].Split(' ')[0], CultureInfo.CurrentCulture)).Single();
    }
}
