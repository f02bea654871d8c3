namespace Kelvarn.Player;

using System.Diagnostics.CodeAnalysis;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>
/// The war depots that concern the player, and what is known of those and of all others that he has looked at. News of his own come
/// from time to time, and at the moment when the first squad there is done.
/// </summary>
public sealed class PlayerWarDepots
{
    /// <summary>Seconds.</summary>
    public const int UpdateTime = 10;

    readonly Dictionary<string, WarDepotData> cache = [];
    readonly Dictionary<string, IReadOnlyList<string>> warDepotsByArea = [];

    long? player;
    float currentTime;
    (string Depot, float TimeLeft)? next;

    /// <summary>There is news of a depot, by its id.</summary>
    public Event<string> WarDepotChangedEvent { get; } = new();

    static string HomeArea => PlayerSystem.Instance.PlayerLocation.HomeAreaId;

    public void UpdateWarDepots()
    {
        if (player != Manager.LocalPlayer?.Key)
        {
            cache.Clear();
            warDepotsByArea.Clear();
            (player, next) = (Manager.LocalPlayer?.Key, null);
        }
        if (Manager.LocalPlayer.Read<OwnWarDepots>().Areas is not { } areas)
            return;
        var known = GetCurrentWarDepots();
        foreach (var (area, depots) in areas)
            warDepotsByArea[area] = depots;
        if (!Manager.IsOnline)
            return;
        // When one squad after the other comes home, nothing has changed where the others are.
        foreach (var depot in GetCurrentWarDepots().Except(known))
            FetchWarDepotData(depot);
    }

    /// <summary>Asks for news from time to time; called every frame.</summary>
    public void Update()
    {
        var passed = Stage.Current.Time.Delta;
        currentTime += passed;
        if (currentTime > UpdateTime)
        {
            UpdateWarDepotCacheData();
            currentTime = 0;
        }
        if (next is not var (depot, left))
            return;
        next = left > 0 ? (depot, left - passed) : null;
        if (next is null)
            FetchWarDepotData(depot);
    }

    /// <summary>The player's own depots in the area of his home.</summary>
    public IReadOnlyList<string> GetCurrentWarDepots() => warDepotsByArea.GetValueOrDefault(HomeArea) ?? [];

    public void UpdateWarDepotCacheData()
    {
        if (!Manager.IsOnline)
            return;
        foreach (var depot in GetCurrentWarDepots())
            FetchWarDepotData(depot);
    }

    public void FetchWarDepotData(string warDepotId, Action<WarDepotData>? callback = null)
    {
        var asking = Manager.LocalPlayer?.Key;
        RequestSystem.Instance.GetWarDepotData(
            HomeArea,
            warDepotId,
            depot =>
            {
                // Somebody else may have logged in meanwhile.
                if (asking != Manager.LocalPlayer?.Key)
                    return;
                Keep(depot);
                callback?.Invoke(depot);
            },
            _ => Log.Error($"Failed to fetch war depot data with group id {warDepotId}"));
    }

    /// <summary>News of a depot have come.</summary>
    public void Keep(WarDepotData depot)
    {
        CheckWarDepotTicker(depot);
        cache[depot.WarDepotId] = depot;
        UpdatePlayerHeroesData(depot);
        WarDepotChangedEvent.Raise(depot.WarDepotId);
    }

    public bool TryGetWarDepot(string warDepotId, [NotNullWhen(true)] out WarDepotData? depot) => cache.TryGetValue(warDepotId, out depot);

    /// <summary>The same, but only whether the player has a squad there.</summary>
    public bool TryGetPlayerWarDepot(string warDepotId, [NotNullWhen(true)] out WarDepotData? depot) =>
        TryGetWarDepot(warDepotId, out depot) && Manager.LocalPlayer is { } local && depot.OccupantsByPlayerKey.Contains(local.Key);

    /// <summary>Looks again when the first squad is done. One that was done already is found by the next look after a while.</summary>
    void CheckWarDepotTicker(WarDepotData depot)
    {
        if (depot.MiningState?.GetRemainingTime() is > 0 and var left && (next is null || left / 1000f < next.Value.TimeLeft))
            next = (depot.WarDepotId, left / 1000f);
    }

    /// <summary>Battles for a depot leave their marks on the player's heroes there.</summary>
    static void UpdatePlayerHeroesData(WarDepotData depot)
    {
        var heroes = PlayerSystem.Instance.PlayerHeroes.HeroesByDefinitionKey;
        foreach (var platoon in depot.Occupants.Values.Where(occupant => occupant.PlayerKey == Manager.LocalPlayer?.Key)
            .SelectMany(occupant => occupant.DefenseHeroes.Values))
        {
            if (heroes.GetValueOrDefault(platoon.Name) is { } hero)
                hero.UpdateHeroData(platoon.Stats.HealthPercent, hero.GasPoints, hero.Tier, hero.XP, hero.Level, hero.State);
        }
    }
}
