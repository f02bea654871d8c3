namespace Kelvarn.Alliance;

using Kelvarn.Player;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Quorvel;
using Quorvel.App;

/// <summary>What the pages of an alliance have to do with players outside it, too.</summary>
static class People
{
    public static void OpenProfile(long playerKey) => PlayerProfileFullscreenController.Open(playerKey);

    /// <param name="found">Isn't called for somebody who can't be found.</param>
    public static void LookUp(long playerKey, Action<PlayerProfile> found) =>
        Manager.LocalPlayer?.Lookup<MsgPackMap>(playerKey, "player_profile", (profile, error) =>
        {
            if (error == Error.NONE && profile is not null)
                found(PlayerProfile.Read(profile));
        });

    /// <summary>Nobody shall take for done what the service has refused.</summary>
    public static void TellFailure(bool isDone, string reason)
    {
        if (!isDone)
            Refusal.Show(reason);
    }
}
