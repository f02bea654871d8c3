namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Something that bursts wherever and as often as it is told to.</summary>
sealed class BattleEffect(Action<Blasts, Vector3> show) : Component
{
    public void Play(Blasts blasts, Vector3 place) => show(blasts, place);
}
