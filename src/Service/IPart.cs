namespace Kelvarn.Service;

using Kelvarn.Service.Players;

/// <summary>
/// A part of the service. There is one of each, found by itself: whoever names its class in a constructor gets it, and whoever
/// asks for all parts of a kind gets it too, when it is of that kind.
/// </summary>
public interface IPart;

/// <summary>Keeps in memory what is also in the store.</summary>
public interface IKeeper : IPart
{
    /// <summary>The work at hand is done and about to be saved: those who follow what it changed are told.</summary>
    void TellNews();

    /// <summary>The work at hand was taken back, so the store alone knows how things are.</summary>
    void Forget();
}

/// <summary>Has to know when a player changes, whatever the reason, because something else shows him.</summary>
public interface IFollower : IPart
{
    /// <summary>It is called once at the end of the work that changed him, and changes no player itself.</summary>
    void Follow(Player player);
}

/// <summary>Keeps something of a player true to all that happens to him, such as what he is advised to do next.</summary>
public interface IConsequence : IPart
{
    /// <summary>It is called at the end of the work that changed him, before anybody is told.</summary>
    void Draw(Player player);
}

/// <summary>
/// Something that happens by itself when its time has come. As the moment is asked for anew each time, nothing needs to be set up
/// after a start, and what was due while no service ran happens then.
/// </summary>
public interface IHappening : IPart
{
    /// <summary>In milliseconds since 1970; <see cref="long.MaxValue"/> when nothing is to come.</summary>
    long Due { get; }

    /// <summary>It is a piece of work of its own, after which <see cref="Due"/> lies further on.</summary>
    void Happen(long now);
}

/// <summary>
/// One of many things of a kind that happen by themselves has failed. <see cref="IHappening.Due"/> leaves it out for a while, so the others
/// go on at once.
/// </summary>
public sealed class PutOffException(string what, Exception reason) : Exception($"{what} failed", reason);
