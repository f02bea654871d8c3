namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Lets a card sway as if it hung on a thread.</summary>
public sealed class CardAmbient : Component
{
    const float SwayTime = 5;

    int baseRotation = Random.Shared.Next(5, 15);
    int rotationValue = Random.Shared.Next(5, 15);

    protected override void Started() => Sway();

    void Sway()
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(rotationValue));
        Tweens.Turn(Object, turn, SwayTime).Completed = () =>
        {
            rotationValue = -baseRotation * Random.Shared.Next(1, 4);
            baseRotation = -baseRotation;
            Sway();
        };
    }
}

/// <summary>A card that shakes and sparkles when it is tapped.</summary>
public sealed class CardShake : Component, IPointerClicked
{
    public required Animator CardAnimator { get; init; }

    public required Component ParticleNode { get; init; }

    public void PointerClicked(PointerEvent pointer) => Flip();

    public void Flip()
    {
        CardAnimator.SetTrigger("Shake");
        ParticleNode.Active = true;
    }

    protected override void Started() => ParticleNode.Active = false;
}
