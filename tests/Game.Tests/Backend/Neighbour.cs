namespace Kelvarn.Tests;

using Quorvel;
using Quorvel.App;

/// <summary>Another player of the same service, whose game runs when the test asks it to.</summary>
public sealed class Neighbour : GameFixture
{
    readonly SessionGame host;
    readonly Kelvarn.Game.Entered home;

    public Neighbour(SessionGame host)
    {
        this.host = host;
        host.Furnish(Game, Path.Combine(host.Folder, Guid.NewGuid().ToString()));
        home = host.Game.Enter();
        Assert.Equal(Error.NONE, Await(Manager.Start));
    }

    /// <summary>Does something as this player.</summary>
    public T Do<T>(Func<T> action)
    {
        using var entered = Game.Enter();
        return action();
    }

    /// <summary>Runs both games until something is true for this player.</summary>
    public new void Until(Func<bool> holds) => host.Until(() => Do(() =>
    {
        Frames(1, 0);
        return holds();
    }));

    public Error Await(Action<ReqDel> ask)
    {
        List<Error> answers = [];
        Do(() =>
        {
            ask(answers.Add);
            return true;
        });
        Until(() => answers.Count > 0);
        return Assert.Single(answers);
    }

    public override void Dispose()
    {
        home.Dispose();
        base.Dispose();
    }
}
