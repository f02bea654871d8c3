namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>Packs that a player is offered alone, for some hours after something has happened to him.</summary>
static class SpecialOffers
{
    const string Shown = "shown";

    /// <summary>Those that he has now.</summary>
    public static IReadOnlyList<StoreMainPack> Find()
    {
        var buyer = PlayerSystem.Instance.PlayerPurchaseLog.GetBuyer();
        return [.. DefinitionSystem.Instance.Tables.StoreMain.SpecialOffers.Where(pack => StoreDeal.IsPackValid(pack, buyer))];
    }

    /// <summary>One that he hasn't looked at yet; he is shown each once, in the store.</summary>
    public static StoreMainPack? TakeNew()
    {
        if (Find().FirstOrDefault(pack => !Preferences.Current.Has(pack.Name + Shown)) is not { } pack)
            return null;
        Preferences.Current.SetInt(pack.Name + Shown, 1);
        return pack;
    }
}
