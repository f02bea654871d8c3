namespace Kelvarn.Store;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>The road before the store's yard: a truck comes now and then, is waved in, unloads and drives on.</summary>
sealed class DeliveryYard : SceneWindow
{
    public const float FullHeight = 130;

    /// <summary>Seconds for the way in, and for the way out.</summary>
    const float DriveTime = 4;

    /// <summary>Metres from the middle: where trucks come from, stop and go.</summary>
    const float Far = 17, Stop = 2;

    static readonly string[] models = ["truck", "truck_open", "truck_tanker"];

    public DeliveryYard()
    {
        (Camera.FieldOfView, Camera.Background) = (4.5f, Colour.Clear);
        Height = FullHeight;
    }

    protected override void Created()
    {
        base.Created();
        Look(new(0, 11, -60), new(0, 2.1f, 0));
        var trucks = models.Select(name => Assets.Current.Get<Template>($"Models/{name}").Make()).ToList();
        foreach (var truck in trucks)
            truck.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2);
        var guide = new Lane { Children = [Assets.Current.Get<Template>("Models/worker").Make()] };
        guide.Object.LocalPosition = new(Stop + 4.8f, 0, 0.5f);
        guide.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -MathF.PI / 2);
        var lane = new Lane { Children = trucks };
        lane.Object.LocalPosition = new(-Far, 0, 0);
        var path = lane.Object.Add(new Animator(
            Way("Intro", -Far, Stop, Eases.OutCubic, (0, nameof(Foreman.Come)), (DriveTime / 2, nameof(Foreman.Brake)), (DriveTime, nameof(Foreman.Unload))),
            Way("Outro", Stop, Far, static share => share * share, (0, nameof(Foreman.Leave)), (DriveTime, nameof(Foreman.Next)))) { First = null });
        var driver = lane.Object.Add(new TruckAnimation { TruckPathAnimator = path, TruckGuideAnimator = MakeWave(guide), Trucks = trucks });
        lane.Object.Add(new Foreman(driver, trucks, () => Stir(DriveTime + 0.2f)));
        Set(lane, guide);
    }

    static AnimatorState Way(string name, float from, float to, Func<float, float> ease, params (float Time, string Method)[] moments)
    {
        const int keys = 16;
        var shares = Enumerable.Range(0, keys + 1).Select(static key => key / (float)keys).ToArray();
        return new(name, new MotionClip(name, DriveTime)
        {
            Tracks =
            [
                new("", TrackValue.Position, [.. shares.Select(static share => share * DriveTime)],
                    [.. shares.Select(share => new Vector4(float.Lerp(from, to, ease(share)), 0, 0, 0))]),
            ],
            Events = [.. moments.Select(static moment => new ClipEvent(moment.Time, moment.Method))],
        });
    }

    /// <summary>He leans to one side and the other.</summary>
    static Animator MakeWave(Component guide) => guide.Object.Add(new Animator(
        new AnimatorState("Guide", new MotionClip("Guide", 1)
        {
            Loops = true,
            Tracks = [new("", TrackValue.Rotation, [0, 0.25f, 0.75f, 1], [Turned(0), Turned(14), Turned(-14), Turned(0)])],
        }),
        new AnimatorState("Idle", new MotionClip("Idle", 0.3f) { Tracks = [new("", TrackValue.Rotation, [0], [Turned(0)])] })) { First = null });

    static Vector4 Turned(float degrees) => (Quaternion.CreateFromAxisAngle(Vector3.UnitY, -MathF.PI / 2)
        * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(degrees))).AsVector4();

    sealed class Lane : Component;

    /// <summary>Told by the ways of the trucks how far they are.</summary>
    sealed class Foreman(TruckAnimation driver, IReadOnlyList<Component> trucks, Action moves) : Component
    {
        public void Come()
        {
            Begin();
            driver.TruckGuide();
        }

        public void Brake() => driver.StopTruck(0);

        public void Unload()
        {
            driver.TruckGuideIdle();
            driver.TruckOutro();
        }

        public void Leave()
        {
            Begin();
            driver.StartTruck(0);
        }

        public void Next() => driver.TruckIntro();

        void Begin()
        {
            moves();
            foreach (var truck in trucks)
                truck.Object.Find<Animator>()?.SetTrigger("Walk");
        }
    }
}
