namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;

/// <summary>Keeps all who fight in sight, as large as they can be seen together. The camera hangs in it.</summary>
public sealed class FieldView : Component, ILateUpdated
{
    const float Nearest = 50, Furthest = 98;

    /// <summary>Seconds that it lags behind.</summary>
    const float Calm = 1.2f;

    /// <summary>Metres of room around whoever stands at the edge.</summary>
    const float Room = 2.8f;

    /// <summary>The free part of the picture between the two bars, from -1 below to 1 above.</summary>
    const float Bottom = -0.6f, Top = 0.74f;

    /// <summary>The same below when the screen that tells the outcome has come.</summary>
    const float BottomOfOutcome = 0.02f;

    static readonly Vector3 middle = new(24.5f, 0, 24.5f);

    readonly Camera camera;
    readonly Vector3 right, up, ahead;
    Vector3 view;
    Vector3 speed;
    bool seesBuildings;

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

    public void LateUpdate()
    {
        if (Crowd.Standing.Count == 0)
            return;
        // Walls matter when nobody is left before them.
        seesBuildings = true;
        for (var i = 0; i < Crowd.Standing.Count; i++)
            seesBuildings &= Crowd.Standing[i].PlatoonMember.Role != BattleRole.Defender;
        var isNew = speed == default;
        view = Damper.Follow(view, Frame(), ref speed, isNew ? 0 : Calm, Stage.Current.Time.Delta);
        if (isNew)
            speed = new(1e-4f);
        Look();
    }

    /// <summary>What is looked at, to the right of and above the middle of the field, and from how far.</summary>
    Vector3 Frame()
    {
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var i = 0; i < Count; i++)
        {
            var place = Seen(i);
            least = Vector2.Min(least, new(place.X, place.Y));
            most = Vector2.Max(most, new(place.X, place.Y));
        }
        var center = (least + most) / 2;
        var high = MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
        var wide = high * camera.Size.X / camera.Size.Y;
        var distance = Nearest;
        var bottom = Battle.Result is null ? Bottom : BottomOfOutcome;
        for (var i = 0; i < Count; i++)
        {
            var place = Seen(i);
            var (x, y) = (MathF.Abs(place.X - center.X) + Room, MathF.Abs(place.Y - center.Y) + Room);
            distance = MathF.Max(distance, MathF.Max(x / wide, y / (high * (Top - bottom) / 2)) - place.Z);
        }
        distance = MathF.Min(distance, Furthest);
        return new(center.X, center.Y - high * distance * (Top + bottom) / 2, distance);
    }

    int Count => Crowd.Standing.Count + (seesBuildings ? Buildings.Standing.Count : 0);

    /// <summary>A fighter's or a building's place, to the right, up and ahead.</summary>
    Vector3 Seen(int number)
    {
        var place = (number < Crowd.Standing.Count
            ? Crowd.Standing[number].PlatoonMember.Position + Crowd.Standing[number].Aside
            : Buildings.Standing[number - Crowd.Standing.Count]) - middle;
        return new(Vector3.Dot(place, right), Vector3.Dot(place, up), Vector3.Dot(place, ahead));
    }

    void Look() => Object.LocalPosition = middle + right * view.X + up * view.Y - ahead * view.Z;
}
