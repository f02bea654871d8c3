namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Shows a model from the game's content, in its own light, as a picture on a screen.</summary>
public sealed class ModelWindow : SceneWindow
{
    /// <summary>Degrees that are seen of it across the shorter side.</summary>
    const float View = 25;

    readonly string path;

    /// <param name="path">Where the template lies: "Models/tank".</param>
    public ModelWindow(string path)
    {
        this.path = path;
        Name = path[(path.LastIndexOf('/') + 1)..];
        (Camera.FieldOfView, Camera.Background) = (View, Colour.Hex("8E7A58"));
    }

    /// <summary>Degrees around it, seen from the front.</summary>
    public float Turned { get; init; } = 215;

    /// <summary>Nearer than 1 cuts its edges off.</summary>
    public float Distance { get; init; } = 1;

    public Colour Background { get; init; } = Colour.Hex("8E7A58");

    /// <summary>The colour of whose it is; its own when nothing is said.</summary>
    public Colour? Side { get; init; }

    protected override void SizeChanged()
    {
        var size = Box.ActualSize;
        if (size.X > 0)
            Camera.FieldOfView = float.RadiansToDegrees(
                2 * MathF.Atan(MathF.Tan(float.DegreesToRadians(View / 2)) * Math.Max(1, size.Y / size.X)));
        base.SizeChanged();
    }

    protected override void Created()
    {
        base.Created();
        Camera.Background = Background;
        var model = Assets.Current.Get<Template>(path).Make();
        if (Side is { } side && model is ModelView painted)
            painted.Paint = side;
        var bounds = model is ModelView { Model: { } shown } ? shown.Bounds : new Bounds(-Vector3.One, Vector3.One);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Turned));
        var towards = Vector3.Normalize(new Vector3(sin, 0.75f, cos));
        Look(bounds.Center + towards * bounds.Size.Length() * 1.9f * Distance, bounds.Center);
        Set(model);
    }
}
