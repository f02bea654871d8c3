namespace Kelvarn.Objectives;

/// <summary>The objectives that lie open to the player.</summary>
public sealed class PlayerObjectives
{
    public bool IsObjectiveClaimed(string objective) => false;

    public void UpdateObjectives() { }
}
