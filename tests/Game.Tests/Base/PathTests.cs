namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Base;

/// <summary>Where people go in a base.</summary>
public sealed class PathTests
{
    [Fact]
    public void Who_walks_about_turns_back_only_where_his_way_ends()
    {
        Vector3 door = new(0, 0, 0), corner = new(10, 0, 0), gate = new(20, 0, 0), yard = new(10, 0, 10), tower = new(90, 0, 0);
        var places = LOD1ConnectedWaypoint.Connect([[door, corner, gate], [yard, corner], [tower]]);
        Assert.Equal(5, places.Count);

        var seen = Enumerable.Range(0, 100).Select(_ => At(corner).NextWaypoint(At(door))!.Position).ToHashSet();
        Assert.Equal([gate, yard], seen.OrderByDescending(place => place.X));
        Assert.Same(At(corner), At(door).NextWaypoint(At(corner)));
        Assert.Null(At(tower).NextWaypoint(null));

        LOD1ConnectedWaypoint At(Vector3 place) => places.Single(each => each.Position == place);
    }
}
