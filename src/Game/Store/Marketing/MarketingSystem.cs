namespace Kelvarn.Systems;

using Kelvarn.Analytics;
using Kelvarn.Engine;
using Kelvarn.Player;
using Quorvel;
using Quorvel.App;

/// <summary>Hears what campaigns send the player: links that lead somewhere in the game, and rewards. Both are shown when he has time.</summary>
public sealed class MarketingSystem : SystemComponent<MarketingSystem>
{
    /// <summary>How many words follow each kind of link.</summary>
    static readonly Dictionary<string, int> routes = new() { ["store"] = 2, ["promotional_popup"] = 1, ["special_offer"] = 1 };

    readonly HashSet<string> heard = [];
    long? owner;

    /// <summary>Where links lead that he hasn't followed yet, by their kind.</summary>
    public Dictionary<string, IReadOnlyList<string>> MarketingRoutes { get; } = [];

    /// <summary>Rewards that he can't have: the keys of the words that tell him why.</summary>
    public Dictionary<string, string> MarketingErrors { get; } = [];

    public void OnReward(MarketingReward reward)
    {
        AnalyticsSystem.Existing?.MarketingRewardReceived(
            reward.Status.ToString(), reward.RewardId, reward.Incentivized, reward.CreativeId, reward.ScheduleId, reward.Rewards);
        if (reward.Status == MarketingRewardStatus.GrantReward)
        {
            RequestSystem.Instance.AddMarketingVoucher(reward, null, error =>
            {
                // Without a connection it waits at the service, and is asked for again with the next news from there.
                if (Enum.TryParse<Error>(error, out _))
                    heard.Remove(reward.RewardId);
                else
                    MarketingErrors[reward.RewardId] = PlayerMarketingVouchers.GetWords(error);
            });
        }
        else if (reward.Status < MarketingRewardStatus.InternalError)
        {
            Log.Error($"[MarketingSystem] the reward {reward.RewardId} can't be had: {reward.Status}");
            MarketingErrors[reward.RewardId] = $"MARKETING_REWARD_ERROR_{(int)reward.Status - 1}";
        }
    }

    /// <summary>One of a kind that nobody knows, or with words missing, leads nowhere. Of several of a kind the last counts.</summary>
    public void OnLink(string link)
    {
        if (link.Split('/', StringSplitOptions.RemoveEmptyEntries) is [var kind, .. var words]
            && routes.TryGetValue(kind, out var count) && words.Length >= count)
            MarketingRoutes[kind] = words;
        else
            Log.Error($"[MarketingSystem] \"{link}\" leads nowhere");
    }

    protected override void Started() => PlayerSystem.Existing?.PlayerChangedEvent.Subscribe(this, _ => Listen());

    /// <summary>Links are followed once on each machine; rewards wait at the service until the player has them.</summary>
    void Listen()
    {
        if (owner != Manager.LocalPlayer?.Key)
        {
            // Nobody is led where somebody else was sent, and the same message may be for both.
            heard.Clear();
            MarketingRoutes.Clear();
            MarketingErrors.Clear();
            owner = Manager.LocalPlayer?.Key;
        }
        foreach (var (id, message) in Manager.LocalPlayer.Read<MarketingMessages>().All)
        {
            var seen = $"{Manager.LocalPlayer?.Key}_marketing_{id}";
            if (!heard.Add(id) || Preferences.Current.Has(seen))
                continue;
            if (message.Link.Length == 0 && message.Status == 0)
            {
                OnReward(new(id, MarketingRewardStatus.GrantReward, false, id, "", message.Rewards));
                continue;
            }
            Preferences.Current.SetInt(seen, 1);
            if (message.Link.Length > 0)
                OnLink(message.Link);
            else
                OnReward(new(id, (MarketingRewardStatus)message.Status, false, id, "", message.Rewards));
        }
    }
}
