namespace Kelvarn.Tutorial;

/// <summary>What the player has been taught.</summary>
public sealed class PlayerTutorial
{
    public void UpdateTutorials() { }
}
