namespace Kelvarn.UI;

/// <summary>What the interface has to know of the game that it serves.</summary>
public interface IHost
{
    IEnumerable<string> BadWords { get; }

    float MusicVolume { get; }

    float EffectVolume { get; }

    /// <summary>Registers what is made in C#.</summary>
    void RegisterTemplates();

    /// <summary>Something lies over the game, where notices would be in the way; or no longer.</summary>
    void Cover(bool isCovered);
}
