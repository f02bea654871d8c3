namespace Kelvarn.Service.Shop;

using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Sends players links into the game, and promises them rewards. What was promised is written down here and nowhere else.</summary>
static class Campaigner
{
    /// <param name="id">Under the same one nobody gets anything twice.</param>
    public static void Send(Turn turn, string id, MarketingMessage message)
    {
        // A new link takes the place of the last one.
        IReadOnlyDictionary<string, MarketingMessage> kept = turn.Player.Get<MarketingMessages>().All
            .Where(old => message.Link.Length == 0 || old.Value.Link.Length == 0).ToDictionary();
        turn.Player.Set(new MarketingMessages(kept.With(id, message)));
    }

    public static void Send(Turn turn, MarketingMessage message) =>
        Send(turn, $"{turn.Now}_{turn.Player.Get<MarketingMessages>().All.Count}", message);

    /// <returns>The vouchers that the player was promised; nothing for what he has had already, or never was promised.</returns>
    public static IReadOnlyDictionary<string, long>? Redeem(Turn turn, string id)
    {
        var all = turn.Player.Get<MarketingMessages>().All;
        if (all.GetValueOrDefault(id) is not { Link.Length: 0, Status: (int)MarketingRewardStatus.GrantReward } promised)
            return null;
        turn.Player.Set(new MarketingMessages(all.Without(id)));
        return promised.Rewards;
    }
}

sealed class LinkGift : IGift
{
    public string Type => "link";

    public void Give(Turn turn, Reward reward) => Campaigner.Send(turn, new(reward.Id, 0, new Dictionary<string, long>()));
}

/// <summary>A voucher by its name, or a reward that can't be had by what is wrong with it, such as "Expired".</summary>
sealed class PromiseGift : IGift
{
    public string Type => "promise";

    public void Give(Turn turn, Reward reward) => Campaigner.Send(turn, Enum.TryParse<MarketingRewardStatus>(reward.Id, out var status)
        ? new("", (int)status, new Dictionary<string, long>())
        : new("", 0, new Dictionary<string, long> { [reward.Id] = reward.Count }));
}
