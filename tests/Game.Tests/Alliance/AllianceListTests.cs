namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Definitions;

/// <summary>In which order an alliance's lists stand, and what their numbers say.</summary>
public sealed class AllianceListTests
{
    const long Helper = 7;

    [Fact]
    public void Those_come_first_whom_the_player_can_help_and_who_have_the_least_help()
    {
        GuildHelpRequest[] requests =
        [
            Request(1, time: 1, 2, 3, 4, 5, 6),
            Request(2, time: 2, Helper),
            Request(3, time: 3, 2, 3),
            Request(4, time: 5, 2),
            Request(5, time: 4, 2),
        ];
        Assert.Equal([5, 4, 3, 2, 1], GuildHelpRequestListHandlerController.Sort(requests, Helper).Select(request => request.RequestId));

        static GuildHelpRequest Request(long id, long time, params long[] backers) =>
            new(id, 100 + id, GuildHelpRequest.ConstructionRequestType, "", time, 1000, 5, backers);
    }

    [Fact]
    public void Each_rank_stands_once_above_those_who_have_it()
    {
        var lines = MemberListController.Arrange([Member(1, "leader"), Member(2, "officer"), Member(3, "officer"), Member(4, "recruit")]);
        Assert.Equal(
            [("leader", 0), ("leader", 1), ("officer", 0), ("officer", 2), ("officer", 3), ("recruit", 0), ("recruit", 4L)],
            lines.Select(line => (line.Role, line.Member?.PlayerKey ?? 0)));

        static GuildMemberData Member(long key, string role) => new(key, "", role, 0, 0, 1, default, "");
    }

    [Theory]
    [InlineData(null, 0.256f, "25%")]
    [InlineData("percent_multiplier", 0.29f, "29%")]
    [InlineData("reduction", 0.1f, "-10%")]
    [InlineData("reduction", 0.005f, "-0.5%")]
    [InlineData("additive", 12f, "+12")]
    public void A_bonus_is_written_as_it_counts(string? formula, float total, string text)
    {
        var bonuses = Tuning.Load(new Tables().ResearchBonuses, "research_bonus", Tuning.Map(("bonus", Tuning.Map(("Formula_Type", formula ?? "")))));
        Assert.Equal(text, BonusStatController.Write(total, formula is null ? null : bonuses.Find("bonus")));
    }
}
