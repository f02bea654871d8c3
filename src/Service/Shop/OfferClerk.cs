/*
 * Records in OwnOffers when a special offer was first open to a player. Begin gives him an empty
 * record, and Draw adds the offers whose trigger has been met and whose pack is valid. GetBuyer in
 * Ledger hands these times on to the rules of the store.
 */
namespace Kelvarn.Service.Shop;

using Kelvarn.Base;
using Kelvarn.Heroes;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service.Base;
using Kelvarn.Service.Missions;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Kelvarn.Store;

/// <summary>Offers players packs of their own when something has happened to them. From then on the hours of an offer run.</summary>
sealed class OfferClerk(Rules rules, TimeProvider time) : IBeginning, IConsequence
{
    const string MainLesson = "tutorial_main";

    public void Begin(Turn turn)
    {
        if (turn.Player.Get<OwnOffers>().Since is null)
            turn.Player.Set(new OwnOffers(new Dictionary<string, long>()));
    }

    public void Draw(Player player)
    {
        // Those whom the service plays buy nothing.
        if (player.Get<OwnOffers>().Since is not { } since)
            return;
        var now = time.Now;
        // A pack not yet offered has no first time, so it is judged as if its hours began now.
        var buyer = new Turn(player, rules.Tables, now).GetBuyer() with { FirstSeen = _ => now };
        foreach (var pack in rules.Tables.StoreMain.SpecialOffers)
        {
            // A pack already recorded keeps its first time, so its hours don't start anew. The
            // local since must follow each change, or a second new pack would overwrite the first.
            if (!since.ContainsKey(pack.Name) && HasHappened(player, pack.Display.PopupInfo!) && StoreDeal.IsPackValid(pack, buyer))
                player.Set(new OwnOffers(since = since.With(pack.Name, now)));
        }
    }

    /// <summary>
    /// One met condition is enough, and zero or an empty name turns a condition off. The player's
    /// level must reach its trigger, the command center's must equal it: with 10 set for both, 12
    /// meets the first and not the second.
    /// </summary>
    static bool HasHappened(Player player, StoreMainPackPopup popup) =>
        (popup.TutorialTrigger && player.Get<HeardLessons>().All?.GetValueOrDefault(MainLesson)?.IsCompleted == true)
        || (popup.PlayerLevelTrigger >= 1 && player.Get<Progress>().Level >= popup.PlayerLevelTrigger)
        || (popup.CommandCenterLevelTrigger >= 1 && player.Get<HomeBase>().CommandCenterLevel() == popup.CommandCenterLevelTrigger)
        || (popup.HeroUnlockTrigger.Length > 0 && player.Get<HeroCamp>().Heroes.Values.Any(hero => hero.Type == popup.HeroUnlockTrigger))
        || (popup.CampaignCompletionTrigger.Length > 0 && player.GetCount(CampaignRewards.Taken(popup.CampaignCompletionTrigger)) > 0)
        || (popup.PlayerLossTrigger >= 1
            && player.GetCount("failed_pvp_attack") + player.GetCount("failed_pve_attack") >= popup.PlayerLossTrigger)
        // Nothing costs money, so gold is what he spends.
        || (popup.PlayerSpendTrigger >= 1 && player.GetCount(Deeds.GoldSpent) >= popup.PlayerSpendTrigger);
}
