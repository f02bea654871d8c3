namespace Quorvel.App.Account;

using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;

/// <summary>
/// What the account service answers: fields with commas between them, of which the first tells whether it went well.
/// </summary>
public sealed class AccountReply(string text)
{
    const int LogInFields = 7;

    static readonly Dictionary<string, Error> failures = new()
    {
        ["account_already_assigned"] = Error.ACCOUNT_ALREADY_ASSIGNED,
        ["empty"] = Error.ACCOUNT_EMPTY,
        ["account_empty"] = Error.ACCOUNT_EMPTY,
        ["exception"] = Error.EXCEPTION,
        ["invalid_auth_format"] = Error.INVALID_AUTH_FORMAT,
        ["bad_json"] = Error.INVALID_JSON,
        ["storage_failure"] = Error.STORAGE_FAILURE,
        ["player_login_exception"] = Error.PLAYER_LOGIN_EXCEPTION,
        ["player_create_exception"] = Error.PLAYER_CREATE_EXCEPTION,
        ["invalid_data"] = Error.INVALID_DATA,
        ["invalid_user"] = Error.INVALID_KEY,
        ["client_out_of_date"] = Error.CLIENT_OUT_OF_DATE,
        ["invalid_auth_type"] = Error.INVALID_AUTH_TYPE,
        ["provider_mismatch"] = Error.PROVIDER_MISMATCH,
        ["invalid_auth_data"] = Error.INVALID_AUTH_DATA,
        ["invalid_auth_inuse"] = Error.ACCOUNT_USERNAME_TAKEN,
        ["invalid_token"] = Error.INVALID_TOKEN,
    };

    readonly string[] fields = text.Split(',');

    /// <summary>Whether it holds what a session needs, in versions that are spoken here.</summary>
    public bool IsLogIn =>
        fields.Length >= LogInFields && TryGet<long>(2, out _) && TryGet<long>(3, out _)
        && TryGet<sbyte>(4, out var frames) && Transport.Manager.ValidProtocol(frames)
        && TryGet<sbyte>(5, out var messages) && Manager.ValidProtocol(messages);

    public bool IsRefusal => fields[0] == "failed";

    public string this[int field] => field < fields.Length ? fields[field] : "";

    public bool TryGet<T>(int field, [MaybeNullWhen(false)] out T number) where T : INumber<T> =>
        T.TryParse(this[field], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);

    public Error GetResult()
    {
        switch (fields[0])
        {
            case "failed":
                return failures.GetValueOrDefault(this[1], Error.GENERIC);
            case "down":
                Manager.OfflineMessage = this[1];
                return Error.GAME_SERVER_UNAVAILABLE;
            default:
                return Error.NONE;
        }
    }
}
