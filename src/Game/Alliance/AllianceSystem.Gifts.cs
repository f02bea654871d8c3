namespace Kelvarn;

using Kelvarn.Alliance;
using Kelvarn.Crates.Serialization;
using Kelvarn.Documents;
using Quorvel;
using Quorvel.App;

// The gifts of allies. Their scripts are commands like those to an alliance, but go to the player's own record.
public sealed partial class AllianceSystem
{
    /// <summary>Opens all gifts, whose rewards come as one crate.</summary>
    public void GetAllGuildGift(Action<CrateRewards> callback, Action<string>? errorCallback = null) =>
        Ask(new ClaimAllGifts(), crates => callback(CrateRewards.DecodeCrates(crates)), errorCallback);

    public void GetGuildGift(long giftKey, Action<CrateRewards> callback, Action<string>? errorCallback = null) =>
        Ask(new ClaimGift(giftKey), crate => callback(CrateRewards.Decode(crate)), errorCallback);

    /// <summary>Puts a gift away.</summary>
    public void RemoveGuildGift(long giftKey, Action? callback = null) => Ask(
        new RemoveGift(giftKey), _ => callback?.Invoke(), error => log.Error("Unable to remove gift: {0}", error));

    /// <summary>Puts away what was claimed or has expired. A gift that has just come stays.</summary>
    public void ClearAllGuildGifts(Action? callback = null) => Ask(
        new ClearGifts(), _ => callback?.Invoke(), error => log.Error("Unable to remove gifts: {0}", error));

    public void ClaimAndClearAllGuildGifts(Action<CrateRewards> callback, Action<string>? errorCallback = null) =>
        GetAllGuildGift(
            rewards =>
            {
                callback(rewards);
                ClearAllGuildGifts();
            },
            errorCallback);

    /// <param name="errorCallback">Gets the reason of a refusal, or the name of what went wrong.</param>
    static void Ask<T>(IScript<T> script, Action<T> callback, Action<string>? errorCallback)
    {
        if (Manager.LocalPlayer is not { } player)
        {
            errorCallback?.Invoke(Error.GAME_SERVER_UNAVAILABLE.Name());
            return;
        }
        player.ScriptRequest<MsgPackMap>(GuildScript.Name, new GuildScript(script), (_, reply, error) =>
        {
            if (error == Error.NONE && reply is not null && reply.GetSuccess())
                callback(script.ReadReply(new MsgPackValue(reply.GetData())));
            else
                errorCallback?.Invoke(error == Error.NONE ? reply?.GetString("r", null) ?? "" : error.Name());
        });
    }
}
