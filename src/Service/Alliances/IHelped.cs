namespace Kelvarn.Service.Alliances;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;

/// <summary>Something that takes time and that allies can make faster. Each kind is found by itself.</summary>
public interface IHelped : IPart
{
    /// <summary>What requests for it are called, such as "construction".</summary>
    string Type { get; }

    /// <summary>
    /// How far it is, and the key by which the player's client knows it; none when nothing of that kind is under way.
    /// </summary>
    (TimedState State, string ActionKey)? Find(Player player, long actionId);

    void Set(Player player, long actionId, TimedState state);
}

sealed class HelpedConstruction : IHelped
{
    public string Type => "construction";

    public (TimedState, string)? Find(Player player, long actionId)
    {
        var home = player.Get<HomeBase>();
        var id = $"{actionId}";
        return home.Upgrades.TryGetValue(id, out var upgrade) && home.Buildings.TryGetValue(id, out var building)
            ? (upgrade.State, TuningBuildingLevel.GetKey(building.Type, building.Level))
            : null;
    }

    public void Set(Player player, long actionId, TimedState state)
    {
        var home = player.Get<HomeBase>();
        player.Set(home with { Upgrades = home.Upgrades.With($"{actionId}", new BuildingUpgrade(state)) });
    }
}
