namespace Kelvarn.AI.Weapons;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Projectiles;

/// <summary>A handheld weapon: it points where its carrier looks.</summary>
public sealed class Weapon : MissileWeapon
{
    readonly HandheldWeaponData data;

    public Weapon(AIGuid ownerId, Battlefield battlefield, MissileCollection missiles, HandheldWeaponData data, Ammo ammo)
        : base(ownerId, battlefield, missiles, data, ammo)
    {
        this.data = data;
        Load();
    }

    public override Vector3 OriginalLocalForward => ParentForward;

    public override float YawLimitInDegrees => data.YawLimit;

    public override float DamageFallOff => data.DamageFallOff;

    protected override Vector3 MuzzleDirection => Direction;

    // Who carries its weapon has no class that would be strong against another.
    protected override IReadOnlyList<string> DamageTags => [];

    public override bool IsAimed() =>
        Target is not null && IsFacing(Helper.OnGround(ParentForward), Target.Position, data.AimedThresholdInDegrees);

    // A miss goes down at the target's feet.
    protected override Vector3 GetDestination(ITarget target, bool misses) => NearEdge(target);
}
