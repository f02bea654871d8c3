namespace Kelvarn.AI.Gamehost.Components;

using System.Numerics;
using Kelvarn.AI.SpecialAttacks;
using Kelvarn.Engine;

/// <summary>Keeps its object on the way of an air strike, and eases it into each turn.</summary>
public sealed class SpecialAttack(ISpecialAttack attack) : Component, IUpdated
{
    const float TurnsPerSecond = 7.5f;

    public void Update()
    {
        Object.LocalPosition = attack.Position;
        Turn(Math.Min(TurnsPerSecond * Stage.Current.Time.Delta, 1));
    }

    protected override void Started()
    {
        Object.LocalPosition = attack.Position;
        Turn(1);
    }

    void Turn(float share)
    {
        var ahead = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(attack.Direction.X, attack.Direction.Z), 0, 0);
        Object.LocalRotation = Quaternion.Slerp(Object.LocalRotation, ahead, share);
    }
}
