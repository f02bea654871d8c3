namespace Quorvel;

using Kelvarn;

public static class FBUtils
{
    /// <summary>A social network's screen has covered the game, or has gone.</summary>
    public static void OnHideGamehost(bool isGameShown) => Log.Info($"OnHideGamehost : {isGameShown}");
}
