namespace Kelvarn.Store;

using Kelvarn.Systems;
using Quorvel.App;

/// <summary>What the player has bought, and so what he is still offered.</summary>
public sealed class PlayerPurchaseLog
{
    IReadOnlyDictionary<string, long> ownOffers = new Dictionary<string, long>();

    /// <summary>By the names of the shops, in lower case.</summary>
    public IReadOnlyDictionary<string, PlayerDepartmentCache> Departments { get; private set; } =
        new Dictionary<string, PlayerDepartmentCache>();

    public IReadOnlyDictionary<string, PlayerBundleCache> PurchasedPacks { get; private set; } =
        new Dictionary<string, PlayerBundleCache>();

    public void UpdatePlayerPurchaseLog()
    {
        var log = Manager.LocalPlayer.Read<Purchases>().Log ?? new PurchaseLog(
            new Dictionary<string, PlayerDepartmentCache>(), new Dictionary<string, PlayerBundleCache>());
        (Departments, PurchasedPacks) = (log.Departments, log.PurchasedPacks);
        ownOffers = Manager.LocalPlayer.Read<OwnOffers>().Since ?? new Dictionary<string, long>();
    }

    public PlayerDepartmentCache? Find(StoreSubDepartment shop) => Departments.GetValueOrDefault(shop.Id.ToLowerInvariant());

    /// <summary>What decides at this moment which packs he is offered.</summary>
    public PackBuyer GetBuyer() => new(
        DefinitionSystem.Instance.Tables,
        Manager.ServerNowUtc,
        PlayerSystem.Instance.PlayerPower.PlayerLevel,
        name => PurchasedPacks.TryGetValue(name, out var past) ? new(past.PeriodAmount, past.LastPurchaseTimestamp) : default,
        FindFirstSeen);

    /// <summary>When an offer ends for him, in milliseconds since 1970.</summary>
    public static long GetOfferEndTime(StoreMainPack pack) => StoreDeal.GetOfferEndTime(pack, FindFirstSeen(pack.Name));

    /// <summary>Since when he alone is offered a pack; nothing while he isn't.</summary>
    static long? FindFirstSeen(string pack) =>
        PlayerSystem.Instance.PlayerPurchaseLog.ownOffers.TryGetValue(pack, out var since) ? since : null;
}
