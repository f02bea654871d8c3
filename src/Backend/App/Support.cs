namespace Quorvel.App;

using Kelvarn;

/// <summary>Letters to those who help players. This client can't write any.</summary>
public static class Support
{
    /// <returns>Whether the letter was sent.</returns>
    public static bool Email(
        string from,
        string to,
        string subject,
        string body,
        string smtpAddress,
        string smtpPort,
        string userName,
        string userPassword)
    {
        Log.Error("[Quorvel] QJ_SUPPORT must be enabled to use this module");
        return false;
    }
}
