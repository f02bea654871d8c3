namespace Kelvarn.Service.Rewards;

using Kelvarn.Player;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Players take what they have won.</summary>
sealed class ClaimRequests : IScripts
{
    static Refused Nothing => new("nothing_to_claim");

    // Whatever players win is theirs at once, and allies' gifts are opened elsewhere: nothing ever waits for these.
    public Answer<Crate> Take(Turn turn, TutorialReward order) => Nothing;

    public Answer<Crate> Take(Turn turn, ClaimGuildGift order) => Nothing;

    public Answer<Crate> Take(Turn turn, ClaimCrateByName order) => Nothing;

    public Answer<Crate> Take(Turn turn, ClaimBattleCrate order) => Nothing;

    public Answer<Crate> Take(Turn turn, ClaimStarCrate order) => Nothing;

    public Answer<string> Mark(Turn turn, MarkPromoItem order)
    {
        if (!turn.Tables.PromotionalBanners.ContainsKey(order.PromoId))
            return new Refused("unknown_promo_item");
        var seen = turn.Player.Get<SeenPromoItems>().Times;
        turn.Player.Set(new SeenPromoItems(seen.With(order.PromoId, turn.Now)));
        return "ok";
    }
}
