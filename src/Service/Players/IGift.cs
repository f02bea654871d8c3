namespace Kelvarn.Service.Players;

using Kelvarn.Player;
using Kelvarn.Service.Scripts;

/// <summary>Gives players one kind of what crates hold. Each one is found by itself.</summary>
public interface IGift : IPart
{
    /// <summary>The kind, such as "item" or "hero".</summary>
    string Type { get; }

    void Give(Turn turn, Reward reward);
}

sealed class ItemGift : IGift
{
    public string Type => "item";

    public void Give(Turn turn, Reward reward) => turn.Player.Inventory.Add(reward.Id, reward.Count);
}

/// <summary>Counts as done what the player hasn't done himself, such as a mission that is won.</summary>
sealed class DeedGift : IGift
{
    public string Type => "deed";

    public void Give(Turn turn, Reward reward) => turn.Player.Count(reward.Id, (int)reward.Count);
}
