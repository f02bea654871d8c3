namespace Kelvarn.Battle;

using Kelvarn.Engine;

/// <summary>A bar of the field that its mask uncovers: the more damage, the narrower the mask.</summary>
public sealed class QuadBarController(SceneObject mask) : Component
{
    public float Damage { get; private set; }

    public void SetPercentage(float relation)
    {
        Damage = relation;
        mask.LocalScale = new(1 - Math.Clamp(relation, 0, 1), 1, 1);
    }
}
