namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Shows a model from the game's content, in its own light, as a picture on a screen.</summary>
public sealed class ModelWindow : Image
{
    /// <summary>Far from every scene, and from each other.</summary>
    static readonly Vector3 firstPlace = new(-10_000, -10_000, -1_000);

    readonly string path;
    readonly RenderTexture picture = new(1, 1);
    Component? studio;

    /// <param name="path">Where the template lies: "Models/tank".</param>
    public ModelWindow(string path)
    {
        this.path = path;
        Name = path[(path.LastIndexOf('/') + 1)..];
        Sprite = new TextureSprite(picture);
    }

    /// <summary>Degrees around it, seen from the front.</summary>
    public float Turned { get; init; } = 215;

    /// <summary>Nearer than 1 cuts its edges off.</summary>
    public float Distance { get; init; } = 1;

    protected override void Created() => Stage.Current.Place(Build().Object);

    protected override void SizeChanged()
    {
        var size = Box.ActualSize * PixelsPerUnit;
        picture.Resize(Math.Max((int)size.X, 1), Math.Max((int)size.Y, 1));
    }

    protected override void Activated() => studio?.Active = true;

    protected override void Deactivated() => studio?.Active = false;

    protected override void Destroyed() => studio?.Object.Destroy();

    Component Build()
    {
        var model = Assets.Current.Get<Template>(path).Make();
        var bounds = model is ModelView { Model: { } shown } ? shown.Bounds : new Bounds(-Vector3.One, Vector3.One);
        var camera = new Camera { Target = picture, FieldOfView = 25, Background = Colour.Hex("8E7A58") };
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Turned));
        var towards = Vector3.Normalize(new Vector3(sin, 0.75f, cos));
        camera.LookFrom(bounds.Center + towards * bounds.Size.Length() * 1.9f * Distance, bounds.Center);
        studio = new Studio { Children = [model, camera] };
        studio.Object.LocalPosition = firstPlace * Game.Current.GetOrCreate<Studios>().Next();
        return studio;
    }

    sealed class Studio : Component;

    sealed class Studios
    {
        int last;

        public int Next() => ++last;
    }
}
