namespace Kelvarn.Shell;

using System.Globalization;
using Kelvarn.Backend;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>
/// A world that was damaged goes back to its last good copy. Its players are told, once, from when that is: else they would look
/// for what they have built since.
/// </summary>
static class WorldLoss
{
    const string Page = "/loss.txt";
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
                PopupSystem.Instance.ShowStandardPopupRaw(
                    Phrase.Key("WORLD_LOSS_TITLE"), Phrase.Key("WORLD_LOSS_BODY", copied.ToString("f", CultureInfo.CurrentCulture)),
                    false, Phrase.Key(PopupSystem.GenericOkCapsKey), Note);
            }

            void Note()
            {
                Preferences.Current.SetString(KnownPreference, loss);
                then();
            }
        });
    }
}
