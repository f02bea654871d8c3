namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Store;
using Kelvarn.UI;

/// <summary>The player raises and builds through the screens, against a real service.</summary>
public sealed class BuildingScreenTests : HomeGame
{
    readonly PopupSystem popups;
    readonly FullscreenSystem fullscreens;

    public BuildingScreenTests()
    {
        popups = Stage.Instantiate(() => new PopupSystem());
        fullscreens = Stage.Instantiate(() => new FullscreenSystem());
    }

    PlayerBuilding Center => Player.PlayerHomebase.PlayerBuildingsByPlot["center_1"];

    PlayerBuilding Refinery => Player.PlayerHomebase.PlayerBuildingsByPlot["field_1"];

    [Fact]
    public void A_building_offers_what_can_be_done_while_that_changes()
    {
        BuildingInteractionPopupController.Open(Center);
        Wait();
        Assert.Equal(["Info", "upgrade"], Options);

        Ask((done, failed) => Requests.UpgradeBuilding(Center.InstanceId, done, failed));
        Assert.Equal(["Info", "speed_up"], Options);

        // When the work is over it gives way: the building waits for a tap.
        Clock.Advance(601);
        Wait();
        Assert.Empty(Options);
        Ask((done, failed) => Requests.CompleteBuilding(Center.InstanceId, done, failed));
        // Its last level.
        BuildingInteractionPopupController.Open(Center);
        Wait();
        Assert.Equal(["Info"], Options);

        // A research keeps it from being raised, by the client and by the service.
        Tell(("research_queue", Tuning.Map((Refinery.InstanceId, Tuning.Map(("tree_key", "t"), ("skill_key", "pumps_1"))))));
        BuildingInteractionPopupController.Open(Refinery);
        Wait();
        Assert.False(Find<ActionButton>().Single(option => option.Name == "upgrade").IsInteractable);
    }

    [Fact]
    public void A_level_tells_what_it_makes_possible_also_when_the_player_may_have_one_already()
    {
        BuildingInteractionPopupController.Open(Center);
        Wait();
        Assert.Single(Find<NewLine>());
    }

    [Fact]
    public void A_click_counts_when_news_of_the_player_come_while_it_is_pressed()
    {
        BuildingInteractionPopupController.Open(Center);
        Wait();
        var place = Find<ActionButton>().Single(option => option.Name == "upgrade").Object.Position;
        Stage.Input.Add(new(InputKind.Press, new(place.X, Window.Size.Y - place.Y)));
        Frames(1);
        Tell(("inv_oil", 777));
        Stage.Input.Add(new(InputKind.Release, new(place.X, Window.Size.Y - place.Y)));
        Wait();
        Assert.Single(Find<BuildingUpgradeFullscreenController>());
    }

    [Fact]
    public void A_popup_of_a_building_that_has_gone_closes_and_tells_so_once()
    {
        var closed = 0;
        BuildingInteractionPopupController.Open(Refinery, () => closed++);
        Wait();
        Tell(("buildings", Tuning.Map()));
        Wait();
        Assert.Equal((false, 1), (popups.IsShowingPopup(PopupType.Generic), closed));
    }

    [Fact]
    public void Whoever_reads_about_a_building_before_he_builds_it_comes_back_to_build()
    {
        fullscreens.ShowFullscreen(new BuildingFullscreenController(), "yard_1");
        Wait();
        Find<ActionButton>().Single(button => button.Name == "Info").Click();
        Wait();
        Assert.Equal("Barracks_1", Assert.Single(Find<BuildingInfoFullscreenController>()).Data.Key);
        Find<Button>().Single(button => button.Name == "Close").Click();
        Wait();
        Assert.Equal("yard_1", Assert.Single(Find<BuildingFullscreenController>()).Data);
    }

    [Fact]
    public void What_is_missing_for_a_plot_leads_to_the_building_that_has_to_be_raised()
    {
        fullscreens.ShowFullscreen(new BuildingFullscreenController(), "yard_1");
        Wait();
        Assert.False(Begin.IsInteractable);

        Assert.Single(Find<BuildingRequirementItemController>()).Click();
        Wait();
        Assert.Single(Find<BuildingUpgradeFullscreenController>());
        Begin.Click();
        Until(() => Center.IsUpgrading());
        Assert.Equal(100, Player.PlayerInventory.GetItemCount("oil"));
        Wait();
        Assert.False(fullscreens.IsShowingFullscreen);

        // The builders are busy, and then wait for him to look at their work.
        fullscreens.ShowFullscreen(new BuildingUpgradeFullscreenController(), Refinery);
        Wait();
        Begin.Click();
        Wait();
        Assert.Contains("[BUILDING_QUEUE_FULL_CONTENT]", Texts);
        popups.DismissCurrentPopup(PopupType.Generic);
        Clock.Advance(601);
        Wait();
        Begin.Click();
        Wait();
        Assert.Contains("[BUILDING_READY_TO_COMPLETE_POPUP_CONTENT]", Texts);
        popups.DismissCurrentPopup(PopupType.Generic);

        Ask((done, failed) => Requests.CompleteBuilding(Center.InstanceId, done, failed));
        fullscreens.ShowFullscreen(new BuildingFullscreenController(), "yard_1");
        Wait();
        Begin.Click();
        Until(() => Player.PlayerHomebase.PlayerBuildingsByPlot.TryGetValue("yard_1", out var barracks)
            && barracks is { IsLevelZero: true });
    }

    [Fact]
    public void Whoever_lacks_goods_sees_which_and_what_the_service_refuses_is_told()
    {
        fullscreens.ShowFullscreen(new BuildingUpgradeFullscreenController(), Center);
        Wait();
        Tell(("inv_oil", 899));
        Begin.Click();
        Wait();
        Assert.Equal("oil", Find<NotEnoughResourcesPopup>().Single().Object.FindBelow<CostElement>()!.InventoryItem!.ItemName);
        Assert.Equal("oil", Assert.Single(Find<NotEnoughResourcesPopup>()).Object.FindAll<Obstacle>().Single().Name);
        // It has done its work once there is enough.
        Tell(("inv_oil", 1000));
        Wait();
        Assert.Empty(Find<NotEnoughResourcesPopup>());

        // The client has not heard yet that the builders are at work.
        Ask((done, failed) => Requests.UpgradeBuilding(Refinery.InstanceId, done, failed));
        Tell(("upgrade_queue", Tuning.Map()), ("inv_oil", 1000));
        Begin.Click();
        Until(() => Texts.Contains("[GENERIC_ERROR_POPUP_TITLE]"));
    }

    [Fact]
    public void A_store_that_is_too_small_is_told_together_with_what_has_to_stand_first()
    {
        Tell(("buildings", Tuning.Map(
            ("a", Tuning.Map(("instance_id", "a"), ("type", "CommandCenter"), ("level", 1), ("plot_id", "center_1"))),
            ("b", Tuning.Map(("instance_id", "b"), ("type", "Gate"), ("level", 1), ("plot_id", "yard_1"))))));
        var gate = Player.PlayerHomebase.PlayerBuildingsByPlot["yard_1"];
        BuildingInteractionPopupController.Open(gate);
        Wait();
        Assert.Equal(["BUILDING_NEEDS", "MISSING_GOOD"], Find<Obstacle>().Select(row => row.Need.Text));
        popups.DismissCurrentPopup(PopupType.Generic);
        Wait();

        fullscreens.ShowFullscreen(new BuildingUpgradeFullscreenController(), gate);
        Wait();
        Assert.Equal(("oil", 1), (Assert.Single(Find<Obstacle>()).Name, Find<BuildingRequirementItemController>().Count));
    }

    IEnumerable<string> Options =>
        Find<Button>().Select(option => option.Name).Where(name => name is "Info" or "upgrade" or "speed_up");

    ActionButton Begin => Find<ActionButton>().Single(button => button.Name == "Begin");

    IEnumerable<string> Texts => Find<Text>().Select(text => text.Value);

    List<T> Find<T>() where T : class => [.. Stage.Roots.SelectMany(root => root.FindAll<T>())];

    /// <summary>Until whatever slides has arrived.</summary>
    void Wait() => Frames(16, seconds: 0.05);
}
