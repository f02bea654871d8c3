namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// An icon of the interface that hangs over a place of the base. It is always seen whole: it rises above other signs and steps aside
/// for what lies over the base.
/// </summary>
sealed class HangingIcon : IBaseSign
{
    /// <summary>How much of its way to a better place is left after a second.</summary>
    const float Rest = 1e-5f;

    /// <summary>Points of the window that nobody sees.</summary>
    const float Still = 0.2f;

    readonly WorldMarker icon;

    /// <summary>How far above its place it hangs, as a share of the window's height.</summary>
    readonly float above;

    Vector2? way;

    public HangingIcon(WorldMarker icon) => (this.icon, above, icon.Aside) = (icon, icon.Offset, Vector2.Zero);

    public bool IsAlive => icon.IsAlive;

    public SignRank Rank => SignRank.Icon;

    /// <summary>Its size on the screen stays the same, so it seems larger in the world from afar.</summary>
    public (Vector3 Middle, Vector2 Size) Room
    {
        get
        {
            var (up, height) = Picture;
            var window = Stage.Current.Window.Size;
            var size = icon.Object.IsActive ? icon.Size * (Canvas.ScaleIn(window) / window.Y * height) : Vector2.Zero;
            return (icon.Target + up * above * height, size);
        }
    }

    public float Raised
    {
        get;
        set
        {
            field = value;
            icon.Offset = above + value / Picture.Height;
        }
    }

    /// <summary>The way up in the player's view, and how many metres of it he sees where the icon hangs.</summary>
    (Vector3 Up, float Height) Picture
    {
        get
        {
            if (Camera.Main is not { } camera)
                return (Vector3.UnitY, 1);
            var ahead = MathF.Max(Vector3.Transform(icon.Target, camera.Look).Z, 1);
            return (Vector3.Transform(Vector3.UnitY, camera.Object.Rotation), 2 * ahead / camera.Projection.M22);
        }
    }

    /// <summary>Glides to where it is free. One that has just come into sight is there at once.</summary>
    /// <param name="wanted">From where it would like to be, in points of the window; nothing while it is out of sight.</param>
    public void StepAside(Vector2? wanted)
    {
        way = wanted is { } free && way is { } last && Vector2.Distance(last, free) > Still
            ? Vector2.Lerp(free, last, MathF.Pow(Rest, Stage.Current.Time.RealDelta))
            : wanted;
        icon.Aside = way ?? Vector2.Zero;
    }
}
