namespace Kelvarn.AI.Nav;

using Kelvarn.AI.Platoons;

// What one cell knows, for each kind of blocker. A heavy mover is stopped by everything of its own side and by the heavy
// blockers of the other; a light mover slips through all that is light.
public sealed partial class CostMap
{
    /// <summary>What it costs to get through a cell.</summary>
    public struct CostData
    {
        public int HeavyAttackerCost;
        public int LightAttackerCost;
        public int HeavyDefenderCost;
        public int LightDefenderCost;

        public void AccumulateCost(BlockerType type, BattleRole role, int cost)
        {
            switch (type, role)
            {
                case (BlockerType.Heavy, BattleRole.Attacker): HeavyAttackerCost += cost; break;
                case (BlockerType.Light, BattleRole.Attacker): LightAttackerCost += cost; break;
                case (BlockerType.Heavy, BattleRole.Defender): HeavyDefenderCost += cost; break;
                case (BlockerType.Light, BattleRole.Defender): LightDefenderCost += cost; break;
            }
        }

        public readonly int GetTotalCost() => HeavyAttackerCost + LightAttackerCost + HeavyDefenderCost + LightDefenderCost;

        public readonly int GetCostForAttackerHeavy() => HeavyAttackerCost + LightAttackerCost + HeavyDefenderCost;

        public readonly int GetCostForAttackerLight() => HeavyAttackerCost + HeavyDefenderCost;

        public readonly int GetCostForDefenderHeavy() => HeavyAttackerCost + HeavyDefenderCost + LightDefenderCost;

        public readonly int GetCostForDefenderLight() => HeavyAttackerCost + HeavyDefenderCost;

        /// <summary>What a heavy mover of a side pays.</summary>
        public readonly int GetCostForHeavy(BattleRole role) =>
            role == BattleRole.Attacker ? GetCostForAttackerHeavy() : GetCostForDefenderHeavy();

        public readonly int GetCostForLight(BattleRole role) =>
            role == BattleRole.Attacker ? GetCostForAttackerLight() : GetCostForDefenderLight();
    }

    /// <summary>How far the nearest blocker is: 0 on the cell itself, at most <see cref="MaxClearance"/>.</summary>
    public struct ClearanceData(int clearance)
    {
        public int HeavyAttackerClearance = clearance;
        public int LightAttackerClearance = clearance;
        public int HeavyDefenderClearance = clearance;
        public int LightDefenderClearance = clearance;

        public readonly int GetTotalClearance() =>
            Math.Min(GetClearanceForAttackerHeavy(), LightDefenderClearance);

        public readonly int GetClearanceForAttackerHeavy() =>
            Math.Min(GetClearanceForAttackerLight(), LightAttackerClearance);

        public readonly int GetClearanceForAttackerLight() =>
            Math.Min(HeavyAttackerClearance, HeavyDefenderClearance);

        public readonly int GetClearanceForDefenderHeavy() =>
            Math.Min(GetClearanceForDefenderLight(), LightDefenderClearance);

        public readonly int GetClearanceForDefenderLight() =>
            Math.Min(HeavyAttackerClearance, HeavyDefenderClearance);

        public readonly int GetClearanceForHeavy(BattleRole role) =>
            role == BattleRole.Attacker ? GetClearanceForAttackerHeavy() : GetClearanceForDefenderHeavy();

        public readonly int GetClearanceForLight(BattleRole role) =>
            role == BattleRole.Attacker ? GetClearanceForAttackerLight() : GetClearanceForDefenderLight();

        /// <summary>Takes note of a cell at a distance: whatever blocks it narrows this one.</summary>
        public void Narrow(in CostData blocked, int distance)
        {
            if (blocked.HeavyAttackerCost > 0)
                HeavyAttackerClearance = Math.Min(HeavyAttackerClearance, distance);
            if (blocked.LightAttackerCost > 0)
                LightAttackerClearance = Math.Min(LightAttackerClearance, distance);
            if (blocked.HeavyDefenderCost > 0)
                HeavyDefenderClearance = Math.Min(HeavyDefenderClearance, distance);
            if (blocked.LightDefenderCost > 0)
                LightDefenderClearance = Math.Min(LightDefenderClearance, distance);
        }
    }

    public struct Data
    {
        public CostData Cost;
        public ClearanceData Clearance;
    }
}
