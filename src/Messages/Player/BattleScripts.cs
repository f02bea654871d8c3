namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Who attacks: the hero and the troops in each place.</summary>
public interface IAttack
{
    /// <summary>The ids of the attacker's heroes.</summary>
    IReadOnlyDictionary<string, string> Heroes { get; }

    /// <summary>Each troop with its level and tier: "Rifleman_3_1".</summary>
    IReadOnlyDictionary<string, string> Platoons { get; }
}

[Script("battle_pve_campaign_start")]
public sealed partial record StartMission(
    [Key("offense_heroes")] IReadOnlyDictionary<string, string> Heroes,
    [Key("offense_platoons")] IReadOnlyDictionary<string, string> Platoons,
    [Key("campaign_key")] string Mission,
    [Key("area_id")] string AreaId,
    [Key("area_type")] string AreaType,
    [Key("entity_key")] long EntityKey,
    [Key("entity_pos_x")] int X,
    [Key("entity_pos_y")] int Y,
    [Key("attacker_power")] int AttackerPower,
    [Key("defender_power")] int DefenderPower,
    [Key("tutorial_active")] bool IsLesson) : IScript<StartedBattle>, IAttack;

[Script("battle_pvp_generic_start")]
public sealed partial record AttackBase(
    [Key("offense_heroes")] IReadOnlyDictionary<string, string> Heroes,
    [Key("offense_platoons")] IReadOnlyDictionary<string, string> Platoons,
    [Key("player_key")] long PlayerKey,
    [Key("area_id")] string AreaId,
    [Key("area_type")] string AreaType,
    [Key("entity_pos_x")] int X,
    [Key("entity_pos_y")] int Y,
    [Key("attacker_power")] int AttackerPower,
    [Key("defender_power")] int DefenderPower) : IScript<StartedBattle>, IAttack;

[Script("battle_pve_generic_start")]
public sealed partial record AttackCamp(
    [Key("offense_heroes")] IReadOnlyDictionary<string, string> Heroes,
    [Key("offense_platoons")] IReadOnlyDictionary<string, string> Platoons,
    [Key("pve_key")] string Camp,
    [Key("area_id")] string AreaId,
    [Key("area_type")] string AreaType,
    [Key("entity_key")] long EntityKey,
    [Key("entity_pos_x")] int X,
    [Key("entity_pos_y")] int Y,
    [Key("attacker_power")] int AttackerPower,
    [Key("defender_power")] int DefenderPower) : IScript<StartedBattle>, IAttack;

[Document]
public sealed partial record StartedBattle([Key("instance_id")] string? Id = null);

/// <summary>How a battle ended that was fought.</summary>
public interface IBattleEnd
{
    string Id { get; }

    /// <summary>"win" or "lose".</summary>
    string Result { get; }

    IReadOnlyDictionary<string, UnitEnd> Heroes { get; }

    IReadOnlyDictionary<string, UnitEnd> Platoons { get; }

    IReadOnlyDictionary<string, int> Abilities { get; }

    IReadOnlyDictionary<string, int> FallenHeroes { get; }

    IReadOnlyDictionary<string, int> FallenTroops { get; }
}

/// <param name="Health">What is left, 0 to 1.</param>
[Document]
public sealed partial record UnitEnd([Key("hp")] float Health);

[Script("battle_pve_campaign_end")]
public sealed partial record EndMission(
    [Key("instance_id")] string Id,
    [Key("battle_result")] string Result,
    [Key("area_id")] string AreaId,
    [Key("offense_heroes")] IReadOnlyDictionary<string, UnitEnd> Heroes,
    [Key("offense_platoons")] IReadOnlyDictionary<string, UnitEnd> Platoons,
    [Key("special_abilities_used")] IReadOnlyDictionary<string, int> Abilities,
    [Key("destroyed_enemy_heroes")] IReadOnlyDictionary<string, int> FallenHeroes,
    [Key("destroyed_enemy_troops")] IReadOnlyDictionary<string, int> FallenTroops) : IScript<EndedBattle>, IBattleEnd;

[Script("battle_pvp_generic_end")]
public sealed partial record EndAttackOnBase(
    [Key("instance_id")] string Id,
    [Key("battle_result")] string Result,
    [Key("area_id")] string AreaId,
    [Key("offense_heroes")] IReadOnlyDictionary<string, UnitEnd> Heroes,
    [Key("offense_platoons")] IReadOnlyDictionary<string, UnitEnd> Platoons,
    [Key("special_abilities_used")] IReadOnlyDictionary<string, int> Abilities,
    [Key("destroyed_enemy_heroes")] IReadOnlyDictionary<string, int> FallenHeroes,
    [Key("destroyed_enemy_troops")] IReadOnlyDictionary<string, int> FallenTroops) : IScript<EndedBattle>, IBattleEnd;

[Script("battle_pve_generic_end")]
public sealed partial record EndAttackOnCamp(
    [Key("instance_id")] string Id,
    [Key("battle_result")] string Result,
    [Key("area_id")] string AreaId,
    [Key("offense_heroes")] IReadOnlyDictionary<string, UnitEnd> Heroes,
    [Key("offense_platoons")] IReadOnlyDictionary<string, UnitEnd> Platoons,
    [Key("special_abilities_used")] IReadOnlyDictionary<string, int> Abilities,
    [Key("destroyed_enemy_heroes")] IReadOnlyDictionary<string, int> FallenHeroes,
    [Key("destroyed_enemy_troops")] IReadOnlyDictionary<string, int> FallenTroops) : IScript<EndedBattle>, IBattleEnd;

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

[Document]
public sealed partial record SettledBattle(
    [Key("battle_result")] string? Result = null, [Key("reward")] Crate? Reward = null)
{
    public const string Win = "win";
    public const string Lose = "lose";
}
