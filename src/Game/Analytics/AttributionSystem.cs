/*
 * Passes chosen game events on to the attribution service and brings back the player's origin.
 * Each recorded event goes through CreateEvent, which swaps its name for a token and puts its
 * properties in one of two lists; names without a token end there with a warning. Created loads
 * the configuration and must run before Started, which starts the service only if there is one.
 * The origin comes back through a delegate that hands it to AnalyticsSystem.
 */
namespace Kelvarn.Analytics;

using Kelvarn.Engine;
using Tools.Telemetry;
using Attributes = System.Collections.Generic.OrderedDictionary<string, object?>;

/// <summary>
/// Tells the attribution service what it wants to hear of the game, and the game's events from where the player came.
/// </summary>
public sealed class AttributionSystem : SystemComponent<AttributionSystem>
{
    /// <summary>Who an event's parameters are for.</summary>
    public enum ParameterType
    {
        Callback,
        Partner,
    }

    /// <summary>What the service calls the game's events.</summary>
    static readonly Dictionary<string, string> eventTokens = new()
    {
        ["HQ_Level_Up"] = "fe3wqb",
        ["Player_Level_Up"] = "mr6ghd",
        ["Tutorial_Completed"] = "vc1szu",
        ["IAP"] = "kb5xne",
    };

    /// <summary>
    /// A field initializer can't use the instance, so the delegate has to be static.
    /// </summary>
    readonly AttributionService service = new(AttributionChangedDelegate);
    AttributionConfiguration? attributionConfig;

    public void RecordEvent(string eventName, Attributes? properties, ParameterType paramType)
    {
        if (CreateEvent(eventName, properties, paramType) is { } tracked)
            service.Track(tracked);
    }

    public void RecordRevenueEvent(
        string eventName, double revenue, string currency, Attributes? properties, ParameterType paramType)
    {
        if (CreateEvent(eventName, properties, paramType) is not { } tracked)
            return;
        // Has to be set before Track, which reads it at once: 4.99 and "USD" are written as "4.99
        // USD".
        tracked.Revenue = (revenue, currency);
        service.Track(tracked);
    }

    public void SetEnabled(bool enabled) => service.Enabled = enabled;

    public void SetOfflineMode(bool mode) => service.OfflineMode = mode;

    /// <summary>
    /// This also switches tracking off, and deletes the mark of Start, so that a later Start tells
    /// the origin again.
    /// </summary>
    public void ForgetUser() => service.ForgetUser();

    public override string ToString() =>
        $"[AttributionSystem] Environment: {(attributionConfig is { IsProduction: true } ? "Production" : "Sandbox")}";

    protected override void Created()
    {
        base.Created();
        attributionConfig = AttributionConfiguration.Load();
    }

    protected override void Started()
    {
        if (attributionConfig is null)
            return;
        Log.Info($"Starting up the attribution SDK: {this}");
        service.Start();
    }

    /// <summary>
    /// Names must match a key of eventTokens in case too: "IAP" finds its token, "iap" gives null.
    /// </summary>
    static AttributionEvent? CreateEvent(string eventName, Attributes? properties, ParameterType paramType)
    {
        Log.Info($"[AttributionSystem]: Recording event: {eventName}");
        if (!eventTokens.TryGetValue(eventName, out var token))
        {
            Log.Warning($"[AttributionSystem] Event wasn't found by name:{eventName}");
            return null;
        }
        var tracked = new AttributionEvent(token);
        var parameters = paramType == ParameterType.Callback ? tracked.CallbackParameters : tracked.PartnerParameters;
        // No properties give no parameters, and a null value becomes an empty text.
        parameters.AddRange((properties ?? []).Select(property => (property.Key, TelemetrySystem.Text(property.Value))));
        return tracked;
    }

    static void AttributionChangedDelegate(Attribution attribution)
    {
        Log.Info("Attribution changed");
        AnalyticsSystem.Instance.TrackInstallAttribution(attribution);
    }
}
