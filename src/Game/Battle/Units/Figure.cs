namespace Kelvarn.Battle;

using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Weapons;
using Kelvarn.Engine;

/// <summary>What is seen of a member of a platoon: a machine, or one soldier of a squad.</summary>
sealed class Figure
{
    static readonly Colour burnt = Colour.Hex("4A423C");

    readonly Component body;
    readonly ModelView? view;
    readonly Animator? moves;
    IReadOnlyList<Recoil> recoils = [];

    public Figure(Component body, Colour side, float wash)
    {
        this.body = body;
        moves = body.Object.FindBelow<Animator>();
        view = body.Object.FindBelow<ModelView>();
        view?.Paint = side;
        view?.Wash = wash;
    }

    /// <summary>The ends of its barrels.</summary>
    public IReadOnlyList<Muzzle> Muzzles { get; private set; } = [];

    /// <summary>From side to side, and from end to end, on the average.</summary>
    public float Breadth => BreadthOf(body);

    /// <summary>How fast it moves, 1 as it was made.</summary>
    public float Pace
    {
        set => moves?.Speed = value;
    }

    /// <summary>How brightly it shines because it was hit, 0 to 1.</summary>
    public float Shine
    {
        set => view?.Glow = Colour.White.Fade(value);
    }

    public static float BreadthOf(Component body) =>
        body.Object.FindBelow<ModelView>()?.Model?.Bounds.Size is { } size ? (size.X + size.Z) / 2 : 0;

    /// <summary>Nothing happens when the model doesn't know the movement.</summary>
    public void Do(string movement) => moves?.SetTrigger(movement);

    /// <summary>Gives fire to its barrels.</summary>
    public void LoadMuzzleFlash(Template flash, bool continuous)
    {
        Muzzles = Muzzle.AddMuzzlesInChildren(body.Object, "muzzle");
        foreach (var muzzle in Muzzles)
            muzzle.LoadMuzzleFlash(flash, continuous);
    }

    /// <summary>Its turret turns as that of the battle does, and its guns are thrown back.</summary>
    public void Follow(IReadOnlyTurret turret, float recoil)
    {
        TurretParent.GetTurretParentsInChildren(body.Object)?.TurretTransform = turret;
        if (view?.Group("Gun") is { } gun)
            recoils = [gun.Add(new Recoil { RecoilDistance = recoil })];
    }

    public void StartRecoil()
    {
        foreach (var recoil in recoils)
            recoil.StartRecoil();
    }

    /// <summary>A soldier lies where he fell for a while, whoever goes on.</summary>
    public void Fall(string movement, SceneObject ground)
    {
        Stop(movement);
        body.Object.SetParent(ground, keepPlace: true);
        Tweens.After(body, 8, body.Object.Destroy);
    }

    /// <summary>A machine burns out and stays. One still sees whose it was.</summary>
    public void BurnOut(string movement)
    {
        Stop(movement);
        view?.Tint = burnt;
        view?.Wash = 0.3f;
    }

    void Stop(string movement)
    {
        Shine = 0;
        Pace = 1;
        foreach (var muzzle in Muzzles)
            muzzle.StopMuzzleFlash();
        Do(movement);
    }
}
