namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Systems;

/// <summary>The ways to places on the world map, for <see cref="ActionsSystem"/>.</summary>
static class MapWays
{
    /// <summary>To land for a scout who is free, whatever others have to tell.</summary>
    public const string FreeScout = "free";

    static MapSystem Map => MapSystem.Instance;

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <param name="close">Closes the screen that the player leaves.</param>
    public static void Go(string action, string target, Action? close)
    {
        var state = StateSystem.Instance;
        if (state is { CurrentSceneState: SceneState.LOD2, Loading: false })
            Arrive();
        else
            state.LoadScene(SceneState.LOD2, Arrive);

        void Arrive()
        {
            switch (action)
            {
                case "FindPVEBase":
                    FindCamp(target);
                    break;
                case "FindPVPBase":
                    FindEnemy();
                    break;
                case "FindWarDepot":
                    FindDepot();
                    break;
                case "FindFogTile":
                    FindFog(forFreeScout: target == FreeScout);
                    break;
                case "RelocateToZone" when DefinitionSystem.Instance.Tables.MapZones.Find(target) is { } zone:
                    Look(zone.LOD3CenterTile);
                    break;
                default:
                    Look(Player.PlayerLocation.HomeLocation);
                    break;
            }
            close?.Invoke();
        }
    }

    /// <summary>To a place on the map, wherever the player is.</summary>
    public static void Visit(Coord place, Action? arrived = null)
    {
        if (StateSystem.Instance.CurrentSceneState == SceneState.LOD2)
        {
            Look(place);
            arrived?.Invoke();
            return;
        }
        Map.LastVisitedCoord = place;
        StateSystem.Instance.LoadScene(SceneState.LOD2, arrived);
    }

    /// <summary>
    /// To the nearest camp in sight that suits the player's level, else to the one that comes closest to that, and to what can be done
    /// about it. One that he can take now comes before all others.
    /// </summary>
    /// <param name="wanted">A faction, whose it has to be, or a good, of which it should hold much. Empty for any camp.</param>
    static void FindCamp(string wanted)
    {
        var mustBeTheirs = DefinitionSystem.Instance.Tables.Factions.ContainsKey(wanted);
        var level = Math.Min(Player.PlayerPower.PlayerLevel, DefinitionSystem.Instance.Tables.PveGeneric.Count);
        var camp = Map.GetAllPVEEntities().Values
            .Where(camp => IsInSight(camp.Origin) && !camp.IsBaseDestroyed())
            .Select(camp => (camp.Origin, IsFair: AttackPVEPopup.IsFair(camp), Kind: DefinitionSystem.Instance.GetPveGenericDefinition(camp.TuningId)))
            .Where(camp => !mustBeTheirs || camp.Kind?.Faction == wanted)
            .OrderByDescending(camp => camp.IsFair)
            .ThenByDescending(camp => camp.IsFair ? CountLoot(camp.Kind, wanted) : 0)
            .ThenBy(camp => PveGenericDefinition.GetMisfit(camp.Kind?.Level ?? 0, level))
            .ThenBy(camp => DistanceTo(camp.Origin))
            .Select(camp => (Coord?)camp.Origin)
            .FirstOrDefault();
        if (camp is not { } tile)
        {
            FindFog();
            return;
        }
        Look(tile);
        LOD2Map.Existing?.Options?.LeadTo(tile);
    }

    static long CountLoot(PveGenericDefinition? camp, string good) => DefinitionSystem.Instance.Tables.GetContents(camp?.LootReward ?? "")
        .Where(item => item.Id == good).Sum(item => item.Count);

    static void FindEnemy() => Choose(Map.GetAllPVPEntities().Values
        .Where(place => IsInSight(place) && Map.GetPlayerDiplomacy(place) == TileDiplomacy.Enemy)
        .OrderBy(DistanceTo)
        .Select(place => (Coord?)place)
        .FirstOrDefault());

    /// <summary>To the nearest depot that he may enter; without one, to the nearest, which tells what it takes.</summary>
    static void FindDepot()
    {
        var depots = DefinitionSystem.Instance.GetAllMapWarDepotDefinitions().Values
            .OrderByDescending(depot => IsInSight(depot.WarDepotLocation))
            .ThenBy(depot => DistanceTo(depot.WarDepotLocation))
            .ToList();
        if ((depots.Find(LOD3WarDepotController.IsOpenToPlayer) ?? depots.FirstOrDefault())?.WarDepotLocation is not { } place)
        {
            Look(Player.PlayerLocation.HomeLocation);
            return;
        }
        if (IsInSight(place))
        {
            Choose(place);
            return;
        }
        Look(place);
        ScoutPopupController.Open(place);
    }

    /// <summary>To the land that a scout has seen, else to the nearest under clouds. Those alone don't say what can be done about them.</summary>
    static void FindFog(bool forFreeScout = false)
    {
        var scouted = forFreeScout ? null : Player.PlayerScout.PlayerFogScouts.Values.FirstOrDefault(scout => scout.IsBack)?.TargetQuad;
        var place = Player.PlayerMapRegion.RegionCoordToGameCoord(scouted ?? Player.PlayerMapRegion.GetNearestFogRegionCoord);
        Look(place);
        ScoutPopupController.Open(place);
    }

    /// <summary>Whoever sees nobody to fight has to scout.</summary>
    static void Choose(Coord? place)
    {
        if (place is not { } tile)
        {
            FindFog();
            return;
        }
        Look(tile);
        LOD2Map.Existing?.Options?.ShowOptionsWhenKnown(tile);
    }

    static void Look(Coord place) => LOD2Map.Existing?.GoToCoord(place, immediately: true);

    static bool IsInSight(Coord place) => Player.PlayerMapRegion.IsGameCoordUncovered(place);

    static double DistanceTo(Coord place) => Coord.Distance(place, Player.PlayerLocation.HomeLocation);
}
