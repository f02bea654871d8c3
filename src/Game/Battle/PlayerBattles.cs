namespace Kelvarn.Player;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>A battle that the service still holds open for the player.</summary>
/// <param name="StartTimestamp">In milliseconds since 1970.</param>
public sealed record PlayerBattleData(string InstanceId, long StartTimestamp, BattleType Type, IReadOnlyList<string> HeroIds)
{
    public static PlayerBattleData ParsePlayerBattleData(string battleId, OpenBattle battle) => new(
        battleId,
        battle.StartTime,
        BattleKind.Find(battle.Type)?.Type ?? BattleType.None,
        [.. battle.Heroes.Values]);

    /// <summary>When it is over, whoever fights on. In milliseconds since 1970.</summary>
    public long GetFinalTime() =>
        StartTimestamp + (DefinitionSystem.Instance.Tables.GameConfig.Get(GameConfigKey.max_battle_time, absent: 0) * 1000L);

    public bool IsExpired() => GetFinalTime() < Manager.ServerNowUtc;

    /// <summary>Those that the player still has.</summary>
    public IReadOnlyList<PlayerHeroData> GetHeroes() =>
        [.. HeroIds.Select(PlayerSystem.Instance.PlayerHeroes.HeroesByInstanceId.GetValueOrDefault).OfType<PlayerHeroData>()];

    public override string ToString() =>
        $"[PlayerBattleData: InstanceId={InstanceId}, StartTimestamp={StartTimestamp}, Type={Type}, HeroIds={string.Join(", ", HeroIds)}]";
}

/// <summary>The battles that the player hasn't ended.</summary>
public sealed class PlayerBattles
{
    public Dictionary<string, PlayerBattleData> ActiveBattles { get; private set; } = [];

    public bool HasActiveBattle => ActiveBattles.Count > 0;

    public void UpdateBattles() => ActiveBattles = Manager.LocalPlayer.Read<OpenBattles>().Battles.ToDictionary(
        battle => battle.Key, battle => PlayerBattleData.ParsePlayerBattleData(battle.Key, battle.Value));

    public PlayerBattleData? GetActiveBattle() => ActiveBattles.Values.FirstOrDefault();
}
