namespace Kelvarn.AI.Abilities;

/// <summary>A number of hits or heals at even intervals. The owner passes the time, acts when one is due and counts it.</summary>
/// <param name="count">With 0 it is over before it begins.</param>
/// <param name="interval">Seconds.</param>
/// <param name="lead">How long before each hit its target is chosen. No hit comes sooner than this after the last.</param>
public sealed class TickSeries(int count, float interval, float lead = 0)
{
    float time;

    public int Count => count;

    /// <summary>How many there were.</summary>
    public int Done { get; private set; }

    public bool IsOver => Done >= count;

    /// <summary>The next one is so near that its target is chosen now.</summary>
    public bool IsNear => lead >= interval - time;

    public bool IsDue => time >= interval && time > lead;

    /// <summary>So many within a time.</summary>
    public static TickSeries Within(float seconds, int count, float lead = 0) => new(count, seconds / count, lead);

    /// <summary>As many as whole intervals fit into a time; none when there is no interval.</summary>
    public static int CountIn(float seconds, float interval) => interval > 0 ? (int)(seconds / interval) : 0;

    public void Pass(float deltaTime) => time += deltaTime;

    /// <summary>Counts one and begins to wait for the next.</summary>
    public void Next()
    {
        Done++;
        time = 0;
    }

    /// <summary>All of them once more.</summary>
    public void Restart() => Done = 0;
}
