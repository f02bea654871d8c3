namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Shows a small scene of its own as a picture on a screen. It is drawn only while something in it moves: whoever changes it says so
/// with <see cref="Stir"/>.
/// </summary>
public class SceneWindow : Image, IUpdated
{
    /// <summary>Far from every other scene, and from each other; but the further away, the less finely a place can be told.</summary>
    static readonly Vector3 firstPlace = new(-2_000, -4_000, -2_000), next = new(-1_000, 0, 0);

    readonly RenderTexture picture = new(1, 1);
    readonly Studio studio = new();
    int number;
    double stillAt;
    int framesLeft;
    Vector3 light;

    public SceneWindow()
    {
        Sprite = new TextureSprite(picture);
        TakesPointer = false;
        Camera = new Camera { Target = picture };
        studio.AddChildren(Camera);
    }

    protected Camera Camera { get; }

    /// <summary>Turns the camera, by places in the small scene.</summary>
    protected void Look(Vector3 eye, Vector3 target) =>
        Camera.LookFrom(studio.Object.Position + eye, studio.Object.Position + target);

    /// <summary>Where a place of the small scene is seen, from the lower left of this window.</summary>
    protected Vector2 PointOf(Vector3 place)
    {
        var point = Camera.PointOf(studio.Object.Position + place);
        return new Vector2(point.X, point.Y) / Camera.Size * Box.ActualSize;
    }

    /// <summary>Puts things before the camera.</summary>
    protected void Set(params IReadOnlyList<Component> things)
    {
        studio.AddChildren(things);
        Stir();
    }

    /// <summary>Draws it anew for so many seconds, at least once.</summary>
    public void Stir(double seconds = 0)
    {
        stillAt = Math.Max(stillAt, Stage.Current.Time.RealNow + seconds);
        // What was made in this frame is seen in the next.
        framesLeft = 3;
        Camera.Enabled = true;
    }

    public void Update()
    {
        // A crate that bursts before it had the whole world lie in another light.
        if (Stage.Current.Picture.Surroundings.SkyColour is var sky && sky != light)
        {
            light = sky;
            Stir();
        }
        if (Camera.Enabled && --framesLeft < 0 && Stage.Current.Time.RealNow > stillAt)
            Camera.Enabled = false;
    }

    protected override void Created()
    {
        number = Game.Current.GetOrCreate<Studios>().Take();
        studio.Object.LocalPosition = firstPlace + next * number;
        Stage.Current.Place(studio.Object);
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        var size = Box.ActualSize * PixelsPerUnit;
        picture.Resize(Math.Max((int)size.X, 1), Math.Max((int)size.Y, 1));
        Stir();
    }

    protected override void Activated() => studio.Active = true;

    protected override void Deactivated() => studio.Active = false;

    protected override void Destroyed()
    {
        studio.Object.Destroy();
        Game.Current.GetOrCreate<Studios>().Leave(number);
    }

    sealed class Studio : Component;

    /// <summary>Which places are taken.</summary>
    sealed class Studios
    {
        readonly SortedSet<int> free = [];
        int count;

        public int Take()
        {
            if (free.Count == 0)
                return count++;
            var first = free.Min;
            free.Remove(first);
            return first;
        }

        public void Leave(int number) => free.Add(number);
    }
}
