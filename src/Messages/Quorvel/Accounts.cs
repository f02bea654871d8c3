namespace Quorvel;

using Kelvarn.Wire;

/// <summary>Who vouches for a player.</summary>
public enum AccountType
{
    QUORVEL = 0,
    GAME_CENTER = 1,
    GOOGLE = 2,
    FACEBOOK = 3,
    PORTAL = 4,
}

[Message]
public sealed partial record InfoQuorvelUser(
    [Field(1)] byte[] Auid,
    [Field(2)] string Name,
    [Field(3), Secret] string Salt,
    [Field(4), Secret] string Spass);

[Message]
public sealed partial record InfoFacebookUser(
    [Field(1)] byte[] Auid,
    [Field(2)] string Fbid,
    [Field(3)] string Name,
    [Field(4)] string Email,
    [Field(5)] string Nick);

[Message]
public sealed partial record InfoGameCenterUser(
    [Field(1)] byte[] Auid,
    [Field(2)] string Puid,
    [Field(3)] string Name,
    [Field(4)] string AltName);

[Message]
public sealed partial record InfoGoogleUser([Field(1)] byte[] Auid, [Field(2)] string Puid);
