namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Weapons;
using Kelvarn.Engine;

/// <summary>The turret of a post. The battle turns the whole of it to its target; one sees only the turret turn.</summary>
/// <param name="post">What is seen of it, which never turns.</param>
sealed class PostTurret(IPlatoonMember member, IReadOnlyTurret turret, SceneObject post) : IReadOnlyTurret
{
    public Vector3 Position => turret.Position;

    public Vector3 LocalForward => Turned(turret.LocalForward);

    public Vector3 TurretBaseForward => Turned(turret.TurretBaseForward);

    public Vector3 GunLocalForward => turret.GunLocalForward;

    Vector3 Turned(Vector3 way)
    {
        var body = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(member.Direction.X, member.Direction.Z), 0, 0);
        return Vector3.Transform(Vector3.Transform(way, body), Quaternion.Inverse(post.Rotation));
    }
}
