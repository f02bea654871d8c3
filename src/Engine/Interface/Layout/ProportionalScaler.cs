/*
 * Sizes its object's box on one axis as a share of the parent box's actual size, blended between
 * two percentages by the scale. Engine callbacks and, while it is running, the setters all end in
 * UpdateScale.
 */
namespace Miravoll.Utility.Gamehost;

using Kelvarn;
using Kelvarn.Engine;

/// <summary>Makes its part as large as a share of the parent, on one axis.</summary>
public sealed class ProportionalScaler : Component
{
    float scale;
    float minPercentage;
    float maxPercentage;

    /// <summary>0 is across, 1 is down.</summary>
    public int Axis { get; init; }

    /// <summary>From 0, the smallest share, to 1, the largest.</summary>
    public float Scale
    {
        get => scale;
        set => Change(ref scale, value);
    }

    public float MinPercentage
    {
        get => minPercentage;
        set => Change(ref minPercentage, value);
    }

    public float MaxPercentage
    {
        get => maxPercentage;
        set => Change(ref maxPercentage, value);
    }

    public void UpdateScale()
    {
        if (Object.Box is not { } box || Object.Parent?.Box is not { } parent)
        {
            Log.Error($"[ProportionalScaler] \"{Object}\" needs a parent with a size to take its own from");
            return;
        }
        // Percentages count as fractions: 0.2 and 0.6 at scale 0.5 give 0.4, so a parent of 500
        // yields 200. Only this use is clamped; Scale still returns what was set.
        var size = parent.ActualSize[Axis] * float.Lerp(minPercentage, maxPercentage, Math.Clamp(scale, 0, 1));
        if (Axis == 0)
            box.Width = size;
        else
            box.Height = size;
    }

    protected internal override void Activated() => UpdateScale();

    protected internal override void SizeChanged() => UpdateScale();

    protected internal override void ParentChanged() => UpdateScale();

    /// <summary>
    /// Before the component runs, values are only stored, and Activated applies them together.
    /// </summary>
    void Change(ref float setting, float value)
    {
        setting = value;
        if (IsRunning)
            UpdateScale();
    }
}
