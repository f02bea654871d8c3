namespace Kelvarn.Analytics;

using Kelvarn.Engine;

/// <summary>Notes what players do.</summary>
public sealed class AnalyticsSystem : SystemComponent<AnalyticsSystem>
{
    bool hasComplained;

    public void BuildingInstaComplete(string buildingType, int buildingLevel, int secondsLeft)
    {
        if (!hasComplained)
            Log.Info("[AnalyticsSystem] notes nothing yet");
        hasComplained = true;
    }
}
