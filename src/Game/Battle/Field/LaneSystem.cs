namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;
using Miravoll.Utility.Gamehost;

/// <summary>Knows where armies can go: along the lanes of a field, around its obstacles. Points are x and z of the world.</summary>
public sealed class LaneSystem : SystemComponent<LaneSystem>
{
    public int LaneWidth { get; init; } = 15;

    public IReadOnlyList<Lane> Lanes { get; init; } = [];

    public IReadOnlyList<PolygonalObstacle> Obstacles { get; init; } = [];

    // In whole metres: 7 to each side of a lane that is 15 wide.
    float Half => LaneWidth / 2;

    /// <summary>Reads the lanes and obstacles that a land marks by groups named "lane_0_2" and "obstacle_3_1".</summary>
    public static LaneSystem Of(ModelView land)
    {
        Lane[] lanes = [.. Marks("lane").Select((points, place) => new Lane { Layer = place + 1, Waypoints = points })];
        PolygonalObstacle[] obstacles = [.. Marks("obstacle").Select(corners => new PolygonalObstacle(corners))];
        // So wide that one can change from lane to lane.
        return new LaneSystem { LaneWidth = 20, Lanes = lanes, Obstacles = obstacles, Children = [.. lanes, .. obstacles] };

        IEnumerable<IReadOnlyList<Waypoint>> Marks(string kind)
        {
            for (var i = 0; land.Group($"{kind}_{i}_0") is not null; i++)
            {
                List<Waypoint> points = [];
                while (land.Group($"{kind}_{i}_{points.Count}") is { } mark)
                    points.Add(mark.Add(new Waypoint()));
                yield return points;
            }
        }
    }

    public bool IsTileInsideLanes(Vector2 point) => GetLaneByTile(point) is not null;

    public bool IsTileInsideObstacles(Vector2 point) => Obstacles.Any(obstacle => obstacle.Contains2DPoint(point));

    public bool IsTileInsideDropZone(Vector2 point) => Lanes.Any(lane => IsTileInsideLane(point, lane, insideDropzone: true));

    public Lane? GetLaneByTile(Vector2 point) => Lanes.FirstOrDefault(lane => IsTileInsideLane(point, lane, insideDropzone: false));

    public Lane? GetLaneByLayer(int layer) => Lanes.FirstOrDefault(lane => lane.Layer == layer);

    /// <param name="insideDropzone">Only the part before its first locked waypoint counts.</param>
    public bool IsTileInsideLane(Vector2 point, Lane lane, bool insideDropzone)
    {
        for (var i = 0; i < lane.Waypoints.Count - 1; i++)
        {
            if (insideDropzone && !lane.Waypoints[i].Unlocked)
                return false;
            if (IsTileInsidePortionLane(point, lane.Waypoints[i], lane.Waypoints[i + 1]))
                return true;
        }
        return false;
    }

    public bool IsTileInsidePortionLane(Vector2 point, Waypoint bottomWaypoint, Waypoint topWaypoint)
    {
        var corners = GetLaneRectanglePoints(bottomWaypoint, topWaypoint);
        // Points on the diagonal are in neither of the two halves, only in the second one seen from its other side.
        return PointInTriangle(point, corners[0], corners[1], corners[2])
            || PointInTriangle(point, corners[2], corners[3], corners[0])
            || PointInTriangle(point, corners[1], corners[2], corners[0]);
    }

    /// <summary>Top left, top right, bottom right, bottom left. It reaches as far beyond both ends as to the sides.</summary>
    public IReadOnlyList<Vector2> GetLaneRectanglePoints(Waypoint bottomWaypoint, Waypoint topWaypoint)
    {
        var (bottom, top) = (bottomWaypoint.Point, topWaypoint.Point);
        var ahead = Vector2.Normalize(top - bottom) * Half;
        var left = new Vector2(-ahead.Y, ahead.X);
        return [top + ahead + left, top + ahead - left, bottom - ahead - left, bottom - ahead + left];
    }

    /// <summary>The side opposite the first corner belongs to it, the other two don't.</summary>
    public static bool PointInTriangle(Vector2 p, Vector2 p0, Vector2 p1, Vector2 p2)
    {
        var s = p0.Y * p2.X - p0.X * p2.Y + (p2.Y - p0.Y) * p.X + (p0.X - p2.X) * p.Y;
        var t = p0.X * p1.Y - p0.Y * p1.X + (p0.Y - p1.Y) * p.X + (p1.X - p0.X) * p.Y;
        if (s < 0 != t < 0)
            return false;
        var area = -p1.Y * p2.X + p0.Y * (p2.X - p1.X) + p0.X * (p1.Y - p2.Y) + p1.X * p2.Y;
        if (area < 0)
            (s, t, area) = (-s, -t, -area);
        return s > 0 && t > 0 && s + t <= area;
    }

    /// <summary>The outline of a chain of portions, once around. It narrows where the lane bends.</summary>
    public IReadOnlyList<Vector2> GetLaneDropZonePoints(IReadOnlyList<Waypoint> waypoints)
    {
        List<Vector2> left = [], right = [];
        for (var i = 0; i < waypoints.Count - 1; i++)
        {
            var (here, next) = (waypoints[i].Point, waypoints[i + 1].Point);
            var ahead = Vector2.Normalize(next - here) * Half;
            var aside = new Vector2(-ahead.Y, ahead.X);
            if (i == 0)
                Add(here - ahead, aside);
            else
                Add(here, Bisector(waypoints[i - 1], waypoints[i], waypoints[i + 1]) * Half);
            if (i == waypoints.Count - 2)
                Add(next + ahead, aside);
        }
        right.Reverse();
        return [.. left, .. right];

        void Add(Vector2 middle, Vector2 aside)
        {
            left.Add(middle + aside);
            right.Add(middle - aside);
        }
    }

    /// <summary>Shows the drop zone of each lane. Its last portion never belongs to it.</summary>
    public void DrawDropZone(Material? material)
    {
        foreach (var lane in Lanes)
        {
            List<Waypoint> open = [];
            for (var i = 0; i < lane.Waypoints.Count - 1 && (i == 0 || lane.Waypoints[i - 1].Unlocked); i++)
                open.Add(lane.Waypoints[i]);
            var outline = GetLaneDropZonePoints(open);
            var mesh = new Mesh();
            mesh.Set(
                [.. outline.Select(point => new Vector3(point.X, 0, point.Y))],
                [.. outline.Select(_ => Vector3.UnitY)],
                [.. outline.Select(_ => Colour.White)],
                new Triangulator(outline).Triangulate());
            var view = lane.Object.Find<MeshView>() ?? lane.Object.Add(new MeshView());
            view.Mesh = mesh;
            if (material is not null)
                view.Material = material;
        }
    }

    public void HandleDropZoneVisibility(bool visible)
    {
        foreach (var lane in Lanes)
            lane.Object.Find<MeshView>()?.Enabled = visible;
    }

    protected override void Started()
    {
        foreach (var lane in Lanes)
            lane.Waypoints[0].Unlocked = true;
    }

    /// <summary>Half-way between where one comes from and where one goes to, always to the left.</summary>
    static Vector2 Bisector(Waypoint before, Waypoint here, Waypoint after)
    {
        var (back, on) = (Vector2.Normalize(before.Point - here.Point), Vector2.Normalize(after.Point - here.Point));
        var left = new Vector2(-on.Y, on.X);
        var between = back + on;
        if (between.LengthSquared() < 1e-6f)
            return left;
        between = Vector2.Normalize(between);
        return Vector2.Dot(between, left) >= 0 ? between : -between;
    }
}
