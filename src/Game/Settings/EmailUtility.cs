namespace Kelvarn.Settings;

using System.Runtime.InteropServices;
using Kelvarn.Engine;
using Kelvarn.Shell;
using Lingrel;

/// <summary>Begins letters in the player's own mail program.</summary>
public static class EmailUtility
{
    public static void SendSupportEmail(string playerName, string playerID, string version) => SendEmail(
        Localization.Get("SUPPORT_EMAIL_TO"),
        Markup.Read(Localization.GetFormat("SUPPORT_EMAIL_SUBJECT", playerName, playerID)),
        Markup.Read(Localization.GetFormat(
            "SUPPORT_EMAIL_BODY",
            playerID,
            playerName,
            version,
            RuntimeInformation.OSDescription,
            RuntimeInformation.OSArchitecture)));

    /// <param name="body">Its line breaks may be written as \n.</param>
    public static void SendEmail(string to, string subject, string body) => Browser.Open(
        $"mailto:{to}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body.Replace("\\n", "\n", StringComparison.Ordinal))}");
}
