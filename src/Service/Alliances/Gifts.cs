namespace Kelvarn.Service.Alliances;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Player;
using Kelvarn.Service.Chat;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Opens what allies have sent, as long as it is fresh, and puts away the rest.</summary>
sealed class Gifts(Claims claims) : IScripts, IBeginning
{
    static Refused Nothing => new("nothing_to_claim");

    /// <summary>Whoever comes back is told only of gifts that he can still open.</summary>
    public void Begin(Turn turn) => PutAway(turn, new ClearGifts());

    public Answer<Crate> Open(Turn turn, ClaimGift order)
    {
        var key = Name(order.GiftKey);
        return turn.Player.Get<GiftPile>().Gifts.GetValueOrDefault(key) is { } gift && IsFresh(turn, gift)
            ? Open(turn, key, gift)
            : Nothing;
    }

    public Answer<IReadOnlyList<Crate>> OpenAll(Turn turn, ClaimAllGifts order)
    {
        var fresh = turn.Player.Get<GiftPile>().Gifts.Where(gift => IsFresh(turn, gift.Value)).ToList();
        return fresh.Count > 0 ? fresh.ConvertAll(gift => Open(turn, gift.Key, gift.Value)) : Nothing;
    }

    public Answer<string> PutAway(Turn turn, RemoveGift order)
    {
        turn.Player.Set(new GiftPile(turn.Player.Get<GiftPile>().Gifts.Without(Name(order.GiftKey))));
        return "ok";
    }

    /// <summary>What was opened has gone already. What has come meanwhile stays.</summary>
    public Answer<string> PutAway(Turn turn, ClearGifts order)
    {
        turn.Player.Set(new GiftPile(turn.Player.Get<GiftPile>().Gifts.Where(gift => IsFresh(turn, gift.Value)).ToDictionary()));
        return "ok";
    }

    Crate Open(Turn turn, string key, ReceivedGift gift)
    {
        turn.Player.Set(new GiftPile(turn.Player.Get<GiftPile>().Gifts.Without(key)));
        return claims.Give(turn, gift.CrateId);
    }

    static bool IsFresh(Turn turn, ReceivedGift gift) =>
        turn.Now < gift.Timestamp + turn.Tables.Guild.TuningGuild.GiftExpirationDays * (long)TimeSpan.FromDays(1).TotalMilliseconds;

    static string Name(long gift) => gift.ToString(CultureInfo.InvariantCulture);
}

/// <summary>Gives something to a player's whole alliance.</summary>
sealed class GiftsForAll(AllianceBook alliances, Roster players, Lines lines, TimeProvider time) : IGift
{
    /// <summary>Whoever stays away for long finds the newest.</summary>
    const int Kept = 30;

    public string Type => "guild_gift";

    public void Give(Turn turn, Reward reward)
    {
        for (var i = 0; i < reward.Count; i++)
            Send(turn.Player, reward.Id);
    }

    /// <param name="crate">What the gift is opened as.</param>
    public void Send(Player giver, string crate)
    {
        if (alliances.Of(giver) is not { } alliance)
        {
            Leave(giver, giver, crate);
            return;
        }
        // Nobody opens the gifts of those whom nobody plays.
        foreach (var member in alliance.Members.Where(players.IsPlayed))
            Leave(players.Get(member), giver, crate);
        lines.Notice(Lines.ChannelOf(alliance.Id), "GUILD_GIFT_HAS_COME /giftLink", giver.Info.Name);
    }

    /// <summary>Lays something aside for one player.</summary>
    public void Leave(Player player, Player giver, string crate)
    {
        var gifts = player.Get<GiftPile>().Gifts;
        var newest = gifts.Keys.Select(key => long.Parse(key, CultureInfo.InvariantCulture)).DefaultIfEmpty().Max();
        var id = Math.Max(time.Now, newest + 1).ToString(CultureInfo.InvariantCulture);
        var newer = gifts.TakeLast(Kept - 1).ToDictionary();
        player.Set(new GiftPile(newer.With(id, new ReceivedGift(time.Now, giver.Key, crate))));
    }
}
