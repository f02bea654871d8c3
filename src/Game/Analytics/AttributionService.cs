namespace Kelvarn.Analytics;

using System.Globalization;
using Kelvarn.Engine;
using Tools.Telemetry;

/// <summary>From where a player came to the game.</summary>
public sealed record Attribution(
    string AdGroup = "",
    string Campaign = "",
    string CostCurrency = "",
    string CostType = "",
    string Creative = "",
    string Network = "",
    string TrackerName = "",
    string TrackerToken = "",
    double? CostAmount = null);

/// <summary>An event that tells how much a player is worth to whoever sent him.</summary>
public sealed class AttributionEvent(string token)
{
    public string Token => token;

    public List<(string Key, string Value)> CallbackParameters { get; } = [];

    public List<(string Key, string Value)> PartnerParameters { get; } = [];

    public (double Amount, string Currency)? Revenue { get; set; }
}

/// <summary>
/// Knows from where players come. Nobody is asked for it on this machine: who started the program found it himself, which is told
/// once, and what is tracked goes to the journal of events.
/// </summary>
public sealed class AttributionService(Action<Attribution> attributionChanged)
{
    const string ToldKey = "AttributionTold";

    public bool Enabled { get; set; } = true;

    /// <summary>Holds everything back until it ends.</summary>
    public bool OfflineMode { get; set; }

    public void Start()
    {
        if (Preferences.Current.GetInt(ToldKey) == 1)
            return;
        Preferences.Current.SetInt(ToldKey, 1);
        attributionChanged(new Attribution(Network: "Organic"));
    }

    public void Track(AttributionEvent tracked)
    {
        if (!Enabled || OfflineMode)
            return;
        var happened = new GameEvent("attribution");
        happened.AddParam("token", tracked.Token);
        if (tracked.Revenue is { } revenue)
            happened.AddParam("revenue", $"{revenue.Amount.ToString(CultureInfo.InvariantCulture)} {revenue.Currency}");
        foreach (var (key, value) in tracked.CallbackParameters.Concat(tracked.PartnerParameters))
            happened.AddParam(key, value);
        Game.Current.Find<EventJournal>()?.Write(happened);
    }

    public void ForgetUser()
    {
        Enabled = false;
        Preferences.Current.Delete(ToldKey);
    }
}
