namespace Kelvarn.Service.Scripts;

/// <summary>
/// Gives players what a subject needs them to have. It is asked at every log-in, so that those of an older version catch up, and
/// leaves alone what a player has.
/// </summary>
public interface IBeginning : IPart
{
    void Begin(Turn turn);
}
