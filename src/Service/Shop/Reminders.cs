namespace Kelvarn.Service.Shop;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Store;

/// <summary>
/// Leads players who come back to what they would be sorry to miss, one thing at a time, and has something for those who were away
/// for long.
/// </summary>
sealed class Reminders : IBeginning
{
    /// <summary>What helps to begin anew.</summary>
    const string Gift = "spoils_medium";

    /// <summary>Before the name of an offer in the names of its reminders.</summary>
    const string Offer = "offer_";

    static readonly long day = (long)TimeSpan.FromDays(1).TotalMilliseconds;

    /// <summary>Whoever was away for less has missed little.</summary>
    static readonly long absence = 3 * day;

    /// <summary>An own offer is recalled when it ends so soon.</summary>
    static readonly long lastChance = day / 2;

    /// <summary>Nobody is sent to buy a shield more often.</summary>
    static readonly long betweenShields = 7 * day;

    public void Begin(Turn turn)
    {
        var (player, _, now) = turn;
        if (player.LastActive == 0)
            return;
        // Whoever left before he was led to an offer isn't told days later that it is over.
        player.Set(new MarketingMessages(player.Get<MarketingMessages>().All
            .Where(message => !message.Key.StartsWith(Offer, StringComparison.Ordinal)).ToDictionary()));
        var isLongAway = now - player.LastActive >= absence;
        if (isLongAway)
            Campaigner.Send(turn, $"back_{player.LastActive}", new("", 0, new Dictionary<string, long> { [Gift] = 1 }));
        if ((FindShield(turn) ?? FindOffer(turn) ?? (isLongAway ? FindEvent(turn) : null)) is var (name, link))
            Campaigner.Send(turn, name, new(link, 0, new Dictionary<string, long>()));
    }

    /// <summary>Somebody has taken things from his base since he was there, and could do so again.</summary>
    static (string Name, string Link)? FindShield(Turn turn)
    {
        var (player, tables, now) = turn;
        return !player.IsShielded(now)
            && player.Get<BattleLog>().Battles.Any(battle =>
                battle is { Entry: FoughtBattle.Defence, Result: SettledBattle.Lose } && battle.Time > player.LastActive)
            && tables.StoreMain.Routes.GetValueOrDefault(StoreMainDefinition.Shield) is { } shop
                ? ($"shield_{now / betweenShields}", $"/store/{shop.DepartmentId}/{shop.SubDepartmentId}")
                : null;
    }

    /// <summary>One that he knows, hasn't taken, and will soon have no more.</summary>
    static (string Name, string Link)? FindOffer(Turn turn)
    {
        var buyer = turn.GetBuyer();
        return turn.Tables.StoreMain.SpecialOffers.FirstOrDefault(pack => StoreDeal.IsPackValid(pack, buyer)
            && buyer.FirstSeen(pack.Name) < turn.Player.LastActive
            && StoreDeal.GetOfferEndTime(pack, buyer.FirstSeen(pack.Name)) - turn.Now < lastChance) is { } last
                ? ($"{Offer}{last.Name}", $"/special_offer/{last.Name}")
                : null;
    }

    /// <summary>What he can take part in now.</summary>
    static (string Name, string Link)? FindEvent(Turn turn)
    {
        var (player, tables, now) = turn;
        var level = player.Get<Progress>().Level;
        var guest = new EventGuest(level, level, player.Get<HomeBase>().CommandCenterLevel(), AllianceMembers: null);
        return tables.PromotionalBanners
            .Where(banner => banner.Value.Type == PromotionalBannerDefinition.EVENT_TYPE && banner.Value.IsActive(now)
                && tables.Events.Find(banner.Value.Id) is { IsSolo: true } contest
                && contest.Rounds.IsRunning(now) && contest.IsOpenTo(guest))
            .Select(banner => ((string, string)?)($"{banner.Key}_{banner.Value.GetNextStartTimeMs(now)}", $"/promotional_popup/{banner.Key}"))
            .FirstOrDefault();
    }
}
