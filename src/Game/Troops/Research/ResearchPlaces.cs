namespace Kelvarn.Troops;

using Kelvarn.Engine;

/// <summary>How far the player had scrolled each list of researches when he left it.</summary>
sealed class ResearchPlaces
{
    readonly Dictionary<string, float> shares = [];

    static ResearchPlaces Own => Game.Current.GetOrCreate<ResearchPlaces>();

    /// <summary>Opens the list where it was left, and remembers from then on where it stands.</summary>
    /// <param name="list">The key of the tree, or the type of the building.</param>
    public static IEnumerator<Wait> Follow(ScrollView view, string list)
    {
        // What it shows has a size only then.
        yield return Wait.Frame;
        var places = Own.shares;
        if (places.TryGetValue(list, out var share))
            view.Share = new(view.Share.X, share);
        view.Scrolled = now => places[list] = now.Y;
    }
}
