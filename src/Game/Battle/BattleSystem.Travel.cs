namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Kelvarn.MapTypes;

// The way to a battle.
public sealed partial class BattleSystem
{
    /// <summary>How many seconds a squad needs from the player's home to a tile.</summary>
    /// <param name="loot">What it would carry from there, by the names of the goods.</param>
    public static long CalculateBattleTravelTime(Coord enemyCoord, IReadOnlyDictionary<string, long> loot)
    {
        var (player, home) = (PlayerSystem.Instance, PlayerSystem.Instance.PlayerLocation.HomeLocation);
        var regions = player.PlayerMapRegion;
        var fogged = regions.GetRegionsBetweenCoords(home, enemyCoord).Except(regions.GetCurrentUncoveredRegions()).Count();
        return BattleTravel.GetSeconds(
            DefinitionSystem.Instance.Tables.GameConfig, home, enemyCoord, loot.Values.Sum(), fogged,
            player.PlayerHeroes.HeroesByInstanceId.Count);
    }

    /// <summary>How worn out the heroes of the current battle are by their way.</summary>
    public int CalculateBattleGasPoint() => CurrentBattleData is { } battle && MapSystem.Existing?.LocalPlayerLocation is { } home
        ? BattleTravel.GetGasPoints(DefinitionSystem.Instance.Tables.GameConfig, home, battle.BattleLocation)
        : 0;

    /// <summary>The player's buildings that stand by his squads in war depots, by their places: none, so far.</summary>
    public static IReadOnlyDictionary<string, string> GetDefaultDefenseBuildings() => new Dictionary<string, string>();
}
