namespace Kelvarn.AI.Gamehost;

using Kelvarn.AI.Events;

/// <summary>Follows a battle from its scene.</summary>
public interface IAIEventHandler
{
    void StartBattle();

    /// <summary>It goes on after a pause.</summary>
    void ResumeBattle();

    void PauseBattle();

    /// <summary>Something happened, in the order in which it did.</summary>
    void Handle(AIEvent evnt);
}
