namespace Kelvarn.Systems;

using Kelvarn.Crates.Serialization;
using Kelvarn.Map;
using Quorvel;

/// <summary>War factories and control tiles, which alliances hold on the map.</summary>
public sealed partial class RequestSystem
{
    /// <param name="success">Told "taken" when the squad stays there, else "win" or "lose".</param>
    public void SendWarfactoryConquest(
        long warfactoryId, IReadOnlyList<long> platoonIds, IReadOnlyList<long> heroesIds, Action<string>? success = null) =>
        SendRequest(new ConquerWarFactory(warfactoryId, platoonIds, heroesIds), success);

    public void SendWarfactoryReinforce(long warfactoryId, IReadOnlyList<string> platoonIds, IReadOnlyList<string> heroesIds) =>
        SendRequest(new ReinforceWarFactory(warfactoryId, platoonIds, heroesIds));

    public void SendWarfactoryRetreat(long warfactoryId) => SendRequest(new LeaveWarFactory(warfactoryId));

    /// <param name="getPlayerCallBack">Gets the whole answer; a failure only stands in the log.</param>
    public static void LoadWarfactoryProfile(long playerKey, long warfactoryId, Action<MsgPackMap?, Error> getPlayerCallBack) =>
        Ask(new WarFactoryQuestion(playerKey, warfactoryId), getPlayerCallBack);

    public void AttackControlTile(long controlTileKey) => SendRequest(new AttackControlTile(controlTileKey));

    public void ControlTileDefeatBattle(long controlTileKey) => SendRequest(new LoseControlTileBattle(controlTileKey));

    public void ClaimControlTile(long controlTileKey) => SendRequest(new ClaimControlTile(controlTileKey));

    public void ControlTileCollectCrate(long controlTileKey, Action<CrateRewards>? callback) =>
        SendCrateRequest(new CollectControlTileCrate(controlTileKey), callback);
}
