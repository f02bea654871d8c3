namespace Kelvarn.Missions;

using Kelvarn.Crates.Serialization;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>
/// Takes what the player has earned, once however often he taps, and shows it. A refusal is told in words, and he may try again.
/// </summary>
/// <param name="script">The script that answers, by whose name refusals are told.</param>
sealed class RewardRequest(string script, RewardsPopupPayload.Source source)
{
    bool isPending;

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
                new RewardsPopupPayload(rewards, source, seen).Open();
            },
            error =>
            {
                isPending = false;
                Refusal.Show(error, script);
            });
    }
}
