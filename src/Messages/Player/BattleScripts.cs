namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Whom the player sends into a battle, and where that is.</summary>
/// <param name="Heroes">Their ids by their places.</param>
/// <param name="Platoons">Each troop with its level and tier: "Rifleman_3_1".</param>
[Document]
public sealed partial record Offence(
    [Key("offense_heroes")] IReadOnlyDictionary<string, string> Heroes,
    [Key("offense_platoons")] IReadOnlyDictionary<string, string> Platoons,
    [Key("area_id")] string AreaId,
    [Key("area_type")] string AreaType,
    [Key("entity_pos_x")] int X,
    [Key("entity_pos_y")] int Y,
    [Key("attacker_power")] int AttackerPower,
    [Key("defender_power")] int DefenderPower);

[Script("battle_pve_campaign_start")]
public sealed partial record StartMission(
    [SameMap] Offence Offence,
    [Key("campaign_key")] string Mission,
    [Key("entity_key")] long EntityKey,
    [Key("tutorial_active")] bool IsLesson) : IScript<StartedBattle>;

[Script("battle_pvp_generic_start")]
public sealed partial record AttackBase([SameMap] Offence Offence, [Key("player_key")] long PlayerKey) : IScript<StartedBattle>;

[Script("battle_pve_generic_start")]
public sealed partial record AttackCamp(
    [SameMap] Offence Offence, [Key("pve_key")] string Camp, [Key("entity_key")] long EntityKey) : IScript<StartedBattle>;

[Script("battle_war_depot_generic_start")]
public sealed partial record AttackWarDepot(
    [SameMap] Offence Offence, [Key("group_id")] string GroupId, [Key("slot_key")] string Slot) : IScript<StartedBattle>;

[Document]
public sealed partial record StartedBattle([Key("instance_id")] string? Id = null);

/// <param name="Health">What is left, 0 to 1.</param>
[Document]
public sealed partial record UnitEnd([Key("hp")] float Health);

/// <summary>How a battle ended that was fought.</summary>
/// <param name="Result">"win" or "lose".</param>
[Document]
public sealed partial record BattleCourse(
    [Key("instance_id")] string Id,
    [Key("battle_result")] string Result,
    [Key("area_id")] string AreaId,
    [Key("offense_heroes")] IReadOnlyDictionary<string, UnitEnd> Heroes,
    [Key("offense_platoons")] IReadOnlyDictionary<string, UnitEnd> Platoons,
    [Key("special_abilities_used")] IReadOnlyDictionary<string, int> Abilities,
    [Key("destroyed_enemy_heroes")] IReadOnlyDictionary<string, int> FallenHeroes,
    [Key("destroyed_enemy_troops")] IReadOnlyDictionary<string, int> FallenTroops);

[Script("battle_pve_campaign_end")]
public sealed partial record EndMission([SameMap] BattleCourse Course) : IScript<EndedBattle>;

[Script("battle_pvp_generic_end")]
public sealed partial record EndAttackOnBase([SameMap] BattleCourse Course) : IScript<EndedBattle>;

[Script("battle_pve_generic_end")]
public sealed partial record EndAttackOnCamp([SameMap] BattleCourse Course) : IScript<EndedBattle>;

[Script("battle_war_depot_generic_end")]
public sealed partial record EndAttackOnWarDepot([SameMap] BattleCourse Course) : IScript<EndedBattle>;

[Document]
public sealed partial record EndedBattle(
    [Key("reward")] Crate? Reward = null,
    [Key("loot")] Loot? Loot = null,
    [Key("victory_points")] int VictoryPoints = 0);

[Document]
public sealed partial record Loot([Key("silver")] long Silver = 0, [Key("oil")] long Oil = 0, [Key("steel")] long Steel = 0)
{
    /// <summary>What there is of it, thing by thing.</summary>
    public IReadOnlyList<Reward> ToRewards() =>
    [
        .. new[] { new Reward("oil", Oil, "item"), new Reward("steel", Steel, "item"), new Reward("silver", Silver, "item") }
            .Where(item => item.Count > 0),
    ];
}

/// <summary>Has the service decide a battle that wasn't fought to its end.</summary>
[Script("battle_pve_campaign_end_resolve")]
public sealed partial record SettleMission(
    [Key("instance_id")] string Id, [Key("area_id")] string AreaId) : IScript<SettledBattle>;

[Script("battle_pvp_generic_end_resolve")]
public sealed partial record SettleAttackOnBase(
    [Key("instance_id")] string Id, [Key("area_id")] string AreaId) : IScript<SettledBattle>;

[Script("battle_pve_generic_end_resolve")]
public sealed partial record SettleAttackOnCamp(
    [Key("instance_id")] string Id, [Key("area_id")] string AreaId) : IScript<SettledBattle>;

[Script("battle_war_depot_generic_end_resolve")]
public sealed partial record SettleAttackOnWarDepot(
    [Key("instance_id")] string Id, [Key("area_id")] string AreaId) : IScript<SettledBattle>;

[Document]
public sealed partial record SettledBattle(
    [Key("battle_result")] string? Result = null, [Key("reward")] Crate? Reward = null)
{
    public const string Win = "win";
    public const string Lose = "lose";
}
