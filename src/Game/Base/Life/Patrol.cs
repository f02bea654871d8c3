namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Flies round the base, outside its wall, where it hides nothing.</summary>
sealed class Patrol : Component, IUpdated
{
    const float Height = 13, SecondsForRound = 50;

    static readonly Vector3 middle = new(3, Height, 22);
    static readonly Vector2 half = new(52, 66);

    public void Update()
    {
        var (sin, cos) = MathF.SinCos((float)(Stage.Current.Time.Now % SecondsForRound) / SecondsForRound * MathF.Tau);
        Object.LocalPosition = middle + new Vector3(cos * half.X, MathF.Sin(sin * 9) * 0.5f, sin * half.Y);
        Object.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(-sin * half.X, cos * half.Y), 0.1f, 0.16f);
    }
}
