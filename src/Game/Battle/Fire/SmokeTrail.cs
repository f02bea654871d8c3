namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>The smoke that a rocket leaves along its way. It stays for a moment when the rocket has arrived.</summary>
sealed class SmokeTrail : Component, IUpdated
{
    const int Corners = 14;

    /// <summary>The share of the way that it covers at most.</summary>
    const float Length = 0.6f;

    readonly Polyline line = new()
    {
        // Young smoke is narrow.
        WidthAlong = static share => 1.25f - 0.85f * share,
        Material = new Material(Shading.Unlit) { Transparent = true, CastsShadow = false, TwoSided = true },
    };

    readonly Vector3[] points = new Vector3[Corners];
    Curve way;
    float head;
    float speed;
    bool isFollowed;

    public SmokeTrail() => Children = [line];

    public bool IsFree { get; private set; } = true;

    public void Begin(in Curve curve, float width)
    {
        (way, head, speed, IsFree, isFollowed) = (curve, 0, 0, false, true);
        line.Width = width;
        line.Active = false;
    }

    /// <param name="share">Of the rocket's way.</param>
    public void Follow(float share)
    {
        if (Stage.Current.Time.Delta is > 0 and var delta)
            speed = (share - head) / delta;
        (head, isFollowed) = (share, true);
    }

    public void Update()
    {
        if (IsFree)
            return;
        if (!isFollowed)
            head += MathF.Max(0.6f, speed) * Stage.Current.Time.Delta;
        isFollowed = false;
        var tail = head - Length;
        if (tail >= 1)
        {
            (IsFree, line.Active) = (true, false);
            return;
        }
        for (var i = 0; i < Corners; i++)
            points[i] = way.At(Math.Clamp(tail + Length * i / (Corners - 1), 0, MathF.Min(head, 1)));
        line.Set(points);
        line.Start = Colour.White.Fade(0);
        line.End = Colour.White.Fade(0.75f * MathF.Min(1, (1 - tail) / Length));
        line.Active = true;
    }
}
