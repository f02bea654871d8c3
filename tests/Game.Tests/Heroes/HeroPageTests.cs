namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.UI;

/// <summary>What the player does for a hero on the pages about him, against a real service.</summary>
public sealed class HeroPageTests : HomeGame
{
    const string Anvil = "Hero-Anvil";

    readonly PopupSystem popups;
    int left;

    public HeroPageTests() => popups = Stage.Instantiate(() => new PopupSystem());

    PlayerHeroData Hero => Player.PlayerHeroes.HeroesByDefinitionKey[Anvil];

    [Fact]
    public void Two_taps_promote_once_and_a_refusal_wakes_the_button()
    {
        Open(new HeroDetailsController(), new HeroDetailsPayload(Anvil, () => { }, () => { }, (_, _) => { }));
        Assert.False(Find("Promote").IsInteractable);

        // He thinks that he has dog tags; the service knows better.
        Tell(("inv_BPTank_Anvil", 20));
        Find("Promote").Click();
        Assert.False(Find("Promote").IsInteractable);
        Until(() => popups.IsShowingPopup(PopupType.Generic));
        Assert.True(Find("Promote").IsInteractable);
        popups.CloseAll(PopupType.Generic);

        Exchange("make_tags", 2);
        Find("Promote").Click();
        Find("Promote").Click();
        Until(() => Hero.Tier == 2);
        Frames(5);
        Assert.Single(All<HeroPromotionPopupController>());
        Assert.Empty(All<GenericPopupController>());
        Assert.False(Find("Promote").IsInteractable);
    }

    [Fact]
    public void Boosts_are_chosen_for_a_level_paid_and_used_up()
    {
        RaiseCenter();
        Exchange("make_book", 3);
        Open(new HeroAddExperienceController(), Anvil);
        Assert.False(Find("Train").IsInteractable);

        Find("Higher").Click();
        // One lifts him to the second level already, and no higher than the player he gets.
        Assert.Equal(["book", "book"], Boosts());
        Find("Chosen/book").Click();
        Assert.Equal(["book"], Boosts());
        Assert.False(Find("Train").IsInteractable);
        Find("Owned/book").Click();
        Find("Train").Click();
        Find("Train").Click();
        Until(() => Hero.Level == 2);
        Frames(5);
        Assert.Equal((2, 940), (Player.PlayerInventory.GetItemCount("book"), Player.PlayerInventory.GetItemCount("silver")));
        Assert.Single(All<HeroLevelUpPopupController>());
        Assert.Empty(All<GenericPopupController>());
        Assert.Equal(["book"], Boosts());

        string[] Boosts() =>
            [.. All<HeroExperienceItemController>().Where(place => place.IsInteractable).Select(place => place.Name)];
    }

    [Fact]
    public void A_part_is_made_of_others_and_fitted_and_the_last_one_leads_back_to_the_hero()
    {
        for (var i = 0; i < 4; i++)
            Ask((done, failed) => Requests.AddPartToPlayerInventory("bolt", done, failed));
        Open(new HeroCollectionController(), new HeroCollectionPayload(Anvil, () => left++, "wheel", 2));
        Assert.False(Find("Equip").IsInteractable);
        Find("Action").Click();
        Find("Action").Click();
        Until(() => Find("Equip").IsInteractable);
        Assert.Equal((1, 1), (Owned("bolt"), Owned("wheel")));
        Find("Equip").Click();
        Find("Equip").Click();
        Until(() => Hero.Collection.Parts[2]);
        Frames(5);
        Assert.Equal((false, 0), (Find("Equip").IsInteractable, left));

        // Nothing makes a bolt, and nobody knows where it is.
        Find("Part 1").Click();
        Assert.Equal((true, false), (Find("Equip").IsInteractable, Find("Action").IsInteractable));
        Assert.Empty(All<GenericPopupController>());

        // All but the first are fitted.
        Tell(("inventory_heroes", Tuning.Map((Hero.InstanceId, Tuning.Map(
            ("instance_id", Hero.InstanceId), ("type", Anvil), ("hp", 1f), ("tier", 1),
            ("collection", Tuning.Map(
                ("level", 1), ("part_2", true), ("part_3", true), ("part_4", true), ("part_5", true), ("part_6", true))))))));
        Find("Equip").Click();
        Until(() => left > 0);
        Assert.Equal(1, left);

        long Owned(string part) => Player.PlayerHeroParts.GetAvailableHeroPartsCount(part);
    }

    [Fact]
    public void Whether_a_part_can_be_made_is_told_of_the_one_that_is_looked_at()
    {
        for (var i = 0; i < 3; i++)
            Ask((done, failed) => Requests.AddPartToPlayerInventory("bolt", done, failed));
        Open(new HeroCollectionController(), new HeroCollectionPayload(Anvil, () => { }, "crown", 5));
        Assert.False(Find("Action").IsInteractable);
        Find("Recipe/wheel").Click();
        Assert.True(Find("Action").IsInteractable);
        Find("Recipe/bolt").Click();
        Assert.False(Find("Action").IsInteractable);
    }

    void Open<T>(Content<T> page, T about)
    {
        Stage.Instantiate(() => new Canvas { Children = [page] });
        page.Load(about);
        Frames(2);
    }

    List<T> All<T>() where T : class => [.. Stage.Roots.SelectMany(root => root.FindAll<T>())];

    /// <param name="name">With that of a part around it, where several have the same.</param>
    Button Find(string name)
    {
        var path = name.Split('/');
        return All<Button>().Single(
            button => button.Name == path[^1] && (path.Length == 1 || button.Object.Parent!.Name == path[0]));
    }

    void Exchange(string recipe, int times)
    {
        for (var i = 0; i < times; i++)
            Assert.Equal("ok", Ask((done, failed) => Requests.ExchangeRecipe(recipe, () => done("ok"), failed)));
    }

    /// <summary>The player reaches his second level.</summary>
    void RaiseCenter()
    {
        var center = Player.PlayerHomebase.PlayerBuildingsByType["CommandCenter"][0].InstanceId;
        Ask((done, failed) => Requests.UpgradeBuilding(center, done, failed));
        Clock.Advance(600);
        Ask((done, failed) => Requests.CompleteBuilding(center, done, failed));
    }
}
