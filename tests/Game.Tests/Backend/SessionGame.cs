namespace Kelvarn.Tests;

using Kelvarn.Backend;
using Kelvarn.Engine;
using Kelvarn.Service;
using Kelvarn.Service.Accounts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;
using Quorvel.App;

/// <summary>A game whose player can log in to a service of its own.</summary>
public class SessionGame : ServedGame
{
    public SessionGame() => Furnish(Game, Folder);

    /// <summary>Starts the service, with passwords that cost no time.</summary>
    protected ServiceHost Serve(Action<IServiceCollection>? addParts = null) => StartService(parts =>
    {
        parts.AddSingleton(new PasswordCost(1));
        addParts?.Invoke(parts);
    });

    /// <summary>Gives a game, which must be the current one, what it finds on this machine.</summary>
    /// <param name="home">Where its player's account and content lie.</param>
    public void Furnish(Kelvarn.Game game, string home)
    {
        game.Set(new SecureStorage(home));
        game.Set(new Preferences(Path.Combine(home, "preferences.json")));
        game.Set(new Quorvel.App.Assets(home));
        game.Set(new ServiceLocation(Folder));
        SetUp();
    }

    /// <summary>What the game tells every new session.</summary>
    protected static void SetUp() =>
        (Manager.ServerIP, Manager.GameID, Manager.StageID, Manager.AutoReconnect) = ("127.0.0.1", "Kelvarn", "live", false);

    /// <summary>Runs the game until a request has ended, which it must do once.</summary>
    protected Error Await(Action<ReqDel> ask)
    {
        List<Error> answers = [];
        ask(answers.Add);
        Until(() => answers.Count > 0);
        Frames(2, 0);
        return Assert.Single(answers);
    }

    protected LocalPlayer LogIn()
    {
        Assert.Equal(Error.NONE, Await(Manager.Start));
        return Manager.LocalPlayer!;
    }
}
