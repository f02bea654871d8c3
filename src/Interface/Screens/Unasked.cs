namespace Kelvarn.UI;

/// <summary>
/// Tells what comes up by itself from what the player has opened. He may just be about to tap something else there: it takes no tap
/// before he can have read it.
/// </summary>
public sealed class Unasked
{
    /// <summary>Seconds that he has for it, from when it stands still.</summary>
    public const float ReadingTime = 1;

    bool isOpening;

    /// <summary>Whether a screen that is made now comes up by itself.</summary>
    internal static bool IsOpening => Game.Current.Find<Unasked>()?.isOpening == true;

    /// <param name="open">Shows popups or full screens for which nobody has asked.</param>
    public static void Open(Action open)
    {
        var unasked = Game.Current.GetOrCreate<Unasked>();
        var wasOpening = unasked.isOpening;
        unasked.isOpening = true;
        try
        {
            open();
        }
        finally
        {
            unasked.isOpening = wasOpening;
        }
    }
}
