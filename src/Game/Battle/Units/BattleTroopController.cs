namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Weapons;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>
/// The looks of one member of a platoon: its model, how that moves, and the fire of its weapon. What walks, rolls and flies calls
/// its movements by different names.
/// </summary>
public abstract class BattleTroopController(IPlatoonMember member, PlatoonMetaData look) : Component
{
    /// <summary>Nobody is larger on the average of length and breadth, or he would hide all others.</summary>
    const float LargestBreadth = 6.8f;

    const string Cheer = "Cheer";

    /// <summary>Seconds until somebody stands again as before, after he has used his ability.</summary>
    const float Recovery = 0.3f;

    /// <summary>
    /// How much of its side's colour it takes on: enough to tell friend from foe, and little enough for steel, tracks and stowage to stay
    /// what they are. Of what stands fast, walls stay walls.
    /// </summary>
    const float Wash = 0.4f, WashOfEnemies = 0.42f, WashOfPosts = 0.12f;

    /// <summary>Deeper than the interface's, because the sun lies on them.</summary>
    static readonly Colour blue = Colour.Hex("2F78D6"), red = Colour.Hex("D83A26");

    /// <summary>Above the ground, where it hides nobody who walks.</summary>
    protected static readonly IReadOnlyList<Vector3> InTheAir = [new(0, 2.4f, 0)];

    readonly AssetIdUtility loadedAssets = new();
    readonly List<Figure> figures = [];
    int shots;
    float size;

    /// <summary>What it does when nothing happens to it.</summary>
    string pose = "";

    public IPlatoonMember PlatoonMember => member;

    public bool IsDead { get; private set; }

    /// <summary>How many are shown for it.</summary>
    internal int Count => figures.Count;

    /// <summary>How much room it takes to each side.</summary>
    public virtual float Reach => figures.Count > 0 ? MathF.Max(1.2f, figures[0].Breadth * size * 0.42f) : 1.2f;

    /// <summary>How brightly it shines because it was hit, 0 to 1.</summary>
    public float Shine
    {
        set
        {
            foreach (var figure in figures)
                figure.Shine = value;
        }
    }

    /// <summary>Metres a second over the ground; legs and wheels keep up with it.</summary>
    public float Speed
    {
        set
        {
            for (var i = 0; i < figures.Count; i++)
                figures[i].Pace = Pace(i, value);
        }
    }

    protected PlatoonMetaData Look => look;

    protected virtual string AnimIdleKey => "Idle";

    protected virtual string AnimMoveKey => "Walk";

    protected virtual string AnimAimKey => "Aim";

    protected virtual string AnimShootKey => "Fire";

    protected virtual string AnimHitKey => "Hit";

    protected virtual string AnimDeathKey => "Death";

    protected virtual string SpecialInAnimationTrigger => "SpecialIn";

    protected virtual string SpecialOutAnimationTrigger => "SpecialOut";

    /// <summary>Times that of its model.</summary>
    protected virtual float Size => 1.4f;

    /// <summary>Where each of its figures stands.</summary>
    protected virtual IReadOnlyList<Vector3> Formation { get; } = [Vector3.Zero];

    /// <summary>Metres that a shot throws its gun back.</summary>
    protected virtual float RecoilDistance => 0.3f;

    /// <summary>Whoever moves in a way that nobody knows isn't seen.</summary>
    public static BattleTroopController? For(IPlatoonMember member, PlatoonMetaData look) => look.MovementType switch
    {
        "Biped" => new BattleUnitController(member, look),
        "Tank" => new BattleTankController(member, look),
        "Flying" => new BattleDroneController(member, look),
        "Vehicle" => new BattleVehicleController(member, look),
        _ => null,
    };

    /// <param name="complete">Called once it is seen.</param>
    public void Load(Action complete) => loadedAssets.AddRange(LoadModel(model =>
    {
        if (!IsAlive)
            return;
        Build(model ?? AssetSystem.Instance.LoadFallbackAsset());
        LoadMuzzleFX();
        complete();
    }));

    public void TriggerIdle() => Do(pose = AnimIdleKey);

    public void TriggerRun() => Do(pose = AnimMoveKey);

    public void TriggerAim() => Do(pose = AnimAimKey);

    /// <summary>Only people know how to cheer.</summary>
    public void TriggerCelebration() => Do(pose = Cheer);

    public virtual void TriggerDamage() => Do(AnimHitKey);

    /// <summary>One of its figures fires; the next shot is another's.</summary>
    /// <param name="inPlace">It stands, and may show with all of its body that it fires.</param>
    /// <returns>The ends of the barrels that fire.</returns>
    public IReadOnlyList<Muzzle> TriggerFire(bool inPlace)
    {
        if (figures.Count == 0)
            return [];
        var figure = figures[shots++ % figures.Count];
        if (inPlace)
            figure.Do(AnimShootKey);
        figure.StartRecoil();
        foreach (var muzzle in figure.Muzzles)
        {
            muzzle.PlayShortMuzzleFlash();
            muzzle.PlayContinuousMuzzleFlash();
        }
        return figure.Muzzles;
    }

    public void StopMuzzleFlash()
    {
        foreach (var figure in figures)
        {
            foreach (var muzzle in figure.Muzzles)
                muzzle.StopMuzzleFlash();
        }
    }

    /// <summary>Machines burn out where they fall and stay. People lie there for a while.</summary>
    public void TriggerDeath()
    {
        IsDead = true;
        while (figures.Count > 0)
            LoseFigure();
    }

    /// <summary>The last of its figures falls while the others fight on.</summary>
    public void LoseFigure()
    {
        var figure = figures[^1];
        figures.RemoveAt(figures.Count - 1);
        if (look.Walks)
            figure.Fall(AnimDeathKey, Object.Parent!.Parent!);
        else
            figure.BurnOut(AnimDeathKey);
    }

    /// <summary>What a hero does with his whole body while he uses his ability.</summary>
    public void TriggerSpecialAbility(SpecialAbilityDefinition ability)
    {
        if (ability.AnimationDuration <= 0)
            return;
        Tweens.After(this, ability.AnimationDelay, () =>
        {
            Play(SpecialInAnimationTrigger, ability.OptionalAnimationIn);
            // Who is under way doesn't stop for it for long.
            Tweens.After(this, pose == AnimMoveKey ? Math.Min(Recovery, ability.AnimationDuration) : ability.AnimationDuration, () =>
            {
                Play(SpecialOutAnimationTrigger, ability.OptionalAnimationOut);
                Tweens.After(this, Recovery, () => Play(pose, ""));
            });
        });

        void Play(string usual, string optional)
        {
            // Nobody is called back from a victory.
            if (pose == Cheer)
                return;
            Do(usual);
            if (optional.Length > 0)
                Do(optional);
        }
    }

    /// <summary>Asks for the model; nothing comes when there is none.</summary>
    protected abstract IReadOnlyList<AssetId> LoadModel(Action<Template?> completed);

    /// <summary>How fast a figure moves its legs or wheels at a speed over the ground.</summary>
    protected virtual float Pace(int figure, float speed) => 1;

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void Do(string movement)
    {
        foreach (var figure in figures)
            figure.Do(movement);
    }

    void Build(Template? model)
    {
        if (model is null)
            return;
        foreach (var place in Formation)
        {
            var body = model.Make();
            size = MathF.Min(Size, LargestBreadth / MathF.Max(0.1f, Figure.BreadthOf(body)));
            body.Object.LocalScale = new(size);
            body.Object.LocalPosition = place;
            AddChildren(body);
            var (side, wash) = member.Role == BattleRole.Attacker ? (blue, Wash) : (red, WashOfEnemies);
            var figure = new Figure(body, side, look.StationaryTroop ? WashOfPosts : wash);
            if (member.Weapon is IReadOnlyTurret turret && look.MovementType != "Biped")
                figure.Follow(look.StationaryTroop ? new PostTurret(member, turret, Object) : turret, RecoilDistance);
            figures.Add(figure);
        }
    }

    void LoadMuzzleFX() =>
        loadedAssets.Add(MuzzleFlashAsset.GetMuzzleFlashFX(look.MuzzleAsset, look.MovementType, (_, flash) =>
        {
            if (!IsAlive || flash is null)
                return;
            foreach (var figure in figures)
                figure.LoadMuzzleFlash(flash, look.IsContinousShot());
        }));
}
