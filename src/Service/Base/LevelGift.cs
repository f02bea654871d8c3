namespace Kelvarn.Service.Base;

using Kelvarn.Base;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>Raises a building by so many levels at once.</summary>
sealed class LevelGift : IGift
{
    public string Type => "level";

    public void Give(Turn turn, Reward reward)
    {
        var building = turn.Player.Get<HomeBase>().Buildings.Values.FirstOrDefault(building => building.Type == reward.Id)
            ?? throw new ArgumentException($"The player has no {reward.Id}.");
        if (turn.Tables.Lod1.GetTuningBuildingLevel(building.Type, (int)(building.Level + reward.Count)) is null)
            throw new ArgumentException($"Nobody's {reward.Id} is so high.");
        for (var i = 0; i < reward.Count; i++)
            turn.Raise(building.InstanceId);
    }
}
