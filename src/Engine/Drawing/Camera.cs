namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>An eye in the scene, looking along its object's z. What it sees fills the window or a texture.</summary>
public sealed class Camera : Component
{
    public const int EveryLayer = -1;

    /// <summary>Degrees from the upper to the lower edge.</summary>
    public float FieldOfView { get; set; } = 40;

    /// <summary>Metres from the upper to the lower edge when it looks without perspective; 0 is with perspective.</summary>
    public float FlatHeight { get; set; }

    public float Near { get; set; } = 0.5f;

    public float Far { get; set; } = 300;

    /// <summary>The layers it sees, a bit each.</summary>
    public int Layers { get; set; } = EveryLayer;

    /// <summary>Higher ones draw over lower ones.</summary>
    public int Order { get; set; }

    /// <summary>None leaves what earlier cameras have drawn.</summary>
    public Colour? Background { get; set; } = new Colour(158, 179, 194);

    /// <summary>Draws into this in place of the window.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>The sun throws shadows in what it sees.</summary>
    public bool HasShadows { get; set; } = true;

    /// <summary>It shows what another one would see in a level mirror of this height: in water.</summary>
    public (Camera Eye, float Height)? Mirror { get; set; }

    internal ShadowDrawing Shadow { get; } = new();

    /// <summary>The camera that fills the window; of several the first in order.</summary>
    public static Camera? Main => Stage.Current.Scenery.MainCamera;

    /// <summary>From where it sees.</summary>
    public Vector3 Place => Mirror is { } mirror ? Vector3.Transform(mirror.Eye.Place, Reflection) : Object.Position;

    /// <summary>From the world to the eye: x right, y up, z ahead.</summary>
    public Matrix4x4 Look
    {
        get
        {
            if (Mirror is { } mirror)
                return Reflection * mirror.Eye.Look;
            var turn = Object.Rotation;
            return Matrix4x4.CreateLookToLeftHanded(
                Object.Position, Vector3.Transform(Vector3.UnitZ, turn), Vector3.Transform(Vector3.UnitY, turn));
        }
    }

    /// <summary>From the eye to the picture: x and y from -1 to 1, depth from 0 to 1.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            if (Mirror is { } mirror)
                return StartAt(mirror.Height, mirror.Eye.Projection);
            var aspect = Size.X / Size.Y;
            return FlatHeight > 0
                ? Matrix4x4.CreateOrthographicLeftHanded(FlatHeight * aspect, FlatHeight, Near, Far)
                : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView * MathF.PI / 180, aspect, Near, Far);
        }
    }

    Matrix4x4 Reflection => Matrix4x4.CreateReflection(new Plane(Vector3.UnitY, -Mirror?.Height ?? 0));

    /// <summary>Points of the window or the texture it fills.</summary>
    public Vector2 Size
    {
        get
        {
            var size = Target is null ? (Object.Stage ?? Stage.Current).Window.Size : new Vector2(Target.Width, Target.Height);
            return Vector2.Max(size, Vector2.One);
        }
    }

    /// <summary>The line from the eye through a point of the picture, counted from its lower left like the pointer's.</summary>
    public Ray RayThrough(Vector2 point)
    {
        var place = point / Size * 2 - Vector2.One;
        Matrix4x4.Invert(Look * Projection, out var back);
        var near = Unproject(new(place, 0), back);
        return new Ray(near, Vector3.Normalize(Unproject(new(place, 1), back) - near));
    }

    /// <summary>Where a place lies in the picture, from its lower left; z is how far ahead, negative behind the eye.</summary>
    public Vector3 PointOf(Vector3 place)
    {
        var seen = Vector3.Transform(place, Look);
        var flat = Vector4.Transform(seen, Projection);
        var share = new Vector2(flat.X, flat.Y) / (flat.W == 0 ? float.Epsilon : flat.W);
        return new Vector3((share.X + 1) / 2 * Size.X, (share.Y + 1) / 2 * Size.Y, seen.Z);
    }

    /// <summary>Puts the eye at a place and turns it towards another.</summary>
    public void LookFrom(Vector3 eye, Vector3 target)
    {
        Object.Position = eye;
        Object.LookAt(target);
    }

    protected internal override void Activated() => Object.Stage!.Scenery.Add(this);

    protected internal override void Deactivated() => Object.Stage!.Scenery.Remove(this);

    /// <summary>Tilts the nearest plane of a projection until it lies in the mirror: what is below that isn't seen in it.</summary>
    Matrix4x4 StartAt(float height, Matrix4x4 projection)
    {
        Matrix4x4.Invert(projection, out var back);
        Matrix4x4.Invert(Look, out var toWorld);
        var surface = Vector4.Transform(new Vector4(0, 1, 0, -height), Matrix4x4.Transpose(toWorld));
        var corner = Vector4.Transform(new Vector4(MathF.Sign(surface.X), MathF.Sign(surface.Y), 1, 1), back);
        surface /= Vector4.Dot(surface, corner);
        return projection with { M13 = surface.X, M23 = surface.Y, M33 = surface.Z, M43 = surface.W };
    }

    static Vector3 Unproject(Vector3 point, in Matrix4x4 back)
    {
        var place = Vector4.Transform(point, back);
        return new Vector3(place.X, place.Y, place.Z) / place.W;
    }
}
