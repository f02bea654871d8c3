namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>One member of a platoon on the field. It stands where the battle says, between where its last two steps were.</summary>
public sealed class Troop : Component, IUpdated
{
    /// <summary>People would be too small to be seen among machines.</summary>
    const float SizeOfPeople = 1.7f, SizeOfMachines = 1.25f;

    /// <summary>Deeper than the interface's, because the sun lies on them.</summary>
    static readonly Colour blue = Colour.Hex("3580DC"), red = Colour.Hex("D63A28");

    static readonly Colour burnt = Colour.Hex("38322E");

    readonly IPlatoonMember member;
    readonly PlatoonMetaData look;
    readonly AssetIdUtility loadedAssets = new();
    Animator? moves;
    Vector3 seenAt;
    float restsFor;
    bool isWalking;

    public Troop(IPlatoonMember member, PlatoonMetaData look)
    {
        (this.member, this.look) = (member, look);
        Name = $"Platoon Member {member.Id}";
        // A finger is broader than a soldier.
        Object.Add(new BoxCollider { Center = new(0, 1.6f, 0), Size = new(4.4f, 4, 4.4f) });
        Follow(1);
    }

    public IPlatoonMember PlatoonMember => member;

    /// <summary>Nothing until it has loaded.</summary>
    public ModelView? Body { get; private set; }

    public void Update()
    {
        Follow(Stage.Current.Time.StepFraction);
        // A short stop is none: it would twitch.
        var delta = Stage.Current.Time.Delta;
        var isMoving = Vector3.DistanceSquared(Object.Position, seenAt) > 0.16f * delta * delta;
        seenAt = Object.Position;
        restsFor = isMoving ? 0 : restsFor + delta;
        if (isWalking == restsFor < 0.15f || moves is null)
            return;
        isWalking = !isWalking;
        moves.SetTrigger(isWalking ? "Walk" : "Idle");
    }

    /// <summary>The end of its first barrel; nothing for who has none.</summary>
    public Vector3? Muzzle => Body?.Group("muzzle1")?.Position;

    /// <summary>Machines burn out where they fall and stay. People lie there for a while.</summary>
    public void OnDeath()
    {
        Enabled = false;
        moves?.SetTrigger("Death");
        if (look.MovementType == "Biped")
        {
            Tweens.After(this, 8, Object.Destroy);
            return;
        }
        Body?.Tint = burnt;
        Body?.Wash = 0;
    }

    /// <summary>It fires, and its turret follows the target.</summary>
    public void Shoot(Vector3 target)
    {
        if (!isWalking)
            moves?.SetTrigger("Fire");
        if (Body?.Group("Turret") is not { } turret)
            return;
        var way = Vector3.Transform(target - Object.Position, Quaternion.Inverse(Object.LocalRotation));
        Tweens.Cancel(turret);
        Tweens.Turn(turret, Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(way.X, way.Z)), 0.35f);
    }

    protected override void Started()
    {
        switch (look.MovementType)
        {
            case "Biped":
                loadedAssets.AddRange(UnitAsset.GetSceneObject(look.AssetName, (_, sides) =>
                    Show(sides.GetValueOrDefault(UnitAsset.unitAssetNames[member.Role == BattleRole.Attacker ? 0 : 1]))));
                break;
            case "Flying":
                loadedAssets.Add(DroneAsset.GetSceneObject(look.AssetName, (_, template) => Show(template)));
                break;
            case "Vehicle":
                loadedAssets.Add(VehicleAsset.GetSceneObject(look.AssetName, (_, template) => Show(template)));
                break;
            default:
                loadedAssets.Add(TankAsset.GetSceneObject(look.AssetName, (_, template) => Show(template)));
                break;
        }
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void Show(Template? template)
    {
        if (!IsAlive || template?.Make() is not { } body)
            return;
        body.Object.LocalScale = new(look.MovementType == "Biped" ? SizeOfPeople : SizeOfMachines);
        AddChildren(body);
        moves = body.Object.FindBelow<Animator>();
        Body = body.Object.FindAll<ModelView>().FirstOrDefault();
        Body?.Paint = member.Role == BattleRole.Attacker ? blue : red;
        Body?.Wash = look.MovementType == "Biped" ? 0.62f : 0.56f;
    }

    void Follow(float fraction)
    {
        var ahead = member.DirectionAt(fraction);
        Object.LocalPosition = member.PositionAt(fraction);
        if (ahead.X != 0 || ahead.Z != 0)
            Object.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(ahead.X, ahead.Z), 0, 0);
    }
}
