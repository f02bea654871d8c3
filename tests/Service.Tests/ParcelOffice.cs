/*
 * Lets a test hand a player any item: running pack_parcel mails a crate with one reward to the
 * player who runs it, and he has to open that mail himself.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Scripts;

[Script("pack_parcel")]
public sealed partial record PackParcel([Key("item")] string Item, [Key("count")] long Count) : IScript<string>;

/// <summary>Sends players whatever they ask for.</summary>
sealed class ParcelOffice(Post post) : IScripts
{
    public Answer<string> Pack(Turn turn, PackParcel order)
    {
        var crate = new Crate("parcel", [new Reward(order.Item, order.Count, "item")]);
        post.Tell(turn.Player.Key, "parcel", null, "system_reward", crate);
        return "ok";
    }
}
