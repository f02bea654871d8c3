/*
 * Builds the events that the rest of the class names, and is the one way from there to the
 * journal. Attributes are adapted first if the caller asks for it, then copied in order into a
 * GameEvent, which RecordEvent writes and logs. Text is shared with the attribution system, so a
 * change to it shows in both kinds of events.
 */
namespace Tools.Telemetry;

using System.Globalization;
using Kelvarn;
using Kelvarn.Engine;
using Attributes = System.Collections.Generic.OrderedDictionary<string, object?>;

/// <summary>Turns what the game reports into events, and hands them to the journal if the player keeps one.</summary>
public sealed partial class TelemetrySystem : SystemComponent<TelemetrySystem>
{
    /// <summary>
    /// Independent of the machine's language: under Turkish rules "ID" would get a dotless i and be
    /// another key.
    /// </summary>
    public static string fixUppercaseAttribKey(string attributeKey) => attributeKey.ToLowerInvariant();

    public static string fixDotInAttribKey(string attributeKey) => attributeKey.Replace('.', '_');

    /// <summary>"set" means something of its own to those who read the events.</summary>
    public static string fixSetAttribKey(string attributeKey) => attributeKey == "set" ? "set_set" : attributeKey;

    /// <summary>The same attributes with plain keys, and every value as a text.</summary>
    public static Attributes AdaptAttributesForTelemetry(Attributes attributes)
    {
        var adapted = new Attributes(attributes.Count);
        // Small letters have to come first, or "SET" would slip past the check for "set". Keys
        // that become equal, such as "Hero.Id" and "hero_id", leave one entry, with the later
        // value.
        foreach (var (key, value) in attributes)
            adapted[fixSetAttribKey(fixDotInAttribKey(fixUppercaseAttribKey(key)))] = Text(value);
        return adapted;
    }

    /// <summary>
    /// Null becomes "", true becomes "True", and 0.1 + 0.2 as a double becomes "0.3", as 15 digits
    /// hide the rounding error.
    /// </summary>
    public static string Text(object? value) => value switch
    {
        float number => number.ToString("G7", CultureInfo.InvariantCulture),
        double number => number.ToString("G15", CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };

    /// <summary>A lesson's checkpoint has its own event.</summary>
    public void TrackTutorialProgress(string eventID) => Record(eventID);

    /// <summary>
    /// Only dots are replaced in the name; its capitals stay, unlike those of the keys.
    /// </summary>
    public void TrackLoadingProcess(string funnelEventName, Attributes attributes) =>
        RecordEventWithAttributes(fixDotInAttribKey(funnelEventName), attributes, true);

    /// <summary>
    /// Not adapted, so a number stays a number in the JSON.
    /// </summary>
    public void AttributionAttribute(Attributes attributes) => RecordEventWithAttributes(INSTALL_ATTRIBUTION, attributes, false);

    public void InboxRewardClaim(Attributes attributes) => RecordEventWithAttributes(INBOX_REWARD_CLAIM, attributes, false);

    public void InboxAction(string tab, string action) =>
        Record(INBOX_ACTION, (INBOX_ACTION_TAB, tab), (INBOX_ACTION_ACTION, action));

    public void BattleInstantReturn(long goldCost, bool goldUsed, int timeCostSeconds) => Record(
        INSTANT_RETURN,
        (INSTANT_RETURN_GOLD_COST_PARAM, Text(goldCost)),
        (INSTANT_RETURN_GOLD_USED_PARAM, Text(goldUsed)),
        (INSTANT_RETURN_TIME_COST_PARAM, Text(timeCostSeconds)));

    public void RecordEventWithAttributes(string eventName, Attributes attributes, bool adaptAttribute)
    {
        var happened = new GameEvent(eventName);
        foreach (var (key, value) in adaptAttribute ? AdaptAttributesForTelemetry(attributes) : attributes)
            happened.AddParam(key, value);
        RecordEvent(happened);
    }

    public void RecordEvent(GameEvent deltaEvent)
    {
        // Without a journal the event is only logged.
        Game.Current.Find<EventJournal>()?.Write(deltaEvent);
        Log.Info($"Telemetry recording event: {deltaEvent.Name}");
    }

    void Record(string eventName, params ReadOnlySpan<(string Key, string Value)> parameters)
    {
        var happened = new GameEvent(eventName);
        foreach (var (key, value) in parameters)
            happened.AddParam(key, value);
        RecordEvent(happened);
    }
}
