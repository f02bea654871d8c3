/*
 * Opens a group on Draft.Current and returns a Scope that ends it, so that a using block closes
 * the group even when the code inside throws. End closes the group opened last, so scopes have to
 * be disposed in the reverse order of their opening, as nested using blocks do.
 */
namespace Miravoll.Utility.Gamehost;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Opens groups of a <see cref="Draft"/> that close at the end of a using block.</summary>
public static class ScopedGUILayout
{
    /// <summary>
    /// Makes a new scope at each read, with End bound to the draft that is current at that moment.
    /// </summary>
    static Scope Closing => Scope.Create(Draft.Current.End);

    public static Scope Area(Area screen, DraftContent content = default, DraftStyle? style = null)
    {
        Draft.Current.BeginArea(screen, content, style);
        return Closing;
    }

    public static Scope Horizontal(params ReadOnlySpan<DraftOption> options) => Horizontal(default, null, options);

    public static Scope Horizontal(DraftContent content, DraftStyle? style, params ReadOnlySpan<DraftOption> options)
    {
        Draft.Current.BeginHorizontal(content, style, options);
        return Closing;
    }

    public static Scope Vertical(params ReadOnlySpan<DraftOption> options) => Vertical(default, null, options);

    public static Scope Vertical(DraftContent content, DraftStyle? style, params ReadOnlySpan<DraftOption> options)
    {
        Draft.Current.BeginVertical(content, style, options);
        return Closing;
    }

    /// <summary>
    /// The caller has to keep position between frames: it sets the scroll only while the view is
    /// new, and is afterwards overwritten with where the view stands.
    /// </summary>
    public static Scope ScrollView(ref Vector2 position, DraftStyle? style = null, params ReadOnlySpan<DraftOption> options)
    {
        Draft.Current.BeginScrollView(ref position, style, options);
        return Closing;
    }

    /// <param name="style">How the ground behind it looks.</param>
    public static Scope ScrollView(
        ref Vector2 position, DraftScrollbars bars, DraftStyle? style = null, params ReadOnlySpan<DraftOption> options)
    {
        Draft.Current.BeginScrollView(ref position, bars, style, options);
        return Closing;
    }
}
