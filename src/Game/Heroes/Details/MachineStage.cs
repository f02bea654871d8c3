namespace Kelvarn.Heroes;

using System.Numerics;
using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>
/// A hero's machine on a lit turntable, which the player can turn with a finger. It is a picture of a scene of its own, and drawn
/// again only when something in it has moved.
/// </summary>
public sealed class MachineStage : Image, IPointerDragged, IUpdated
{
    /// <summary>Metres that a machine takes on the turntable, along the ground and upwards.</summary>
    const float Length = 7.8f, Tallest = 4.4f;

    const float FirstTurn = 218;
    const float DegreesPerUnit = 0.5f;

    /// <summary>Shadows and smooth edges need some pictures to settle.</summary>
    const int PicturesAfterChange = 3;

    /// <summary>Far below every scene, and apart from each other.</summary>
    static readonly Vector3 firstPlace = new(-10_000, -20_000, -1_000);

    readonly RenderTexture picture = new(1, 1);
    Workshop? workshop;
    string shown = "";
    int left;

    public MachineStage()
    {
        Name = "Machine";
        Sprite = new TextureSprite(picture);
    }

    /// <param name="vehicle">The machine's key.</param>
    /// <param name="isWrecked">Burnt out, until it is repaired.</param>
    public void Show(string vehicle, bool isWrecked)
    {
        workshop?.Darken(isWrecked);
        left = PicturesAfterChange;
        if (shown == vehicle)
            return;
        shown = vehicle;
        TankAsset.GetSceneObject(vehicle, (_, template) =>
        {
            // The player may look at another hero by now.
            if (!IsAlive || shown != vehicle || template?.Make() is not ModelView machine)
                return;
            workshop?.Place(machine, isWrecked);
            left = PicturesAfterChange;
        });
    }

    public void Dragged(PointerEvent pointer)
    {
        workshop?.Turn(-pointer.Delta.X * DegreesPerUnit);
        left = PicturesAfterChange;
    }

    public void Update()
    {
        workshop?.Camera.Active = left > 0;
        left = Math.Max(left - 1, 0);
    }

    protected override void Created()
    {
        workshop = new Workshop(picture);
        Stage.Current.Place(workshop.Object);
        workshop.Object.LocalPosition = firstPlace * Game.Current.GetOrCreate<Workshops>().Next();
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        var size = Box.ActualSize * PixelsPerUnit;
        picture.Resize(Math.Max((int)size.X, 1), Math.Max((int)size.Y, 1));
        left = PicturesAfterChange;
    }

    protected override void Activated() => workshop?.Active = true;

    protected override void Deactivated() => workshop?.Active = false;

    protected override void Destroyed() => workshop?.Object.Destroy();

    sealed class Workshop : Component
    {
        static readonly Colour burnt = Colour.Hex("5A4C42");

        readonly Holder3D turntable = new();
        ModelView? machine;

        public Workshop(RenderTexture picture)
        {
            Camera = new Camera { Target = picture, FieldOfView = 15.6f, Background = Colour.Clear };
            Camera.LookFrom(new(0, 6, -24), new(0, 1.12f, 0));
            Children = [turntable, Camera];
            turntable.AddChildren(Assets.Current.Get<Template>("Models/hero_stage").Make());
            Turn(FirstTurn);
        }

        public Camera Camera { get; }

        public void Turn(float degrees) => turntable.Object.LocalRotation *=
            Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(degrees));

        public void Place(ModelView view, bool isWrecked)
        {
            machine?.Object.Destroy();
            machine = view;
            // However long or tall it is, it fills the turntable.
            var size = view.Model?.Bounds.Size ?? Vector3.One;
            view.Object.LocalScale = new(MathF.Min(Length / new Vector2(size.X, size.Z).Length(), Tallest / size.Y));
            turntable.AddChildren(view);
            Darken(isWrecked);
        }

        public void Darken(bool isWrecked) => machine?.Tint = isWrecked ? burnt : Colour.White;
    }

    sealed class Holder3D : Component;

    sealed class Workshops
    {
        int last;

        public int Next() => ++last;
    }
}
