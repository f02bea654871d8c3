namespace Kelvarn.Player;

using Quorvel.App;

/// <summary>The offers that the player has seen.</summary>
public sealed class PlayerPromoBanners
{
    long owner;

    /// <summary>When he last saw each, in milliseconds since 1970, also those that the service knows no more.</summary>
    public Dictionary<string, long> PromoBanners { get; set; } = [];

    public void UpdatePromoBanners()
    {
        if (owner != Manager.LocalPlayer?.Key)
            (owner, PromoBanners) = (Manager.LocalPlayer?.Key ?? 0, []);
        foreach (var (id, time) in Manager.LocalPlayer.Read<SeenPromoItems>().Times)
            PromoBanners[id] = time;
    }
}
