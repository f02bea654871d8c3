namespace Kelvarn.Systems;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.PVEGenericBase;
using Quorvel.App;

// A land that only lessons know, and what they do on the map. The service hears of neither.
public sealed partial class MapSystem
{
    /// <summary>Shows the lessons' land, with the player's base on it, in place of the service's.</summary>
    public void RegisterToTutorialMap()
    {
        ClearEntities();
        if (Definitions.GetTutorialMapDefinition() is not { } land)
            return;
        Player.PlayerLocation.ApplyTutorialPlayerLocation();
        (LocalPlayerLocation, MapType, areaServerFrustrum) = (land.PlayerPosition, land.MapType, WindowAround(land.PlayerPosition));
        var (own, next) = (Manager.LocalPlayer?.Key ?? 0, 0L);
        var commander = Definitions.Tables.GameConfig.Get<string>(GameConfigKey.default_commander_hero);
        Enter(PlayerMapMetadata.FromTutorialSpawn(
            own, new TutorialPlayerBase("Your Base", Player.PlayerPower.PlayerLevel, commander, "", land.PlayerPosition)));
        foreach (var spawn in land.Spawns)
        {
            var key = NextKey();
            if (spawn.Type == NodeOnMap.Resource)
                Enter(ResourceInfo.FromTutorialSpawn(key, spawn));
            else if (spawn.Type == NodeOnMap.Camp)
                Enter(MapPVEGenericBase.FromTutorialSpawn(key, spawn));
        }
        foreach (var neighbour in land.PlayerBases)
            Enter(PlayerMapMetadata.FromTutorialSpawn(NextKey(), neighbour));

        // Nothing may take the place of the player's base.
        long NextKey() => next == own ? (next += 2) - 1 : next++;
    }

    /// <summary>A lesson's squad has fought a camp and is on its way home from there.</summary>
    public void TutorialUpdatePveGeneric(Coord coord, ConvoyNodeData convoy)
    {
        if (GetPveGenericTileData(coord) is not { } camp)
            return;
        var attacked = camp.AttackedInLesson(convoy);
        Store(attacked);
        TriggerEvent(new MapEventArgs(MapEvent.PVEGenericBaseChanged, attacked.Origin, attacked));
    }
}
