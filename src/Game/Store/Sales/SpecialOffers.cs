namespace Kelvarn.Store;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>Packs that a player is offered alone, for some hours after he has reached something.</summary>
static class SpecialOffers
{
    const string Shown = "shown";

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>Those that he has now. The time of one that is new begins to run.</summary>
    public static IReadOnlyList<StoreMainPack> Update()
    {
        var (tables, now) = (DefinitionSystem.Instance.Tables, Manager.ServerNowUtc);
        var candidates = (tables.StoreMain.Find(StoreMainDefinition.BundleDepartment)?.SubDepartments ?? [])
            .SelectMany(shop => shop.Packs.AllPacks)
            .Where(pack => pack.Display.IsASpecialOffer && pack.Display.Includes(now));
        List<StoreMainPack> offered = [];
        foreach (var pack in candidates)
        {
            var firstSeen = pack.Name + PlayerPurchaseLog.OFFER_FIRST_SEEN_POSTFIX;
            if (!Preferences.Current.Has(firstSeen) && IsDue(pack.Display.PopupInfo!))
                Preferences.Current.SetString(firstSeen, now.ToString(CultureInfo.InvariantCulture));
            if (StoreDeal.IsPackValid(pack, Player.PlayerPurchaseLog.GetBuyer()))
                offered.Add(pack);
        }
        return offered;
    }

    /// <summary>One that he hasn't looked at yet; he is shown each once, in the store.</summary>
    public static StoreMainPack? TakeNew()
    {
        if (Update().FirstOrDefault(pack => !Preferences.Current.Has(pack.Name + Shown)) is not { } pack)
            return null;
        Preferences.Current.SetInt(pack.Name + Shown, 1);
        return pack;
    }

    static bool IsDue(StoreMainPackPopup popup) =>
        (popup.TutorialTrigger && Player.PlayerTutorial.IsMainTutorialCompleted)
        || (popup.PlayerLevelTrigger >= 1 && Player.PlayerPower.PlayerLevel >= popup.PlayerLevelTrigger)
        || (popup.CommandCenterLevelTrigger >= 1 && Player.PlayerHomebase.GetCommandCenterLevel() == popup.CommandCenterLevelTrigger)
        || (popup.HeroUnlockTrigger.Length > 0 && Player.PlayerHeroes.HeroesByDefinitionKey.ContainsKey(popup.HeroUnlockTrigger))
        || (popup.CampaignCompletionTrigger.Length > 0 && Player.PlayerCampaigns.IsCampaignClaimed(popup.CampaignCompletionTrigger));
}
