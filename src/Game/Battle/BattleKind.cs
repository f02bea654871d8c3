namespace Kelvarn.Battle;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Systems;

/// <summary>All that tells one kind of battle from another. A new kind is one more of these.</summary>
/// <param name="Code">As the service calls it.</param>
/// <param name="Label">As what is noted of battles calls it.</param>
sealed record BattleKind(BattleType Type, string Code, string Label)
{
    const string AnyMusic = "Battle";

    static readonly Dictionary<string, string> soldiers = new()
    {
        ["ArdentLegion"] = "Hero-ArdentLegionSoldier",
        ["DuneRaiders"] = "Hero-DuneRaiderSoldier",
        ["IronOrder"] = "Hero-IronOrderSoldier",
        ["NewMilitia"] = "Hero-NewMilitiaSoldier",
    };

    static readonly BattleKind[] all =
    [
        new(BattleType.PVECampaign, OpenBattle.Campaign, "Campaign")
        {
            Start = (battle, army, isLesson) => new StartMission(army, battle.BattleTuningName, battle.EnemyId, isLesson),
            End = course => new EndMission(course),
            Settle = id => new SettleMission(id, ""),
            SettleAtOnce = (battle, army) => new SettleMissionAtOnce(army, battle.EnemyId, battle.BattleTuningName),
            FindTarget = battle => DefinitionSystem.Instance.GetCampaignMissionDefinition(battle.BattleTuningName) is { } mission
                ? new(mission.LocalizationKey, AnyMusic, mission.VictoryVO, mission.DefeatVO, mission.SceneAsset, mission.Level, mission.ThumbnailSprite)
                {
                    Winner = "Hero-Crow",
                }
                : null,
        },
        new(BattleType.PVEGenericBattle, OpenBattle.Camp, "PVE")
        {
            Start = (battle, army, _) => new AttackCamp(army, battle.BattleTuningName, battle.EnemyId),
            End = course => new EndAttackOnCamp(course with { AreaId = PlayerSystem.Instance.PlayerLocation.HomeAreaId }),
            Settle = id => new SettleAttackOnCamp(id, ""),
            SettleAtOnce = (battle, army) => new SettleCampAtOnce(army, battle.EnemyId, battle.BattleTuningName),
            FindTarget = battle => DefinitionSystem.Instance.GetPveGenericDefinition(battle.BattleTuningName) is { } camp
                ? new(
                    camp.LocalizationKey, soldiers.ContainsKey(camp.Faction) ? $"{camp.Faction}Battle" : AnyMusic, camp.VictoryVO, camp.DefeatVO,
                    camp.SceneAsset, camp.Level, camp.ThumbnailSprite)
                {
                    Winner = SoldierOf(camp.Faction),
                }
                : null,
        },
        new(BattleType.PlayerBase, OpenBattle.Base, "PVP")
        {
            IsAgainstPlayers = true,
            Start = (battle, army, _) => new AttackBase(army, battle.EnemyId),
            End = course => new EndAttackOnBase(course),
            Settle = id => new SettleAttackOnBase(id, ""),
            SettleAtOnce = (battle, army) => new SettleBaseAtOnce(army, battle.EnemyId),
            FindTarget = battle => new(
                battle.EnemyId.ToString(CultureInfo.InvariantCulture), "PVPBattle",
                Configured(GameConfigKey.pvp_victory_vo), Configured(GameConfigKey.pvp_defeat_vo)),
        },
        new(BattleType.WarDepot, OpenBattle.WarDepot, "WarDepot")
        {
            IsAgainstPlayers = true,
            Start = (battle, army, _) => new AttackWarDepot(army, battle.WarDepot?.Id ?? "", battle.WarDepot?.Slot ?? ""),
            End = course => new EndAttackOnWarDepot(course with { AreaId = PlayerSystem.Instance.PlayerLocation.HomeAreaId }),
            Settle = id => new SettleAttackOnWarDepot(id, ""),
            FindTarget = battle => DefinitionSystem.Instance.Tables.WarDepots.WarDepots.Find(battle.BattleTuningName) is { } depot
                ? new(battle.WarDepot?.Name ?? "", "WarDepotBattle", depot.VictoryVO, depot.DefeatVO, depot.SceneAsset)
                : null,
        },
    ];

    public delegate IScript<StartedBattle> Starting(BattleData battle, Offence army, bool isLesson);

    public delegate IScript<EndedBattle> Ending(BattleCourse course);

    public delegate IScript<SettledBattle> Settling(string id);

    public delegate IScript<SettledBattle> SettlingAtOnce(BattleData battle, InstantOffence army);

    /// <summary>Its enemies have a name, an alliance and heroes of their own, also where the computer has sent them.</summary>
    public bool IsAgainstPlayers { get; private init; }

    public required Starting Start { get; init; }

    public required Ending End { get; init; }

    /// <summary>Has the service decide a battle by its id.</summary>
    public required Settling Settle { get; init; }

    /// <summary>The same without a battle before it; nothing for those that have to be fought.</summary>
    public SettlingAtOnce? SettleAtOnce { get; private init; }

    /// <summary>Nothing for one that isn't in the tables.</summary>
    public required Func<BattleData, BattleTarget?> FindTarget { get; init; }

    /// <summary>Nothing for a battle of no kind, which tries something out.</summary>
    public static BattleKind? Find(BattleType type) => Array.Find(all, kind => kind.Type == type);

    /// <inheritdoc cref="Find(BattleType)"/>
    public static BattleKind? Find(string code) => Array.Find(all, kind => kind.Code == code);

    /// <summary>Who stands for those of a faction whom nobody in particular leads; empty for one that has no soldiers.</summary>
    public static string SoldierOf(string faction) => soldiers.GetValueOrDefault(faction, "");

    static string Configured(GameConfigKey key) => DefinitionSystem.Instance.Tables.GameConfig.Get(key, absent: "");
}

/// <summary>What is attacked, as its kind of battle knows it.</summary>
/// <param name="Name">The key of its name; a player's own key for his base.</param>
/// <param name="VictoryVoice">A sound's name; empty where nobody in particular speaks.</param>
/// <param name="Land">Where it stands; empty where that depends on the place on the map.</param>
/// <param name="Picture">Those without show who holds them.</param>
sealed record BattleTarget(
    string Name, string Music, string VictoryVoice, string DefeatVoice, string Land = "", int Level = 0, string Picture = "")
{
    /// <summary>Whose face the player sees after a defeat; nobody's where the enemy's own heroes are shown.</summary>
    public string Winner { get; init; } = "";
}
