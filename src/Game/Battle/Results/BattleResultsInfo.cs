namespace Kelvarn.Battle;

using Kelvarn.Systems;

/// <summary>How a battle came out, for the screens that show it.</summary>
/// <param name="End">What it brought.</param>
/// <param name="PlayerXPEarned">The player's own experience.</param>
/// <param name="Heroes">The player's heroes as they went in, and with what they came out.</param>
public sealed record BattleResultsInfo(
    BattleData BattleData, bool Victory, BattleEndResult End, int PlayerXPEarned, IReadOnlyList<PlatoonData> Heroes);
