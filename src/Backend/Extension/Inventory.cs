namespace Quorvel.Extension;

using Kelvarn;
using Kelvarn.Definitions;
using Quorvel.App;

public delegate void InventoryInited(Error err);

/// <summary>
/// How many of each item the player has. Some come back by themselves; the count of this moment follows from the last one that
/// the service told, by the same rule as there.
/// </summary>
public static class Inventory
{
    const string prefix = "inv_";
    const string psLastUpdated = "_lu";
    const string psUpgradeMax = "_um";
    const string psRechargeUpgrade = "_ru";

    /// <summary>The package that holds how items come back.</summary>
    public static string PackageName { get => State.PackageName; set => State.PackageName = value; }

    public static string AssetName { get => State.AssetName; set => State.AssetName = value; }

    /// <summary>What the currency is called that is bought with money.</summary>
    public static string PremiumCurrencyName { get => State.PremiumCurrencyName; set => State.PremiumCurrencyName = value; }

    /// <summary>Whether it is known how items come back.</summary>
    public static bool hasData => State.HasData;

    static Stock State => Kelvarn.Game.Current.GetOrCreate<Stock>();

    /// <summary>Learns how items come back, and follows changes of that until <see cref="Destroy"/>.</summary>
    public static void Init(InventoryInited? callback)
    {
        var state = State;
        if (state.IsInited)
        {
            callback?.Invoke(Error.INVALID_STATE);
            return;
        }
        state.IsInited = true;
        Manager.OnAssetUpdate.Subscribe(state, HandlePackageUpdated);
        DownloadPackage(callback);
    }

    public static void Destroy()
    {
        Manager.OnAssetUpdate.Unsubscribe(State);
        (State.IsInited, State.HasData, State.Items) = (false, false, []);
    }

    public static long GetCount(string itemId, long defaultValue)
    {
        if (!State.IsInited)
            return Miss($"Attempting to Get Inventory without running Init. {itemId}");
        if (!State.HasData)
            return Miss($"Attempting to Get Inventory without having tuning data. {itemId}");
        if (!Manager.IsOnline || Manager.LocalPlayer is not { } player)
            return Miss($"Attempting to access inventory ({itemId}) without having a connection to Quorvel.");
        if (itemId == PremiumCurrencyName)
            return player.Meta;
        var count = player.Property(prefix + itemId, defaultValue);
        if (!State.Items.TryGetValue(itemId, out var tuning))
            return count;
        var now = Manager.ServerNowUtc;
        return tuning.CountAt(
            now,
            Number(itemId, psLastUpdated, now),
            count,
            Number(itemId, psUpgradeMax, 0),
            Number(itemId, psRechargeUpgrade, 0));

        long Miss(string reason)
        {
            Log.Warning(reason);
            return defaultValue;
        }
    }

    /// <summary>Whether it comes back by itself.</summary>
    public static bool Recharges(string itemId) => Tuning(itemId)?.Recharges == true;

    /// <summary>Up to how many come back; -1 when that isn't known.</summary>
    public static int GetRechargeMax(string itemId) =>
        Tuning(itemId) is { } tuning ? (int)(tuning.RechargeMax + Number(itemId, psRechargeUpgrade, 0)) : -1;

    /// <summary>How many the player can hold; -1 when that isn't known.</summary>
    public static long GetMaxCapacity(string itemId) =>
        Tuning(itemId) is { } tuning ? tuning.Max + Number(itemId, psUpgradeMax, 0) : -1;

    /// <summary>When the count last changed, in milliseconds since 1970; -1 when that isn't known.</summary>
    public static long GetLastUpdate(string itemId) => Number(itemId, psLastUpdated, -1);

    /// <summary>The milliseconds for each one that comes back.</summary>
    public static float GetRechargeRate(string itemId) => Tuning(itemId)?.RechargeRate ?? 0;

    /// <summary>In how many milliseconds the next one comes back.</summary>
    public static int GetNextRecharge(string itemId)
    {
        if (!Recharges(itemId))
            return 0;
        var rate = GetRechargeRate(itemId);
        return (int)MathUtils.Round(rate - (float)(Manager.ServerNowUtc - GetLastUpdate(itemId)) % rate);
    }

    /// <summary>Rewards as lines of text, each with its "id" and "count".</summary>
    /// <param name="collapse">Whether those of one kind are counted together.</param>
    public static string RewardListToString(MsgPackList rewards, bool collapse)
    {
        var counts = rewards.Cast<MsgPackMap>()
            .Select(reward => (Id: reward.GetString("id", ""), Count: reward.GetInt("count", 0)));
        var lines = collapse
            ? counts.GroupBy(reward => reward.Id).Select(kind => $"{kind.Sum(reward => (long)reward.Count)} {kind.Key}")
            : counts.Select(reward => $"{reward.Id} {reward.Count}");
        return string.Join('\n', lines);
    }

    static ItemTuning? Tuning(string itemId) => State.Items.GetValueOrDefault(itemId);

    static long Number(string itemId, string part, long defaultValue) =>
        Manager.LocalPlayer?.Property(prefix + itemId + part, defaultValue) ?? defaultValue;

    static void HandlePackageUpdated(string packageName)
    {
        if (packageName == PackageName)
            DownloadPackage(null);
    }

    static void DownloadPackage(InventoryInited? callback) => Assets.Instance.SyncPackageManifestAndAssets(PackageName, err =>
    {
        if (err == Error.NONE)
        {
            using var stream = Assets.Instance.ReadStream(PackageName, AssetName);
            var items = Manager.Driver.Deserialize<Dictionary<string, ItemTuning>>(Category.APPLICATION, "inventory", stream);
            if (items is null)
                err = Error.INVALID_DATA;
            else
                (State.HasData, State.Items) = (true, items);
        }
        if (err != Error.NONE)
            Log.Warning($"[Quorvel] Unable to load inventory items tuning package: {err.Name()}");
        callback?.Invoke(err);
    }, null);

    /// <summary>What is known in one game.</summary>
    sealed class Stock
    {
        public string PackageName { get; set; } = "inventory";

        public string AssetName { get; set; } = "items";

        public string PremiumCurrencyName { get; set; } = "premium_currency";

        public bool IsInited { get; set; }

        public bool HasData { get; set; }

        public Dictionary<string, ItemTuning> Items { get; set; } = [];
    }
}
