namespace Kelvarn.Shell;

/// <summary>Something in a scene that has to load before the player may see it.</summary>
public interface ISceneItem
{
    bool HasPreload { get; }

    void StartPreload(Action completed);
}
