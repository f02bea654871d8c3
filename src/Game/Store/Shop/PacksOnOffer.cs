namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>Follows which packs of a deal the player can have: offers begin and end by themselves, and he buys and rises.</summary>
sealed class PacksOnOffer : Component
{
    StoreDeal? deal;
    IReadOnlyList<StoreMainPack>? packs;

    /// <summary>Others are on offer now.</summary>
    public required Action<IReadOnlyList<StoreMainPack>> Changed { private get; init; }

    public void Follow(StoreDeal? followed)
    {
        deal = followed;
        Look();
    }

    protected override void Created()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Look());
        Every(1, Look);
    }

    void Look()
    {
        var now = deal?.CalculateActivePacks(PlayerSystem.Instance.PlayerPurchaseLog.GetBuyer()) ?? [];
        if (packs?.SequenceEqual(now) == true)
            return;
        packs = now;
        Changed(now);
    }
}
