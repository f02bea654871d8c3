namespace Kelvarn.Service.Accounts;

using System.Security.Cryptography;

/// <summary>
/// What is kept of a password: enough to know it again, too little to find it out. Making or checking one takes a tenth of a
/// second on purpose, so it belongs on no thread that others wait for.
/// </summary>
sealed record Password(byte[] Salt, int Rounds, byte[] Hash)
{
    public static Password Of(string text, PasswordCost cost)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return new Password(salt, cost.Rounds, Derive(text, salt, cost.Rounds));
    }

    public bool Fits(string text) => CryptographicOperations.FixedTimeEquals(Hash, Derive(text, Salt, Rounds));

    static byte[] Derive(string text, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(text, salt, rounds, HashAlgorithmName.SHA512, 32);
}

/// <summary>How much work a password is. Those that exist keep what they were made with.</summary>
public sealed record PasswordCost(int Rounds = 210_000)
{
    /// <summary>For how long a stranger's mistake holds up others like him.</summary>
    public TimeSpan OfMistake { get; init; } = TimeSpan.FromSeconds(0.5);
}
