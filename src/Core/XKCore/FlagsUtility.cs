/*
 * Tests and changes bits of a uint in place; a mask may hold several bits: toggling 0b0011 in
 * 0b0110 gives 0b0101.
 */
namespace XKCore;

public static class FlagsUtility
{
    /// <summary>Whether they have any bit in common.</summary>
    public static bool HasFlag(uint flags, uint flag) => (flags & flag) != 0;

    public static void SetFlag(ref uint flags, uint flag) => flags |= flag;

    public static void UnsetFlag(ref uint flags, uint flag) => flags &= ~flag;

    public static void ToggleFlag(ref uint flags, uint flag) => flags ^= flag;
}
