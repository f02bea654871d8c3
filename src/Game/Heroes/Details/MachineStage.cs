namespace Kelvarn.Heroes;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Miravoll.Utility;

/// <summary>
/// A hero's machine on a lit turntable. The player turns it with a finger, looks at it from higher or lower, and comes nearer. It is a
/// picture of a scene of its own, and drawn again only when something in it has moved.
/// </summary>
public sealed class MachineStage : Image, IPointerPressed, IPointerClicked, IPointerDragged, IPointerScrolled, IUpdated
{
    /// <summary>
    /// Above what it usually fills, so much more is free, as a share of that: whoever comes nearer still sees the whole machine.
    /// </summary>
    public const float Headroom = 0.25f;

    /// <summary>Metres that a machine takes on the turntable, along the ground and upwards.</summary>
    const float Length = 7.8f, Tallest = 4.4f;

    /// <summary>Whoever comes on foot is no higher: his head would stand before the hero's mouth.</summary>
    const float TallestOnFoot = 3.1f;

    /// <summary>To this side, exhausts and antennas stand beside the hero's mouth, not before it.</summary>
    const float FirstTurn = 136;

    /// <summary>The wheel moves the view by so much more than it would a whole garage.</summary>
    const float WheelFactor = 10;

    /// <summary>Shadows and smooth edges need some pictures to settle.</summary>
    const int PicturesAfterChange = 3;

    /// <summary>Far below every scene, and apart from each other.</summary>
    static readonly Vector3 firstPlace = new(-10_000, -20_000, -1_000);

    readonly RenderTexture picture = new(1, 1);
    readonly List<PointerInfo> touches = [];
    readonly DustyLight light = new() { Inset = 0 };
    Workshop? workshop;
    string shown = "";
    int left;

    public MachineStage()
    {
        Name = "Machine";
        Sprite = new TextureSprite(picture);
        AddChildren(light);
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

    public void PointerPressed(PointerEvent pointer)
    {
        touches.Add(new PointerInfo(pointer));
        workshop?.Eye.OnTouchCountChange(touches.Count);
        workshop?.Eye.OnPress(touches[^1]);
    }

    public void PointerReleased(PointerEvent pointer)
    {
        if (Find(pointer) is not { } touch)
            return;
        touch.Release(pointer);
        touches.Remove(touch);
        workshop?.Eye.OnTouchEnded(touch);
        workshop?.Eye.OnTouchCountChange(touches.Count);
    }

    /// <summary>A double tap returns to the usual distance.</summary>
    public void PointerClicked(PointerEvent pointer)
    {
        if (pointer.ClickCount == 2)
            workshop?.Eye.OnDoubleTap(new PointerInfo(pointer));
    }

    public void Dragged(PointerEvent pointer)
    {
        if (Find(pointer) is not { } touch)
            return;
        touch.Drag(pointer);
        if (touches.Count < 2)
        {
            workshop?.Eye.OnPan(touch);
            return;
        }
        workshop?.Eye.OnPinch(new PinchInfo(touches[0], touches[1]));
        touch.Hold();
    }

    public void DragEnded(PointerEvent pointer) => PointerReleased(pointer);

    public void PointerScrolled(PointerEvent pointer) => workshop?.Eye.OnScroll(pointer.Wheel.Y * WheelFactor);

    public void Update()
    {
        if (workshop?.HasMoved() == true)
            left = PicturesAfterChange;
        workshop?.Camera.Active = left > 0;
        left = Math.Max(left - 1, 0);
    }

    protected override void Created()
    {
        workshop = new Workshop(picture, light);
        Stage.Current.Place(workshop.Object);
        workshop.Object.LocalPosition = firstPlace * Game.Current.GetOrCreate<Workshops>().Next();
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        light.Inset = new(0, Box.ActualSize.Y * Headroom / (1 + Headroom), 0, 0);
        var size = Box.ActualSize * PixelsPerUnit;
        picture.Resize(Math.Max((int)size.X, 1), Math.Max((int)size.Y, 1));
        left = PicturesAfterChange;
    }

    protected override void Activated() => workshop?.Active = true;

    protected override void Deactivated()
    {
        workshop?.Active = false;
        touches.Clear();
        workshop?.Eye.OnTouchCountChange(0);
    }

    protected override void Destroyed() => workshop?.Object.Destroy();

    PointerInfo? Find(PointerEvent pointer) => touches.Find(touch => touch.PointerID == pointer.Pointer);

    sealed class Workshop : Component
    {
        /// <summary>Smaller moves aren't seen.</summary>
        const float Still = 0.001f;

        /// <summary>What the player looks at, and from where: usually, from as high as he can, and from as low.</summary>
        static readonly Vector3 middle = new(0, 1.12f, 0), usual = new(0, 6, -24), high = new(0, 14, -20.5f), low = new(0, 1.9f, -24.5f);

        /// <summary>Half the height of what a machine usually fills, at a distance of 1.</summary>
        const float HalfHeight = 0.137f;

        static readonly Colour burnt = Colour.Hex("5A4C42");

        readonly Holder3D turntable = new();
        ModelView? machine;
        (Vector3 Eye, Quaternion Turn) seen;

        public Workshop(RenderTexture picture, DustyLight light)
        {
            Camera = new Camera
            {
                Target = picture,
                FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(HalfHeight * (1 + Headroom))),
                Background = Colour.Clear,
            };
            // The machine stays below the headroom.
            Camera.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -MathF.Atan(HalfHeight * Headroom));
            var (eye, target, above, below) = (Look(usual), new Holder3D(), Look(high), Look(low));
            target.Object.Position = middle;
            eye.AddChildren(Camera);
            Eye = eye.Object.Add(new OrbitCameraGarage
            {
                ElevatorTransform = turntable.Object,
                TargetTransform = target.Object,
                HighAngle = above.Object,
                LowAngle = below.Object,
                Scale = Vector3.Distance(usual, middle) / OrbitCameraGarage.UsualZoom,
                SpinSensitivity = 2.5f,
                TiltSensitivity = 4,
                CamHoldTime = 1,
                LensFlare = light.Flare,
                DustMotes = light.Dust,
                SwivelAudio = Assets.Current.Find<Sound>("Sounds/loop/truck"),
            });
            Children = [turntable, eye, target, above, below];
            turntable.AddChildren(Assets.Current.Get<Template>("Models/hero_stage").Make());
            turntable.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(FirstTurn));
        }

        public Camera Camera { get; }

        /// <summary>Carries the camera, and goes on when that rests.</summary>
        public OrbitCameraGarage Eye { get; }

        public bool HasMoved()
        {
            var (eye, turn) = (Eye.Object.Position, turntable.Object.LocalRotation);
            if (Vector3.Distance(eye, seen.Eye) < Still && 1 - MathF.Abs(Quaternion.Dot(turn, seen.Turn)) < Still * Still)
                return false;
            seen = (eye, turn);
            return true;
        }

        static Holder3D Look(Vector3 from)
        {
            var eye = new Holder3D();
            eye.Object.Position = from;
            eye.Object.LookAt(middle);
            return eye;
        }

        public void Place(ModelView view, bool isWrecked)
        {
            machine?.Object.Destroy();
            machine = view;
            // However long or tall it is, it fills the turntable.
            var size = view.Model?.Bounds.Size ?? Vector3.One;
            var length = new Vector2(size.X, size.Z).Length();
            view.Object.LocalScale = new(MathF.Min(Length / length, (size.Y > length ? TallestOnFoot : Tallest) / size.Y));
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
