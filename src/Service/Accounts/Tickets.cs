namespace Kelvarn.Service.Accounts;

using System.Security.Cryptography;
using System.Text;
using Kelvarn.Service.Storage;

/// <summary>
/// Secrets that let whoever has one act for a player, once and for a short time.
/// The store keeps only what is needed to know them again.
/// </summary>
sealed class Tickets(Store store, TimeProvider time) : IPart
{
    public void Add(string secret, long player, TimeSpan life)
    {
        store.Run($"DELETE FROM tickets WHERE expires <= {time.Now}");
        var expires = time.Now + (long)life.TotalMilliseconds;
        store.Run($"INSERT OR REPLACE INTO tickets (hash, player, expires) VALUES ({Hash(secret)}, {player}, {expires})");
    }

    /// <summary>Whether it still stands for somebody.</summary>
    public bool Has(string secret) => store.Count($"SELECT count(*) FROM tickets WHERE hash = {Hash(secret)} AND expires > {time.Now}") > 0;

    /// <summary>Whom the secret stands for, and never again; none when it is wrong or too old.</summary>
    public long? Take(string secret)
    {
        var hash = Hash(secret);
        var player = store
            .Read($"SELECT player FROM tickets WHERE hash = {hash} AND expires > {time.Now}", row => (long?)row.GetInt64(0))
            .FirstOrDefault();
        store.Run($"DELETE FROM tickets WHERE hash = {hash}");
        return player;
    }

    static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));
}
