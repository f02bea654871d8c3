namespace Kelvarn.AI.Buildings;

using Kelvarn.AI.Events;

/// <summary>The buildings on the field, in the order they were placed.</summary>
public sealed class BuildingCollection(Battlefield battlefield)
{
    readonly List<Building> buildings = [];
    readonly List<Building> destroyed = [];

    public void Add(Building building) => buildings.Add(building);

    public void FlattenTargets(List<ITarget> targets)
    {
        foreach (var building in buildings)
            targets.Add(building);
    }

    /// <summary>Steps the standing and clears away those that fell since the last step.</summary>
    public void Update(float dt)
    {
        foreach (var building in buildings)
        {
            if (!building.IsDead)
            {
                building.Update(dt);
                continue;
            }
            battlefield.Events.Enqueue(new BuildingDestroyed(building.Id));
            destroyed.Add(building);
        }
        foreach (var building in destroyed)
            buildings.Remove(building);
        destroyed.Clear();
    }
}
