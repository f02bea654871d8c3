namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>The places that signs of one kind have got in the current frame, so that none covers another.</summary>
public sealed class MarkerRoom
{
    readonly List<Area> taken = [];
    long frame;

    /// <summary>In points of the window, from the lower left.</summary>
    public IReadOnlyList<Area> Taken
    {
        get
        {
            var now = Stage.Current.Time.FrameCount;
            if (frame != now)
                taken.Clear();
            frame = now;
            return taken;
        }
    }

    /// <summary>Signs that only touch leave each other free.</summary>
    public bool IsTaken(Area place)
    {
        var core = place.Inside(new Edges(1));
        foreach (var other in Taken)
        {
            if (other.Overlaps(core))
                return true;
        }
        return false;
    }

    public void Take(Area place) => taken.Add(place);
}
