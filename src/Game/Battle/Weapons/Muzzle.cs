namespace Kelvarn.AI.Gamehost.Components;

using System.Numerics;
using Kelvarn.Engine;
using Miravoll.Utility.Gamehost;

/// <summary>The end of a barrel, where a shot flashes.</summary>
public sealed class Muzzle : Component, IUpdated
{
    const float FlashTime = 0.09f, Pause = 0.05f;

    Component? flash;
    bool continuousFlash;
    bool isSpraying;
    float rest;
    int flashes;

    public static IReadOnlyList<Muzzle> GetMuzzlesInChildren(SceneObject top) => top.FindAll<Muzzle>();

    /// <summary>Those of a model; in one that has none, all parts whose names begin so get one.</summary>
    public static IReadOnlyList<Muzzle> AddMuzzlesInChildren(SceneObject top, string muzzleName) =>
        ComponentUtility.GetOrAddComponentsInChildren<Muzzle>(
            top, name => name.StartsWith(muzzleName, StringComparison.OrdinalIgnoreCase));

    /// <summary>It only takes time while there is something to see.</summary>
    public Muzzle() => Enabled = false;

    /// <param name="continuous">The weapon sprays: it flashes on until it is told to stop.</param>
    public void LoadMuzzleFlash(Template template, bool continuous)
    {
        flash?.Object.Destroy();
        continuousFlash = continuous;
        flash = template.Make();
        flash.Active = false;
        AddChildren(flash);
    }

    public void PlayShortMuzzleFlash()
    {
        if (!continuousFlash)
            Flash();
    }

    public void PlayContinuousMuzzleFlash()
    {
        isSpraying = continuousFlash;
        Enabled |= isSpraying;
    }

    public void StopMuzzleFlash() => isSpraying = false;

    public void Update()
    {
        rest -= Stage.Current.Time.Delta;
        if (rest > 0)
            return;
        flash?.Active = false;
        if (!isSpraying)
            Enabled = false;
        else if (rest < -Pause)
            Flash();
    }

    void Flash()
    {
        if (flash is null)
            return;
        rest = FlashTime;
        // No two look alike.
        flash.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, ++flashes * 2.4f);
        flash.Object.LocalScale = new(0.85f + 0.15f * (flashes % 3));
        Enabled = flash.Active = true;
    }
}
