namespace Kelvarn.Tests;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>What the buildings have produced is taken in with one tap.</summary>
public sealed class CollectingTests : HomeGame
{
    readonly BulkResourceCollectionController collector;
    readonly string refinery;
    readonly Camera camera;

    public CollectingTests()
    {
        Stage.Instantiate(() => new UISystem());
        Stage.Instantiate(() => new PopupSystem());
        camera = Stage.Instantiate(() => new Camera());
        camera.LookFrom(new(0, 10, -10), Vector3.Zero);
        refinery = Player.PlayerHomebase.PlayerBuildingsByType["OilRefinery"][0].InstanceId;
        collector = Stage.Instantiate(() => new BulkResourceCollectionController());
        collector.Load(BulkResourceCollectionController.OIL_BUILDING_TYPE);
    }

    Component Icon => MainCanvas.Instance.Object.FindBelow<ResourceCollectionIconController>(inactiveToo: true)!;

    [Fact]
    public void The_icon_comes_when_enough_has_been_produced_but_not_while_the_building_is_raised()
    {
        Produce(0);
        Frames(2, seconds: 0.25);
        Assert.False(Icon.Active);
        Clock.Advance(59.5);
        Frames(2, seconds: 0.25);
        Assert.False(Icon.Active);
        Frames(4, seconds: 0.25);
        Assert.True(Icon.Active);

        // The window shows another world for a while.
        camera.Active = false;
        Stage.Instantiate(() => new Camera { Name = "Elsewhere" });
        Frames(1);
        Assert.Equal(Vector2.Zero, ((Element)Icon).Scale);
        Stage.Roots.Single(root => root.Name == "Elsewhere").Destroy();
        camera.Active = true;
        Frames(2);
        Assert.Equal(Vector2.One, ((Element)Icon).Scale);

        Ask((done, failed) => Requests.UpgradeBuilding(refinery, done, failed));
        Frames(2, seconds: 0.25);
        Assert.False(Icon.Active);
    }

    [Fact]
    public void A_tap_takes_in_what_there_is_room_for_and_a_full_store_is_told_as_such()
    {
        // 20 are there from the beginning, 60 more come in an hour; of 1100 there are 1000.
        Clock.Advance(3600);
        Frames(2, seconds: 0.25);
        collector.TryCollectAllResources();
        Assert.False(Icon.Active);
        Until(() => Player.PlayerInventory.GetItemCount("oil") == 1080);
        Frames(2);
        var gain = MainCanvas.Instance.Object.FindBelow<ResourceTextPopupController>()!;
        Assert.Equal("80", gain.Object.FindAll<Text>().Single().Value);

        Clock.Advance(3600);
        Frames(2, seconds: 0.25);
        collector.TryCollectAllResources();
        Until(() => Player.PlayerInventory.GetItemCount("oil") == 1100);
        collector.TryCollectAllResources();
        Until(() => PopupSystem.Instance.IsShowingPopup(PopupType.Generic));
        var texts = PopupSystem.Instance.Object.FindAll<Text>(inactiveToo: true);
        Assert.Contains("[GENERIC_NOT_ENOUGH_RESOURCE_STORAGE_BODY]", texts.Select(text => text.Value));
    }

    [Fact]
    public void A_building_that_is_ready_for_its_new_level_hands_out_what_it_has()
    {
        Ask((done, failed) => Requests.UpgradeBuilding(refinery, done, failed));
        Clock.Advance(3600);
        Frames(2, seconds: 0.25);
        Assert.True(Player.PlayerHomebase.PlayerBuildingsByType["OilRefinery"][0].UpgradeCompleted());
        Assert.True(Icon.Active);
        var oil = Player.PlayerInventory.GetItemCount("oil");
        collector.TryCollectAllResources();
        Until(() => Player.PlayerInventory.GetItemCount("oil") == oil + 80);
    }

    /// <summary>So much waits in the refinery, and more is counted from now on.</summary>
    void Produce(int amount)
    {
        var state = Tuning.Map(("generated", amount), ("timestamp", Manager.ServerNowUtc));
        Tell(("resource_generation_2", Tuning.Map((refinery, state))));
    }
}
