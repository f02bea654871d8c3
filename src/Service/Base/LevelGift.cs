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
        var building = turn.Player.Get<HomeBase>().Buildings.Values.First(building => building.Type == reward.Id);
        for (var i = 0; i < reward.Count; i++)
            turn.Raise(building.InstanceId);
    }
}
