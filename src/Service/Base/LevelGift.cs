/*
 * Gives levels as a reward by calling Raise once for each, so that every level brings its own
 * power, points and storage room without cost or waiting.
 */
namespace Kelvarn.Service.Base;

using Kelvarn.Base;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Raises a building by so many levels at once, and builds it where the player has none.</summary>
sealed class LevelGift : IGift
{
    public string Type => "level";

    public void Give(Turn turn, Reward reward)
    {
        var (home, rules) = (turn.Player.Get<HomeBase>(), turn.Tables.Lod1);
        var building = home.Buildings.Values.FirstOrDefault(building => building.Type == reward.Id)
            ?? new Building(
                home.NewId(),
                reward.Id,
                0,
                rules.TuningBaseProgression.Values.FirstOrDefault(plot => plot.BuildingType == reward.Id)?.PlotInstanceId
                    ?? throw new ArgumentException($"There is no place for a {reward.Id}."));
        // The highest level is checked before anything is stored, so a gift that goes too far
        // changes nothing.
        if (rules.GetTuningBuildingLevel(building.Type, (int)(building.Level + reward.Count)) is null)
            throw new ArgumentException($"Nobody's {reward.Id} is so high.");
        // Raise looks the building up in the stored home, so a new one must be there first, at
        // level 0.
        turn.Player.Set(home with { Buildings = home.Buildings.With(building.InstanceId, building) });
        for (var i = 0; i < reward.Count; i++)
            turn.Raise(building.InstanceId);
    }
}
