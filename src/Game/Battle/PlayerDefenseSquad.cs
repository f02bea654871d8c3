namespace Kelvarn.Player;

using Kelvarn.Battle;
using Kelvarn.Server;

public enum DefenseState
{
    repairing,
    idle,
}

/// <summary>Those who defend a place of the player. Both of its maps are by the places in the line-up.</summary>
/// <param name="DefenseType">Such as "player_base_defense".</param>
/// <param name="DefenseTroops">Always empty: the troops at a gate come with it.</param>
/// <param name="HealthPercent">What is left of their health, from 0 to 1.</param>
/// <param name="DefenseRepairState">How long they are being repaired.</param>
public sealed record PlayerDefenseSquad(
    string DefenseType,
    IReadOnlyDictionary<string, PlatoonData> DefenseHeroes,
    IReadOnlyDictionary<string, PlatoonData> DefenseTroops,
    float HealthPercent,
    State<DefenseState> DefenseRepairState)
{
    public static PlayerDefenseSquad Empty(string type) => new(
        type,
        new Dictionary<string, PlatoonData>(),
        new Dictionary<string, PlatoonData>(),
        0,
        new State<DefenseState>("0", DefenseState.idle, 0, 0, 0, 0));
}
