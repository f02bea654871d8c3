/*
 * Builds an alliance of four members from JSON and checks rank, name and role, then who may raise,
 * lower, replace or send away whom. The roles come from tuning that is set for the Guild type as a
 * whole, the members from the properties of the group.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;
using MessagePack;
using Quorvel;
using Quorvel.App;
using Quorvel.Extension;

public class GuildMemberTests : GameFixture
{
    const long Owner = 1, First = 2, Second = 3, Last = 4, Unknown = 5;

    static byte[] Json(string text) => MessagePackSerializer.ConvertFromJson(text);

    [Fact]
    public void Whoever_stands_higher_and_has_the_right_may_raise_and_lower_others()
    {
        // A role's place in the list is its rank, so leader is 0 and c is 3. The leader's entry
        // grants nothing, so what the owner may do doesn't come from these flags.
        Guild.UpdateTuning((MsgPackMap)Document.ReadValue(Json("""
            {
                "ownerRole": "leader",
                "roles": [
                    { "id": "leader" },
                    { "id": "a", "promote": true, "demote": true, "kick": true },
                    { "id": "b", "kick": true },
                    { "id": "c" }
                ]
            }
            """))!);
        var guild = new Guild(new Group(new PayloadGroup(Props: Json("""
            { "own": 1, "r_own": "leader", "2": { "n": "Zoë", "r": "a" }, "3": { "r": "b" }, "4": { "r": "c" } }
            """))));
        // A key that isn't in the alliance gets the lowest rank, 3, rather than an error.
        Assert.Equal(
            [0, 1, 2, 3, 3],
            new[] { Owner, First, Second, Last, Unknown }.Select(key => guild.GetGuildMember(key).rank));
        Assert.Equal(
            ("Zoë", "Unknown", "Unknown"),
            (guild.GetGuildMember(First).name, guild.GetGuildMember(Second).name, guild.GetGuildMember(Unknown).role));

        // First can't be raised by the owner, as the next place up is the owner's own, but he can
        // be given the ownership. Last can't be lowered any further. First has no power to raise
        // or lower himself, though CanKick says yes.
        foreach (var (member, target, canPromote, canDemote, canTransfer, canKick) in new[]
        {
            (Owner, First, false, true, true, true),
            (Owner, Second, true, true, false, true),
            (Owner, Last, true, false, false, true),
            (First, Second, true, true, false, true),
            (First, First, false, false, false, true),
            (Second, Last, false, false, false, true),
            (Last, Second, false, false, false, false),
        })
        {
            var actor = guild.GetGuildMember(member);
            // Member and target are part of the comparison so that a failure names its row.
            Assert.Equal(
                (member, target, canPromote, canDemote, canTransfer, canKick),
                (
                    member,
                    target,
                    actor.CanPromote(target),
                    actor.CanDemote(target),
                    actor.CanTransferOwnership(target),
                    actor.CanKick(target)));
        }
    }
}
