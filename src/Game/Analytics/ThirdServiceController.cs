namespace Kelvarn.Analytics;

/// <summary>The place of a third service for events of the game. There is none yet, so it hears nothing.</summary>
public sealed class ThirdServiceController
{
    public static void TrackThirdServiceEvent(string eventName, IReadOnlyDictionary<string, object> eventAttributes) { }
}
