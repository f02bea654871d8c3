namespace Kelvarn.Shell;

using System.Globalization;
using Kelvarn.Backend;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>
/// A world that was damaged goes back to its last good copy, and one that an older version of the game replaced comes back. Its players
/// are told, once, from when that is: else they would look for what they have built since.
/// </summary>
static class WorldLoss
{
    const string Page = "/loss.txt";
    const string Returned = ",returned";
    const string KnownPreference = "KnownWorldLoss";

    /// <param name="then">Goes on when he has read it, or when there is nothing to tell.</param>
    public static void Tell(Action then)
    {
        if (ServiceLocation.Current.Address is not { } address)
        {
            then();
            return;
        }
        ServerStep.Get(address.Host, address.Port, Page, (loss, _) =>
        {
            if (string.IsNullOrEmpty(loss) || loss == Preferences.Current.GetString(KnownPreference)
                || !long.TryParse(loss.Split(',')[0], CultureInfo.InvariantCulture, out var moment))
            {
                then();
            }
            else if (!Manager.HasCachedAccount())
            {
                // It was before his time.
                Note();
            }
            else
            {
                var copied = DateTimeOffset.FromUnixTimeMilliseconds(moment).ToLocalTime();
                var (title, body) = loss.EndsWith(Returned, StringComparison.Ordinal)
                    ? ("WORLD_RETURNED_TITLE", "WORLD_RETURNED_BODY")
                    : ("WORLD_LOSS_TITLE", "WORLD_LOSS_BODY");
                Unasked.Open(() => PopupSystem.Instance.ShowStandardPopupRaw(
                    Phrase.Key(title), Phrase.Key(body, copied.ToString("f", CultureInfo.CurrentCulture)),
                    false, Phrase.Key(PopupSystem.GenericOkCapsKey), Note));
            }

            void Note()
            {
                Preferences.Current.SetString(KnownPreference, loss);
                then();
            }
        });
    }
}
