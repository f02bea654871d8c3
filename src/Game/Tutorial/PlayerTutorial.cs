namespace Kelvarn.Tutorial;

/// <summary>What the player has been taught.</summary>
public sealed class PlayerTutorial
{
    /// <summary>Whether he has been led through the game. As long as there are no lessons, everybody has.</summary>
    public bool IsMainTutorialCompleted => true;

    /// <summary>Whether he has already played on his own.</summary>
    public bool IsMainTutorialHandoffCompleted => true;

    public void UpdateTutorials() { }
}
