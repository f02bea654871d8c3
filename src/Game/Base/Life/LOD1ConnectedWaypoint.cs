namespace Kelvarn.Base;

using System.Numerics;

/// <summary>A place of the base to which people walk, most often the door of a building.</summary>
public sealed class LOD1ConnectedWaypoint(Vector3 position) : LOD1Waypoint(position)
{
    /// <summary>What is nearer than that is the same place.</summary>
    const float Same = 0.1f;

    readonly List<LOD1ConnectedWaypoint> connections = [];

    /// <summary>Joins ways where they have places in common.</summary>
    /// <param name="ways">Each with its places from end to end.</param>
    public static List<LOD1ConnectedWaypoint> Connect(IEnumerable<IReadOnlyList<Vector3>> ways)
    {
        List<LOD1ConnectedWaypoint> all = [];
        foreach (var way in ways)
        {
            LOD1ConnectedWaypoint? last = null;
            foreach (var place in way)
            {
                var waypoint = all.Find(each => Vector3.Distance(each.Position, place) < Same);
                if (waypoint is null)
                    all.Add(waypoint = new(place));
                last?.connections.Add(waypoint);
                if (last is not null)
                    waypoint.connections.Add(last);
                last = waypoint;
            }
        }
        return all;
    }

    /// <summary>Where somebody goes from here. He turns back only where the way ends.</summary>
    /// <returns>Nothing where no way leads on.</returns>
    public LOD1ConnectedWaypoint? NextWaypoint(LOD1ConnectedWaypoint? previous)
    {
        var others = connections.Count(each => each != previous);
        return others == 0
            ? connections.FirstOrDefault()
            : connections.Where(each => each != previous).ElementAt(Random.Shared.Next(others));
    }
}
