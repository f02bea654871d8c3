namespace Kelvarn.Objectives;

/// <summary>The objectives that lie open to the player.</summary>
public sealed class PlayerObjectives
{
    /// <summary>Reached, and not yet paid out.</summary>
    public int UncollectedObjectiveCount => 0;

    public bool IsObjectiveClaimed(string objective) => false;

    public void UpdateObjectives() { }
}
