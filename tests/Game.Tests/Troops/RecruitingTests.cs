/*
 * Checks that the troop building screens follow the player's data while they are open. Each test
 * shows a screen, waits for it to arrive and then sends new documents through Tell, which updates
 * the player and gives the screen time to redraw. What is shown is read back from the contract
 * list and the training slots.
 */
namespace Kelvarn.Tests;

using Kelvarn.Base;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Troops;
using Quorvel.App;

public sealed class RecruitingTests : HeroGame
{
    [Fact]
    public void The_queue_of_a_building_is_shown_as_long_as_there_is_one()
    {
        var hall = Building("ArdentLegionHall");
        var screen = new FactionBuildingFullscreenController();
        Fullscreens.ShowFullscreen(screen, new FactionBuildingFullscreenData(
            "Guardian", hall, FactionBuildingFullscreenData.ExpectedViewWhenClosed.None));
        Arrive(screen);
        // He was sent here for this one.
        Assert.Equal("Guardian", Find<TroopContractInfiniteScroll>().Single().SelectedContract!.TroopName);
        Assert.Equal(2, Trained.Count());
        Assert.Single(Find<FactionBuildingProgressBarController>());

        // A speed-up ended all that was in training.
        Tell(new HiredTroops(new Dictionary<string, int>(), new Dictionary<string, IReadOnlyList<TroopInTraining>>()));
        Assert.Empty(Trained);
        Assert.Empty(Find<FactionBuildingProgressBarController>());
    }

    [Fact]
    public void An_offer_stays_chosen_until_it_is_gone()
    {
        Offer(("Gunner_5_1", 3), ("Lancer_5_1", 3), ("Raider_5_1", 1));
        var screen = new SpecialOpsBuildingFullscreenController();
        Fullscreens.ShowFullscreen(screen, new BuildingInteractionPopupData(Building("NewMilitiaComplex")));
        Arrive(screen);
        var offers = Find<TroopContractInfiniteScroll>().Single();
        Assert.Equal("Gunner", offers.SelectedContract!.TroopName);
        // The second contract is chosen because the first is the default; keeping it can then be
        // told apart from falling back.
        offers.SelectTroopContract(Player.PlayerSpecialOps.Contracts[1]);

        Offer(("Gunner_5_1", 3), ("Lancer_5_1", 2), ("Raider_5_1", 1));
        // Lancer is still on offer with its stock down from 3 to 2: the choice stays, but shows
        // the new count.
        Assert.Equal(("Lancer", 2), (offers.SelectedContract!.TroopName, offers.SelectedContract.Count));

        Offer(("Marksman_5_1", 3), ("Gunship_5_1", 2));
        // Lancer is gone, so the choice falls to the first of the new offers.
        Assert.Equal("Marksman", offers.SelectedContract!.TroopName);
    }

    /// <summary>
    /// Slots without troops are on the stage too, under the names Empty and Locked, and must not be
    /// counted.
    /// </summary>
    IEnumerable<TrainingTroopSlot> Trained => Find<TrainingTroopSlot>().Where(slot => slot.Name is not ("Empty" or "Locked"));

    static PlayerBuilding Building(string type) => Player.PlayerHomebase.PlayerBuildingsByType[type][0];

    /// <summary>
    /// The offer runs for a minute of the service's time, longer than the short waits in a test.
    /// </summary>
    void Offer(params (string Troop, int Stock)[] troops) => Tell(new SpecialOpsOffer(new SpecialOpsSet(
        Manager.ServerNowUtc + 60_000, 0, troops.ToDictionary(troop => troop.Troop, troop => new TroopOnOffer(troop.Stock)))));

    void Tell(IDocument news)
    {
        // The document goes in as bytes, as an update to the player; the reload must follow before
        // the screens are checked.
        Manager.LocalPlayer!.OnPlayerUpdate(null, Document.ToBytes(news), null, null, null);
        Player.ReloadLocalData();
        Wait(0.2);
    }
}
