/*
 * Loads the service's certificate with its private key from a PEM file in the given folder, or
 * makes a self-signed one and writes it there. Load tries the file first. When it is missing or
 * can't be understood, Make produces the text, which is stored and then goes through the same Read
 * as a stored one.
 */
namespace Kelvarn.Service;

using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

/// <summary>The certificate by which players know the service. It is made at the first start and then stays the same.</summary>
static class Identity
{
    /// <summary>
    /// A fixed moment, so the hundred years of validity don't depend on how this machine's clock is
    /// set when the certificate is made.
    /// </summary>
    static readonly DateTimeOffset begin = new(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static X509Certificate2 Load(string folder)
    {
        var file = Path.Combine(folder, "identity.pem");
        if (File.Exists(file) && TryRead(file) is { } known)
            return known;
        var made = Make();
        OwnerOnlyFile.Write(file, Encoding.ASCII.GetBytes(made));
        return Read(made);
    }

    static X509Certificate2? TryRead(string file)
    {
        // Content that is no certificate is caught here. A failure to open the file goes on to the
        // caller, and the file stays in place.
        try
        {
            return Read(File.ReadAllText(file));
        }
        catch (CryptographicException error)
        {
            Log.Error($"[Identity] {file} can't be read. The service gets a new identity: {error.Message}");
            // Moving it away keeps the old content and frees the name for the new identity. An
            // earlier broken file is replaced.
            File.Move(file, file + ".broken", overwrite: true);
            return null;
        }
    }

    static X509Certificate2 Read(string pem)
    {
        // The text is passed twice because it holds both the certificate and the key.
        using var certificate = X509Certificate2.CreateFromPem(pem, pem);
        // Some systems can't use a key that was never in a container.
        return X509CertificateLoader.LoadPkcs12(certificate.Export(X509ContentType.Pkcs12), null);
    }

    static string Make()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=Kelvarn", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName("localhost");
        names.AddIpAddress(IPAddress.Loopback);
        request.CertificateExtensions.Add(names.Build());
        using var certificate = request.CreateSelfSigned(begin, begin.AddYears(100));
        // Both blocks go into one text, as Read expects. The private key among them is why Load
        // writes the file for its owner only.
        return $"{certificate.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}\n";
    }
}
