namespace Kelvarn.Service.Rewards;

using Kelvarn.Player;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Players take what they have won.</summary>
sealed class ClaimRequests(Claims claims) : IScripts
{
    /// <summary>The crate that stars open.</summary>
    const string StarCrate = "officer";

    public Answer<Crate> Take(Turn turn, TutorialReward order) => claims.Take(turn, Claims.Tutorial, order.RewardKey);

    public Answer<Crate> Take(Turn turn, ClaimGuildGift order) => claims.Take(turn, Claims.GuildGift, order.GiftKey);

    public Answer<Crate> Take(Turn turn, ClaimCrateByName order) =>
        claims.Take(turn, Claims.HeldCrate, order.CrateName, order.Amount);

    /// <summary>The battle itself has noted what it was worth; nobody can ask for more.</summary>
    public Answer<Crate> Take(Turn turn, ClaimBattleCrate order) =>
        claims.Take(turn, Claims.BattleStars, $"{order.Stars}/{order.EnemyLevel}");

    public Answer<Crate> Take(Turn turn, ClaimStarCrate order)
    {
        if (turn.Player.Get<StarCrateStatus>().Crate is not { IsAvailable: true } filled)
            return new Refused("nothing_to_claim");
        turn.Player.Set(new StarCrateStatus(filled with { IsAvailable = false, Stars = 0 }));
        var crate = Claims.Fill(turn.Tables, StarCrate);
        claims.Give(turn, crate);
        return crate;
    }

    public Answer<string> Mark(Turn turn, MarkPromoItem order)
    {
        if (!turn.Tables.PromotionalBanners.ContainsKey(order.PromoId))
            return new Refused("unknown_promo_item");
        var seen = turn.Player.Get<SeenPromoItems>().Times;
        turn.Player.Set(new SeenPromoItems(seen.With(order.PromoId, turn.Now)));
        return "ok";
    }
}
