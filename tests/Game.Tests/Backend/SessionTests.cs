namespace Kelvarn.Tests;

using Kelvarn.Backend;
using Kelvarn.Engine;
using Kelvarn.Service.Accounts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;
using Quorvel.App;

public class SessionTests : ServedGame
{
    readonly List<string> heard = [];

    public SessionTests()
    {
        Game.Set(new SecureStorage(Folder));
        Game.Set(new Preferences(Path.Combine(Folder, "preferences.json")));
        Game.Set(new Quorvel.App.Assets(Folder));
        SetUp();
    }

    void Serve() => StartService(parts => parts.AddSingleton(new PasswordCost(1)));

    /// <summary>What the game tells every new session.</summary>
    static void SetUp() =>
        (Manager.ServerIP, Manager.GameID, Manager.StageID, Manager.AutoReconnect) = ("127.0.0.1", "Kelvarn", "live", false);

    Error Await(Action<ReqDel> ask)
    {
        List<Error> answers = [];
        ask(answers.Add);
        Until(() => answers.Count > 0);
        Frames(2);
        return Assert.Single(answers);
    }

    [Fact]
    public void A_new_player_gets_an_account_unasked_and_is_the_same_player_after_a_restart()
    {
        Serve();
        Assert.Equal(Error.ACCOUNT_EMPTY, Await(done => Manager.Start(false, done)));
        Assert.Equal(Error.NONE, Await(done => Manager.Start(done)));
        Assert.True(Manager.IsOnline);
        var player = Manager.LocalPlayer!;
        Assert.False(player.IsNameSet);
        Assert.Equal(player.Key, Manager.Instance.PKey);

        Assert.Equal(Error.NONE, Await(Manager.Stop));
        Assert.Null(Manager.LocalPlayer);
        Assert.Equal("", Manager.ServerIP);
        SetUp();
        Assert.Equal(Error.NONE, Await(done => Manager.Start(done)));
        Assert.Equal(player.Key, Manager.LocalPlayer!.Key);
        Assert.False(Game.Errands.AnyUnderway);
    }
}
