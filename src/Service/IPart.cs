namespace Kelvarn.Service;

/// <summary>
/// A part of the world that others need. There is one of each; whoever names it in a constructor gets it, and nothing else needs to
/// know it.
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
