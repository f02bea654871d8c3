namespace Kelvarn.Wire;

using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

/// <summary>
/// Where a service is, by which certificate it is known and what lets new players in, written host:port#fingerprint:invitation.
/// </summary>
/// <param name="Invitation">Whoever can't say it can't make an account there. Empty for whoever has one already.</param>
public sealed record ServiceAddress(string Host, int Port, string Fingerprint, string Invitation = "")
{
    /// <summary>The file in a data folder that tells the game where its own service is.</summary>
    public const string FileName = "service.address";

    public static string FingerprintOf(X509Certificate certificate) => certificate.GetCertHashString(HashAlgorithmName.SHA256);

    public static bool TryParse(string text, [NotNullWhen(true)] out ServiceAddress? address)
    {
        address = null;
        var mark = text.IndexOf('#');
        var colon = text.LastIndexOf(':', Math.Max(mark, 0));
        if (colon < 1 || !ushort.TryParse(text[(colon + 1)..mark], NumberStyles.None, CultureInfo.InvariantCulture, out var port))
            return false;
        if (text[(mark + 1)..].Trim().Split(':') is [{ Length: 2 * SHA256.HashSizeInBytes } fingerprint, .. var invitation]
            && invitation is [] or [{ Length: > 0 }])
            address = new ServiceAddress(text[..colon], port, fingerprint, invitation is [var shown] ? shown : "");
        return address is not null;
    }

    /// <summary>Whether a certificate is the service's own. No other is ever good enough, whoever signed it.</summary>
    public bool IsProvenBy([NotNullWhen(true)] X509Certificate? certificate) =>
        certificate is not null && Fingerprint.Equals(FingerprintOf(certificate), StringComparison.OrdinalIgnoreCase);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Host}:{Port}#{Fingerprint}:{Invitation}");
}
