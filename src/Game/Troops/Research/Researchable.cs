/*
 * Pairs a research id, fixed at construction, with a state that SetState replaces as a whole;
 * FromHybridDictionary builds the pair by decoding a TimedState into a State of the enum.
 */
namespace Kelvarn.Research;

using Kelvarn.Player;
using Kelvarn.Server;

public enum DeprecatedResearchState
{
    available = 0,
    researching = 1,
    ReadyToComplete = 2,
}

/// <summary>Something that can be researched, and how far it is.</summary>
public sealed class Researchable(string researchId, State<DeprecatedResearchState> state)
{
    public string ResearchId { get; } = researchId;

    public State<DeprecatedResearchState> State { get; private set; } = state;

    public static Researchable FromHybridDictionary(string researchId, TimedState researchable) =>
        new(researchId, State<DeprecatedResearchState>.Decode(researchable));

    public void SetState(State<DeprecatedResearchState> state) => State = state;
}
