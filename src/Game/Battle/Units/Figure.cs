namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>What is seen of a member of a platoon: a machine, or one soldier of a squad.</summary>
sealed class Figure
{
    static readonly Colour burnt = Colour.Hex("4A423C");

    readonly Component body;
    readonly ModelView? view;
    readonly Animator? moves;
    readonly SceneObject? muzzle;
    readonly SceneObject? turret;

    public Figure(Component body, Colour side, float wash)
    {
        this.body = body;
        moves = body.Object.FindBelow<Animator>();
        view = body.Object.FindAll<ModelView>().FirstOrDefault();
        (muzzle, turret) = (view?.Group("muzzle1"), view?.Group("Turret"));
        view?.Paint = side;
        view?.Wash = wash;
    }

    /// <summary>The end of its barrel.</summary>
    public Vector3? Muzzle => muzzle?.Position;

    /// <summary>From side to side, and from end to end, on the average.</summary>
    public float Breadth => view?.Model?.Bounds.Size is { } size ? (size.X + size.Z) / 2 : 0;

    /// <summary>Nobody marches in step with another.</summary>
    public float Pace
    {
        set => moves?.Speed = value;
    }

    /// <summary>How brightly it shines because it was hit, 0 to 1.</summary>
    public float Shine
    {
        set => view?.Glow = Colour.White.Fade(value);
    }

    public void Do(string movement) => moves?.SetTrigger(movement);

    /// <param name="angle">From straight ahead.</param>
    public void TurnTurret(float angle)
    {
        if (turret is null)
            return;
        Tweens.Cancel(turret);
        Tweens.Turn(turret, Quaternion.CreateFromAxisAngle(Vector3.UnitY, angle), 0.35f);
    }

    /// <summary>A soldier lies where he fell for a while, whoever goes on.</summary>
    public void Fall(SceneObject ground)
    {
        Shine = 0;
        Do("Death");
        body.Object.SetParent(ground, keepPlace: true);
        Tweens.After(body, 8, body.Object.Destroy);
    }

    /// <summary>A machine burns out and stays. One still sees whose it was.</summary>
    public void BurnOut()
    {
        Shine = 0;
        Do("Death");
        view?.Tint = burnt;
        view?.Wash = 0.3f;
    }
}
