/*
 * Puts a made-up war depot into the local player's state and opens the screens that show it. Each
 * public method calls Fill first, since the screens are given at most the depot's id or its place
 * on the map and not its squads. Fill writes the player's guild and depot list, has the depots
 * updated, and then stores the depot itself under the same Id. Calling it again writes the same
 * sample with fresh times.
 */
namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Convoys;
using Kelvarn.Debug;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>A war depot in which everybody has a squad: the player, a friend, an enemy and the computer.</summary>
static class SampleDepot
{
    const string Id = "sample";
    /// <summary>
    /// Times are in milliseconds. Own is the player key of the two squads in lane 0.
    /// </summary>
    const long Minute = 60_000, Own = 1;

    public static void ShowOnMap()
    {
        Fill();
        PopupSystem.Instance.ShowCustomPopup(new WarDepotTileOptionPopupController(), new WarDepotInfo(
            new(214, 388),
            new WarDepotEntity(new WarDepotOnMap(NodeOnMap.WarDepot, "cobalt_depot_12", Id, new Dictionary<string, IReadOnlyList<string>>())),
            static () => { }));
    }

    public static void Open(int lane = 0, int slot = 0)
    {
        Fill();
        var screen = new WarDepotFullscreenController();
        FullscreenSystem.Instance?.ShowFullscreen(screen, new WarDepotFullscreenInfo(Id));
        // The controllers are looked up a tenth of a second later, as they have to be below the
        // screen by then. The lane is clicked before the slot is selected, because a slot number
        // only has a meaning within a lane.
        Tweens.After(screen, 0.1f, () =>
        {
            screen.Object.FindBelow<WarDepotOccupantsController>()!.NodeClicked(lane);
            screen.Object.FindBelow<WarDepotSlotsController>()!.SlotSelected(slot);
        });
    }

    public static void ShowExcavations()
    {
        Fill();
        FullscreenSystem.Instance?.ShowFullscreen(new ExcavationCommandFullscreenController());
    }

    public static void ShowArmies()
    {
        Fill();
        SampleBase.SendSquadHome();
        Destinations.QueueManager(QueueManagerDefinition.OstrennManager);
    }

    static void Fill()
    {
        var area = PlayerSystem.Instance.PlayerLocation.HomeAreaId;
        // The guild id "friends" has to match the alliance of the friendly squads below, and the
        // depot is listed under the same home area that it is later given.
        Manager.LocalPlayer!.OnPlayerUpdate(
            null,
            Document.ToBytes(
            [
                new GuildTies("friends", new Dictionary<string, ReceivedInvitation>(), new Dictionary<string, long>()),
                new OwnWarDepots(new Dictionary<string, IReadOnlyList<string>> { [area] = [Id] }),
            ]),
            null, null, null);
        PlayerSystem.Instance.PlayerWarDepots.UpdateWarDepots();
        // One reading of the clock serves the last wave and all digs, so their times agree with
        // each other.
        var now = Manager.ServerNowUtc;
        (int Lane, int Slot, DepotOccupant Squad)[] squads =
        [
            (0, 0, Squad(Own, "Ashdown", "friends", "IRN", 4)),
            (0, 1, Squad(Own, "Ashdown", "friends", "IRN", 7)),
            (1, 0, Squad(2, "Lena Okoro", "friends", "IRN", 1)),
            (1, 1, Squad(3, "Tom <b>Rask", "friends", "IRN", 2)),
            (1, 2, Squad(4, "Mira Sol", "friends", "IRN", 5)),
            (2, 0, Squad(5, "Karst", "others", "DRV", 6)),
            (2, 1, Squad(6, "Redfern", "others", "DRV", 3)),
            (3, 0, Squad(7, "", "", "", null, DepotOccupant.Computer)),
        ];
        // Occupants and Places are both built from the squads, so a place cannot name a player
        // without an occupant. Lane and slot are part of the names because one player may have
        // several squads, as Own does; two squads in the same lane and slot would make
        // ToDictionary throw.
        var depot = new WarDepot(
            "cobalt_depot_12", area, 214, 388, LastWave: now - 20 * Minute, IsActive: true,
            Resources: new Dictionary<string, long> { ["oil"] = 42_000, ["steel"] = 38_500, ["cobalt"] = 1_200 },
            Occupants: squads.ToDictionary(each => WarDepot.NameOfOccupant(each.Squad.PlayerKey, each.Lane, each.Slot), each => each.Squad),
            Places: squads.ToDictionary(each => WarDepot.NameOfPlace(each.Lane, each.Slot), each => each.Squad.PlayerKey));
        // Decode takes a map, so the depot is written to bytes and read back as one.
        PlayerSystem.Instance.PlayerWarDepots.Keep(WarDepotData.Decode(Id, (MsgPackMap)Document.ReadValue(Document.ToBytes(depot))!));

        // The hero is an index into the collectible heroes. Slot_1 takes the next one, so the 7
        // used above needs at least nine heroes. Without a hero the commander is empty and
        // riflemen fill the first two slots.
        DepotOccupant Squad(long player, string name, string alliance, string tag, int? hero, string type = DepotOccupant.Player)
        {
            var heroes = DefinitionSystem.Instance.GetCollectibleHeroesDefinitions().Keys.ToList();
            // Begun 20 minutes ago and due in 40, which makes the 60 given as the whole: a third
            // is done.
            var digs = new TimedState("", DepotOccupant.Mining, now - 20 * Minute, now + 40 * Minute, 0, 60 * Minute);
            // The first number stays distinct while heroes are below 100: player 1 with heroes 4
            // and 7 gives 104 and 107.
            return new(
                player * 100 + (hero ?? 0), 0, player, tag, type, [new Reward("crate_supply", 3, "crate")], [],
                new Dictionary<string, long> { ["oil"] = 5_000, ["steel"] = 5_000, ["cobalt"] = 180 },
                new Dictionary<string, TimedState> { ["oil"] = digs, ["steel"] = digs, ["cobalt"] = digs },
                "arena_0", PlayerName: name, AllianceId: alliance, CommanderKey: hero is { } leader ? heroes[leader] : "", PlayerLevel: 12 + (hero ?? 0),
                Defenders: new Dictionary<string, SquadUnit>
                {
                    ["slot_0"] = hero is { } first ? new(heroes[first], 14) : new("Rifleman", 9),
                    ["slot_1"] = hero is { } second ? new(heroes[second + 1], 12) : new("Rifleman", 9),
                    ["slot_2"] = new("Rifleman", 9), ["slot_3"] = new("Gunner", 9), ["slot_4"] = new("Marksman", 8),
                });
        }
    }
}
