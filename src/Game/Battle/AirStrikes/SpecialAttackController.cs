namespace Kelvarn.Controllers;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.SpecialAttacks;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>An air strike: its target is marked by two rings until the bombs have left, and the plane follows its way.</summary>
public sealed class SpecialAttackController : Component
{
    /// <summary>Seconds for which the plane is still seen after its bombs have hit.</summary>
    const float PlaneTime = 5;

    const float TimeToAppear = 0.35f, SecondsPerTurn = 4, SecondsPerPulse = 0.5f;

    ISpecialAttack? attack;
    SceneObject? attackTarget;
    SpecialAttackPlaneController? plane;

    static string BasePath => AssetKinds.SpecialAttacks.PathOf(BattleArt.StrikeRings);

    static IReadOnlyList<string> RingKeys => AssetKinds.SpecialAttacks.Names;

    /// <summary>Metres from the middle to the edge of the rings.</summary>
    public float TargetSize { get; init; } = 3.2f;

    /// <summary>Brings all that is seen of one.</summary>
    public static IReadOnlyList<AssetId> LoadAhead(Action done) =>
    [
        AircraftAsset.GetSceneObject(BattleArt.Bomber, (_, _) =>
            AssetSystem.Instance.LoadAssets<Template>(BasePath, RingKeys, (_, _) => done())),
    ];

    /// <param name="role">Whose people the bombs are for.</param>
    /// <param name="complete">Told when all of it is seen; never when the rings are missing.</param>
    public void Load(ISpecialAttack flown, BattleRole role, Action complete)
    {
        Forget();
        attack = flown;
        flown.AttackLaunched.Subscribe(this, _ => HideTarget());
        flown.AttackHit.Subscribe(this, _ => plane?.LeaveAfter(PlaneTime));
        AssetSystem.Instance.LoadAssets<Template>(BasePath, RingKeys, (success, rings) =>
        {
            if (!IsAlive || attack != flown)
                return;
            if (!success)
            {
                Log.Error($"Cannot load special attack at path: {BasePath}");
                return;
            }
            var first = role == BattleRole.Defender ? 2 : 0;
            ShowTarget(rings[RingKeys[first]]!.Make(), rings[RingKeys[first + 1]]!.Make(), flown.TargetPosition);
            plane = new SpecialAttackPlaneController(flown, role == BattleRole.Defender ? Palette.Blue : Palette.Red);
            AddChildren(plane);
            complete();
        });
    }

    protected override void Destroyed() => Forget();

    void Forget()
    {
        attack?.AttackLaunched.Unsubscribe(this);
        attack?.AttackHit.Unsubscribe(this);
        HideTarget();
        if (plane is { IsAlive: true })
            plane.Object.Destroy();
    }

    void ShowTarget(Component outer, Component inner, Vector3 place)
    {
        attackTarget = new SceneObject("Target_0") { LocalPosition = place with { Y = 0.15f }, LocalScale = new(0.01f) };
        attackTarget.SetParent(Object);
        outer.Object.SetParent(attackTarget);
        inner.Object.SetParent(attackTarget);
        Tweens.Scale(attackTarget, new(TargetSize), TimeToAppear);
        Tweens.Value(outer, 0, MathF.Tau, SecondsPerTurn, angle =>
            outer.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, angle)).Repeat(0);
        if (inner.Object.FindBelow<ModelView>() is { } view)
        {
            Tweens.Value(inner, 0, 1, SecondsPerPulse, share => view.Tint = Colour.Mix(Colour.White, Palette.Grey, share))
                .Repeat(0, backAndForth: true);
        }
    }

    void HideTarget()
    {
        if (attackTarget is not { IsAlive: true } target)
            return;
        attackTarget = null;
        Tweens.Cancel(target);
        Tweens.Scale(target, new(0.01f), TimeToAppear).Completed = target.Destroy;
    }
}
