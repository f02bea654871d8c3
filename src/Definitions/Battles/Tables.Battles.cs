namespace Kelvarn.Definitions;

using Kelvarn.Battle;

public sealed partial class Tables
{
    public TutorialBattleTable TutorialBattle { get; } = new();

    public Table<BattleArenaDefinition> BattleArenas { get; } = new("battle_arenas", "GetBattleArenaDefinition", row => new(row));

    public Table<BattleDefinition> Battles { get; } = new("battle_pve_campaigns", "GetBattleDefinition", BattleDefinition.Read);

    public Table<BattleGroundRow> BattleGround { get; } = new("battle_ground", "GetBattleGroundRow", row => new(row));

    public SpecialAttackTable SpecialAttacks { get; } = new();

    public BattleSpeedupTable BattleSpeedups { get; } = new();

    public BattlePowerDefinition BattlePower { get; } = new();

    public PVPBattleRewards PVPBattleRewards { get; } = new();

    public PVPRewardScaling PVPRewardScaling { get; } = new();
}
