namespace Kelvarn.Server;

/// <summary>A timer whose end changes what the player has.</summary>
/// <param name="Category">Where it comes from, for whoever reads a log.</param>
/// <param name="OnCompleted">Called when it has ended and everybody knows.</param>
public record Tickable(string Category, ITimer Timer, Action? OnCompleted = null);

public interface ITickerHandler
{
    void OnCompleteTickable(Tickable tickable);
}
