namespace Kelvarn.Service.Base;

using Kelvarn.Base;
using Kelvarn.Service.Scripts;

/// <summary>Gives every plot of a base its building, also those that a new version of the game brings.</summary>
sealed class StartingBase : IBeginning
{
    public void Begin(Turn turn)
    {
        var home = turn.Player.Get<HomeBase>();
        var taken = home.Buildings.Values.Select(building => building.PlotId).ToHashSet();
        var buildings = new Dictionary<string, Building>(home.Buildings);
        var generators = new Dictionary<string, Generator>(home.Generators);
        foreach (var plot in turn.Tables.Lod1.TuningBaseProgression.Values.Where(plot => !taken.Contains(plot.PlotInstanceId)))
        {
            var level = plot.IsStarterBuilding ? plot.BuildingLevel : 0;
            var id = plot.PlotInstanceId;
            buildings.Add(id, new Building(id, plot.BuildingType, level, id));
            if (turn.Tables.Lod1.GetTuningBuildingLevel($"{plot.BuildingType}_{Math.Max(level, 1)}")?.IsResourceGenerator == true)
                generators.Add(id, new Generator((int)plot.StartingResources, turn.Now));
        }
        turn.Player.Set(home with { Buildings = buildings, Generators = generators });
    }
}
