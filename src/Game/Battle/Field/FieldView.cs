namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;

/// <summary>Keeps all who fight in sight, as large as they can be seen together. The camera hangs in it.</summary>
public sealed class FieldView : Component, ILateUpdated
{
    const float Nearest = 50, Furthest = 110;

    /// <summary>Seconds that it lags behind.</summary>
    const float Calm = 1.2f;

    /// <summary>Metres of room around whoever stands at the edge.</summary>
    const float Room = 3.3f;

    /// <summary>The share of the room below them that is given up for a look at what lies ahead.</summary>
    const float Lower = 0.45f;

    /// <summary>The free part of the picture between the two bars, from -1 below to 1 above.</summary>
    const float Bottom = -0.6f;

    /// <inheritdoc cref="Bottom"/>
    internal const float Top = 0.74f;

    static readonly Vector3 middle = new(24.5f, 0, 24.5f);

    readonly Camera camera;
    readonly Vector3 right, up, ahead;
    readonly List<Vector3> seen = [];
    Vector3 view;
    Vector3 speed;

    bool isStill;

    public FieldView(Camera camera, Vector3 from)
    {
        this.camera = camera;
        camera.LookFrom(from, middle);
        Object.LocalRotation = camera.Object.LocalRotation;
        camera.Object.LocalRotation = Quaternion.Identity;
        camera.Object.LocalPosition = Vector3.Zero;
        Children = [camera];
        right = Vector3.Transform(Vector3.UnitX, Object.LocalRotation);
        up = Vector3.Transform(Vector3.UnitY, Object.LocalRotation);
        ahead = Vector3.Transform(Vector3.UnitZ, Object.LocalRotation);
        view = new(0, 0, Vector3.Distance(from, middle));
        Look();
    }

    public required BattleInstance Battle { get; init; }

    public required Crowd Crowd { get; init; }

    public required BattleBuildingInteractionController Buildings { get; init; }

    /// <summary>From now on it looks at one place, whoever moves.</summary>
    public void StayAt(Vector3 eye, Vector3 target)
    {
        isStill = true;
        camera.LookFrom(eye, target);
    }

    public void LateUpdate()
    {
        if (isStill || Crowd.Standing.Count == 0)
            return;
        LookFor();
        var isNew = speed == default;
        view = Damper.Follow(view, Frame(), ref speed, isNew ? 0 : Calm, Stage.Current.Time.Delta);
        if (isNew)
            speed = new(1e-4f);
        Look();
    }

    /// <summary>Gathers who has to be seen, each to the right of, above and ahead of the middle.</summary>
    void LookFor()
    {
        seen.Clear();
        // Walls matter when nobody is left before them.
        var seesBuildings = Battle.Result is null;
        for (var i = 0; i < Crowd.Standing.Count; i++)
        {
            var troop = Crowd.Standing[i];
            seesBuildings &= troop.PlatoonMember.Role != BattleRole.Defender;
            seen.Add(Turned(troop.PlatoonMember.Position + troop.Aside));
        }
        for (var i = 0; seesBuildings && i < Buildings.Standing.Count; i++)
            seen.Add(Turned(Buildings.Standing[i]));
    }

    /// <summary>What is looked at, to the right of and above the middle of the field, and from how far.</summary>
    Vector3 Frame()
    {
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var place in seen)
        {
            least = Vector2.Min(least, new(place.X, place.Y));
            most = Vector2.Max(most, new(place.X, place.Y));
        }
        var center = (least + most) / 2;
        var high = MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
        var wide = high * camera.Size.X / camera.Size.Y;
        var distance = Nearest;
        foreach (var place in seen)
        {
            var (x, y) = (MathF.Abs(place.X - center.X) + Room, MathF.Abs(place.Y - center.Y) + Room);
            distance = MathF.Max(distance, MathF.Max(x / wide, y / (high * (Top - Bottom) / 2)) - place.Z);
        }
        distance = MathF.Min(distance, Furthest);
        var height = high * distance;
        // Where the enemy comes from there is more to see than behind one's own.
        var spare = MathF.Max(0, (Top - Bottom) / 2 - ((most.Y - least.Y) / 2 + Room) / height);
        return new(center.X, center.Y - height * ((Top + Bottom) / 2 - spare * Lower), distance);
    }

    Vector3 Turned(Vector3 place)
    {
        place -= middle;
        return new(Vector3.Dot(place, right), Vector3.Dot(place, up), Vector3.Dot(place, ahead));
    }

    void Look() => Object.LocalPosition = middle + right * view.X + up * view.Y - ahead * view.Z;
}
