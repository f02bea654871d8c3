namespace Kelvarn.Systems;

using Kelvarn.Engine;
using Quorvel.App;

/// <summary>
/// Counts seconds and waits for moments of the service's clock, for whoever has no object of his own to do it on.
/// </summary>
public sealed class ClientRoutineSystem : SystemComponent<ClientRoutineSystem>, IUpdated
{
    readonly OrderedDictionary<string, (long FinalTime, Action Callback)> alarms = [];

    public ComponentRoutine AddClientRoutine(IEnumerator<Wait> routine) => StartRoutine(routine);

    public void RemoveClientRoutine(ComponentRoutine? routine) => routine?.Stop();

    /// <summary>Counts down, a step a second, and says how many are left; 0 is the last.</summary>
    public ComponentRoutine AddClientTimeoutRoutine(long remainingSecs, Action<long> action) =>
        StartRoutine(Count(remainingSecs, -1, action));

    /// <summary>Counts up, a step a second, until it is removed.</summary>
    public ComponentRoutine AddClientCountUpRoutine(long initialSecs, Action<long> action) =>
        StartRoutine(Count(initialSecs, 1, action));

    /// <summary>Calls back when the service's clock has come to a moment. An alarm of the same name is replaced.</summary>
    public void AddServerTimeRoutine(string id, long finalTime, Action callback) =>
        alarms[id] = (finalTime, callback);

    public void RemoveServerTimeRoutine(string id) => alarms.Remove(id);

    public void Update()
    {
        // Alarms belong to the game, so they wait while it is paused.
        if (alarms.Count == 0 || Stage.Current.Time.Delta == 0)
            return;
        var now = Manager.ServerNowUtc;
        foreach (var (id, (finalTime, callback)) in alarms)
        {
            if (finalTime > now)
                continue;
            alarms.Remove(id);
            callback();
            return;
        }
    }

    static IEnumerator<Wait> Count(long current, int step, Action<long> action)
    {
        while (step > 0 || current > 0)
        {
            yield return Wait.For(1);
            action(current += step);
        }
    }
}
