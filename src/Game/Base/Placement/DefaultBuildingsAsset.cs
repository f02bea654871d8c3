namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Stands for a building whose model still loads: it grows out of the ground, and folds away when that has come.</summary>
public sealed class DefaultBuildingsAsset : Component
{
    const float Growing = 0.35f, Folding = 0.25f;

    bool isFolding;

    public void RemoveDefaultAsset()
    {
        if (isFolding)
            return;
        isFolding = true;
        Object.Find<Animator>()?.SetFlag("Open", true);
        Tweens.After(this, Folding, () => Tweens.Scale(Object, new Vector3(1, 0, 1), Folding).Completed = Object.Destroy);
    }

    protected override void Started()
    {
        Object.LocalScale = new Vector3(1, 0, 1);
        Tweens.Scale(Object, Vector3.One, Growing);
    }
}
