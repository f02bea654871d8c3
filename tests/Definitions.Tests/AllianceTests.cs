/*
 * Loads one guild table and checks that its roles keep their order and rank, and that a role's
 * permissions are the known flags set to true.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public class AllianceTests
{
    [Fact]
    public void A_role_may_do_what_is_marked_for_it_and_known()
    {
        var guild = new GuildDefinitions();
        guild.Load(Package(("guild", Map(
            ("maxSize", 30),
            ("ownerRole", "chief"),
            ("roles", new object[]
            {
                Map(("id", "chief"), ("meta", Map(("rank_order", 0))), ("kick", true), ("disband", true), ("fly", true)),
                Map(("id", "guard"), ("meta", Map(("rank_order", 3))), ("kick", false), ("invite", true)),
            })))));
        Assert.Equal((30, "chief"), (guild.TuningGuild.MaxSize, guild.TuningGuild.LeaderRole));
        Assert.Equal(["chief", "guard"], guild.Roles.Keys);
        // "fly" is marked true but is not a known permission, so it is left out.
        Assert.Equal(["kick", "disband"], guild.Roles["chief"].Permissions);
        Assert.Equal(3, guild.Roles["guard"].RankOrder);
        Assert.True(guild.Roles["guard"].CheckPermission("invite"));
        Assert.False(guild.Roles["guard"].CheckPermission("kick"));
        // The package holds only the guild table, so the help stays null.
        Assert.Null(guild.TuningGuildHelp);
    }
}
