namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>Packs that a player is offered alone, for some hours after something has happened to him.</summary>
static class SpecialOffers
{
    /// <summary>Those that he has now.</summary>
    public static IReadOnlyList<StoreMainPack> Find()
    {
        var buyer = PlayerSystem.Instance.PlayerPurchaseLog.GetBuyer();
        return [.. DefinitionSystem.Instance.Tables.StoreMain.SpecialOffers.Where(pack => StoreDeal.IsPackValid(pack, buyer))];
    }

    /// <summary>The one of this name, if he can still have it.</summary>
    public static StoreMainPack? Find(string name)
    {
        var buyer = PlayerSystem.Instance.PlayerPurchaseLog.GetBuyer();
        return DefinitionSystem.Instance.Tables.FindOffers(name).FirstOrDefault(pack => StoreDeal.IsPackValid(pack, buyer));
    }

    /// <summary>One that he hasn't been told of yet; he is told of each once.</summary>
    public static StoreMainPack? TakeNew()
    {
        if (Find().FirstOrDefault(pack => !Preferences.Current.Has(KeyOf(pack))) is not { } pack)
            return null;
        MarkAsTold(pack);
        return pack;
    }

    public static void MarkAsTold(StoreMainPack pack) => Preferences.Current.SetInt(KeyOf(pack), 1);

    /// <summary>Several players may share a machine.</summary>
    static string KeyOf(StoreMainPack pack) => $"{pack.Name}_shown_{Manager.LocalPlayer?.Key}";
}
