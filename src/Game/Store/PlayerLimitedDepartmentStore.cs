namespace Kelvarn.Player;

/// <summary>The goods that the store has few of.</summary>
public sealed class PlayerLimitedDepartmentStore
{
    public void UpdateLimitedDepartmentStore() { }
}
