/*
 * Keeps a player's vouchers as counts by name in his Vouchers document. Add and VoucherGift raise
 * those counts, and Claim trades them for crates. Each reads the counts, builds a new map and sets
 * it whole.
 */
namespace Kelvarn.Service.Shop;

using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Vouchers stand for crates. Players get them like any other reward, and turn in what they have.</summary>
sealed class VoucherDesk(Claims claims) : IScripts
{
    /// <summary>Gives the player what he was promised, once. What he says that it was doesn't count.</summary>
    public Answer<string> Add(Turn turn, AddMarketingVoucher order)
    {
        if (Campaigner.Redeem(turn, order.RewardId) is not { } vouchers)
            return new Refused("VoucherDoesNotExist");
        var held = turn.Player.Get<Vouchers>().Counts.ToDictionary();
        // Counts add up: 2 held and 3 redeemed make 5.
        foreach (var (voucher, count) in vouchers)
            held[voucher] = held.GetValueOrDefault(voucher) + count;
        turn.Player.Set(new Vouchers(held));
        return "ok";
    }

    public Answer<IReadOnlyList<Crate>> Claim(Turn turn, ClaimMarketingVoucher order)
    {
        var held = turn.Player.Get<Vouchers>().Counts;
        // Only the names in the order matter; the count comes from what is held. Names that he has
        // no voucher for are dropped.
        var named = order.Rewards.Keys.Where(voucher => held.GetValueOrDefault(voucher) > 0).ToList();
        if (named.Count == 0)
            return new Refused("VoucherDoesNotExist");
        List<Crate> crates = [.. named.Select(voucher => Claims.Fill(turn.Tables, voucher, held[voucher]))];
        // Comes before Give: a voucher given earlier would be lost when this map, built from the
        // older counts, replaces the document.
        turn.Player.Set(new Vouchers(held.Where(voucher => !named.Contains(voucher.Key)).ToDictionary()));
        crates.ForEach(crate => claims.Give(turn, crate));
        return crates;
    }
}

sealed class VoucherGift : IGift
{
    public string Type => "voucher";

    public void Give(Turn turn, Reward reward)
    {
        var held = turn.Player.Get<Vouchers>().Counts;
        turn.Player.Set(new Vouchers(held.With(reward.Id, held.GetValueOrDefault(reward.Id) + reward.Count)));
    }
}
