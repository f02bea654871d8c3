namespace Kelvarn.Tutorial;

using Kelvarn.Engine;

/// <summary>Knows what the player is doing, for whoever wants to help him with it.</summary>
public sealed class GameContextSystem : SystemComponent<GameContextSystem>
{
    public Event<GameContextSystem> OnContextChanged { get; } = new();

    /// <summary>The plot that the player has chosen in his base; empty when he has chosen none.</summary>
    public string BuildingSelectionContext { get; private set; } = "";

    public void BuildingSelected(string nameInternal)
    {
        BuildingSelectionContext = nameInternal;
        OnContextChanged.Raise(this);
    }
}
