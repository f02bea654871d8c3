namespace Kelvarn.Service.Accounts;

using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;

/// <summary>
/// Which name and password belong to which player. A player may have several accounts, one for each of his devices.
/// </summary>
sealed class AccountBook(World world, Store store, Roster players, Examiner examiner) : IPart
{
    /// <summary>
    /// Checks a name and its password. A name that nobody has is free for the taking; only for who may take it the password is
    /// made, as that is work.
    /// </summary>
    /// <param name="isKnown">Whoever asks has proven that he belongs here.</param>
    /// <param name="gone">He doesn't wait for it any more.</param>
    public async Task<Claim> Check(string name, string password, bool isKnown, bool mayTake, CancellationToken gone)
    {
        var known = await world.Do(() => store.Read(
            $"SELECT player, salt, rounds, hash FROM accounts WHERE name = {name}",
            row => (Player: row.GetInt64(0), Password: new Password(
                row.GetFieldValue<byte[]>(1), row.GetInt32(2), row.GetFieldValue<byte[]>(3)))));
        return known is [var account]
            ? new Claim(name, account.Player, await examiner.Fits(account.Password, password, isKnown, gone) ? account.Password : null)
            : new Claim(name, null, mayTake ? await examiner.Make(password, gone) : null);
    }

    /// <summary>On the world's thread: makes a new player who has this account.</summary>
    /// <returns>None when somebody else took the name meanwhile.</returns>
    public long? Found(Claim claim)
    {
        if (OwnerOf(claim.Name) is not null)
            return null;
        var player = players.Add().Key;
        TryAssign(claim, player);
        return player;
    }

    /// <summary>On the world's thread: from now on the account is this player's.</summary>
    /// <returns>False when it got another owner since the claim was checked.</returns>
    public bool TryAssign(Claim claim, long player)
    {
        if (OwnerOf(claim.Name) != claim.Player)
            return false;
        var password = claim.Password ?? throw new InvalidOperationException("The account was not proven.");
        store.Run($"""
            INSERT OR REPLACE INTO accounts (name, player, salt, rounds, hash)
            VALUES ({claim.Name}, {player}, {password.Salt}, {password.Rounds}, {password.Hash})
            """);
        return true;
    }

    long? OwnerOf(string name) =>
        store.Read($"SELECT player FROM accounts WHERE name = {name}", row => (long?)row.GetInt64(0)).FirstOrDefault();
}

/// <summary>Somebody who says that an account is his.</summary>
/// <param name="Player">Whose it is; none when it is nobody's yet.</param>
/// <param name="Password">None when he got it wrong, or may not take the name.</param>
sealed record Claim(string Name, long? Player, Password? Password)
{
    public bool IsFree => Player is null;

    public bool IsProven => Player is not null && Password is not null;
}
