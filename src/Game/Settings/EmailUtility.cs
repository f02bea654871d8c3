namespace Kelvarn.Settings;

using System.Runtime.InteropServices;
using Kelvarn.Engine;
using Kelvarn.Shell;
using Lingrel;

/// <summary>Begins letters in the player's own mail program.</summary>
public static class EmailUtility
{
    /// <summary>A letter with all that whoever answers it has to know. Where no address is named, a page that came with the game opens.</summary>
    public static void SendSupportEmail(string playerName, string playerID, string version)
    {
        var to = Localization.Get("SUPPORT_EMAIL_TO");
        if (!to.Contains('@'))
        {
            Browser.Open(to);
            return;
        }
        SendEmail(
            to,
            Markup.Read(Localization.GetFormat("SUPPORT_EMAIL_SUBJECT", playerName, playerID)),
            Markup.Read(Localization.GetFormat(
                "SUPPORT_EMAIL_BODY",
                playerID,
                playerName,
                version,
                RuntimeInformation.OSDescription,
                RuntimeInformation.OSArchitecture)));
    }

    /// <param name="body">Its line breaks may be written as \n.</param>
    public static void SendEmail(string to, string subject, string body) => Browser.Open(
        $"mailto:{to}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body.Replace("\\n", "\n", StringComparison.Ordinal))}");
}
