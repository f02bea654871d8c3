namespace Kelvarn.Service.Accounts;

using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

/// <summary>
/// What a client shows to have an account made. It travels with the service's address, so that nobody who merely shares the
/// machine or finds the port can fill the world with players. It stays the same from one start to the next.
/// </summary>
sealed record Invitation(string Text)
{
    const int Length = 32;

    public static Invitation Load(string folder)
    {
        var file = Path.Combine(folder, "invitation");
        if (File.Exists(file) && File.ReadAllText(file) is { Length: Length } known && known.All(char.IsAsciiLetterOrDigit))
            return new Invitation(known);
        var made = RandomNumberGenerator.GetHexString(Length);
        OwnerOnlyFile.Write(file, Encoding.ASCII.GetBytes(made));
        return new Invitation(made);
    }

    public bool IsShownBy(HttpRequest request) => CryptographicOperations.FixedTimeEquals(
        Encoding.UTF8.GetBytes(request.Headers.Authorization.ToString()), Encoding.UTF8.GetBytes($"Bearer {Text}"));
}
