namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Engine;
using Kelvarn.UI;
using Quorvel;
using static Kelvarn.Alliance.GuildsFullscreenController;

/// <summary>A player looks for allies among the people of his service.</summary>
public sealed class GuildScreenTests : HomeGame
{
    readonly PopupSystem popups;

    public GuildScreenTests()
    {
        popups = Stage.Instantiate(() => new PopupSystem());
        Stage.Instantiate(() => new FullscreenSystem());
        Stage.Instantiate(() => new AllianceSystem());
        Assert.Equal(Error.NONE, Await<Error>(AllianceSystem.Instance.RegisterDelegates));
    }

    GuildData? Own => Player.PlayerAlliance.GetPlayerGuildData();

    [Fact]
    public void Whoever_joins_sees_his_new_alliance_and_whoever_leaves_it_looks_for_another()
    {
        var tigers = FindTigers();
        Open(new GuildFullscreenData());
        Assert.True(popups.IsShowingPopup(PopupType.Generic));
        Frames(20, 0.05);
        // It doesn't stand over what it leads to.
        Assert.False(Shows<SearchGuildController>());
        popups.DismissCurrentPopup(PopupType.Generic);
        Frames(20, 0.05);
        Until(() => Shows<SearchGuildController>());

        Find<GuildsFullscreenController>().LookUp(tigers);
        Until(() => Shows<GuildController>());
        Frames(5);
        Press("Join");
        Until(() => Own?.Id == tigers);
        Frames(2);
        Assert.True(Shows<GuildController>());

        // Nobody changes what he has no right to.
        Find<GuildsFullscreenController>().LoadGuildSettings();
        Player.OnGroupUpdated(tigers);
        Frames(2);
        Assert.True(Shows<GuildController>());

        Assert.True(Await<bool>(done => AllianceSystem.Instance.LeaveAlliance((left, _) => done(left))));
        Player.OnGroupUpdated(tigers);
        Until(() => Shows<SearchGuildController>());

        // What he misses without one he was told before.
        Open(new GuildFullscreenData());
        Assert.False(popups.IsShowingPopup(PopupType.Generic));
    }

    [Fact]
    public void Whoever_loses_his_alliance_is_led_out_of_its_pages_and_reads_why()
    {
        var tigers = FindTigers();
        Assert.True(Await<bool>(done => AllianceSystem.Instance.JoinAlliance(tigers, done)));
        Until(() => Own?.Id == tigers);
        Open(new GuildFullscreenData { View = GuildFullscreenData.GuildView.Resources });
        Until(() => Shows<GuildResourcesContentController>());

        // The message comes before the news about the player himself.
        Player.OnPlayerDispatch("guild_exit", null);
        Assert.True(Await<bool>(done => AllianceSystem.Instance.LeaveAlliance((left, _) => done(left))));
        Until(() => Shows<SearchGuildController>());
        Assert.True(popups.IsShowingPopup(PopupType.Generic));
    }

    [Fact]
    public void A_link_to_an_alliance_that_is_no_more_leads_to_the_search()
    {
        Open(new GuildFullscreenData(ShowGuildWarning: false) { GuildName = "a999" });
        Until(() => Shows<SearchGuildController>());
    }

    [Fact]
    public void An_alliance_is_founded_only_under_a_name_that_is_free()
    {
        FindTigers();
        Open(new GuildFullscreenData(ShowGuildWarning: false));
        Find<GuildsFullscreenController>().LoadCreate();
        Until(() => Shows<GuildCreateController>());
        var (name, tag, create) = (Field("GuildName"), Field("GuildTag"), Button("Create"));
        tag.Value = "TWO";
        Write("Paper Tigers");
        Until(() => Says("[GUILD_GUILD_NAME_ERROR_2]"));
        Assert.False(create.IsInteractable);

        // The answer about one name says nothing about the next.
        Write("Paper Lions");
        Write("Li");
        Frames(60, 0.05);
        Assert.False(create.IsInteractable);

        Write("Paper Lions");
        Until(() => create.IsInteractable);
        create.Click();
        Until(() => Own?.Name == "Paper Lions");
        Frames(2);
        Assert.True(Shows<GuildController>());

        // Whoever looks at other alliances comes back to those who want to join his.
        Find<GuildsFullscreenController>().LoadSearch();
        Until(() => Shows<SearchGuildController>());
        Frames(2);
        Press("Manage");
        Until(() => Shows<GuildApplicationsContentController>());

        // The field waits for the end of a word before it asks.
        void Write(string text)
        {
            name.Value = text;
            Frames(14, 0.05);
        }
    }

    [Theory]
    [InlineData(2, 5, 3, "GUILD_JOIN_COMMAND_CENTER_REQUIRED", 3)]
    [InlineData(2, 3, 5, "GUILD_CREATE_COMMAND_CENTER_REQUIRED", 3)]
    [InlineData(4, 5, 3, "GUILD_CREATE_COMMAND_CENTER_REQUIRED", 5)]
    [InlineData(4, 3, 5, "GUILD_JOIN_COMMAND_CENTER_REQUIRED", 5)]
    public void The_nearest_goal_is_told_to_whoever_has_to_build_first(int level, int toFound, int toJoin, string key, int goal)
    {
        var need = JoinGuildController.FindRequirement(level, toFound, toJoin);
        Assert.Equal((key, goal), (need.Text, need.Values![0]));
        Assert.True(JoinGuildController.FindRequirement(5, toFound, toJoin).IsEmpty);
    }

    static void Open(GuildFullscreenData data) => GuildsFullscreenController.Open(data);

    string FindTigers()
    {
        IReadOnlyList<LeaderboardEntry>? found = null;
        Until(() =>
        {
            found = Await<IReadOnlyList<LeaderboardEntry>?>(done => AllianceSystem.Instance.SearchAllianceByName("PTG", done));
            return found is { Count: > 0 };
        });
        return found![0].Key;
    }

    bool Shows<T>() where T : Content => All<T>().Any(page => page.Canvas.Enabled);

    bool Says(string text) => All<Text>().Any(label => label.Value == text);

    T Find<T>() where T : class => All<T>().Single();

    InputField Field(string name) => All<InputField>().Single(field => field.Name == name);

    Button Button(string name) => All<Button>().Single(button => button.Name == name);

    void Press(string name) => Button(name).Click();

    IEnumerable<T> All<T>() where T : class => Stage.Roots.SelectMany(root => root.FindAll<T>());
}
