namespace Kelvarn.Missions;

using Kelvarn.Crates.Serialization;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>
/// Takes what the player has earned, once however often he taps, and shows it. A refusal is told in words, and he may try again.
/// </summary>
/// <param name="script">The script that answers, by whose name refusals are told.</param>
/// <param name="show">Shows what he got, and calls back when he has seen it.</param>
sealed class RewardRequest(string script, Action<CrateRewards, Action?> show)
{
    bool isPending;

    public RewardRequest(string script, RewardsPopupPayload.Source source)
        : this(script, (rewards, seen) => new RewardsPopupPayload(rewards, source, seen).Open()) { }

    /// <param name="ask">Sends the request with what to call on success and on refusal.</param>
    /// <param name="received">Is called before the rewards are shown.</param>
    /// <param name="seen">Comes when the player has seen them.</param>
    public void Send(
        Action<Action<CrateRewards>, Action<string>> ask, Action<CrateRewards>? received = null, Action? seen = null)
    {
        if (isPending)
            return;
        isPending = true;
        ask(
            rewards =>
            {
                isPending = false;
                received?.Invoke(rewards);
                show(rewards, seen);
            },
            error =>
            {
                isPending = false;
                Refusal.Show(error, script);
            });
    }
}
