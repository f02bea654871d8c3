namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Somebody on foot who always has another place to go to, and may stay for a moment wherever he comes.</summary>
public abstract class Wanderer : Component, IUpdated
{
    /// <summary>Metres from a place at which he has arrived.</summary>
    const float Arrival = 1;

    readonly Walker feet = new();
    bool travelling;
    bool waiting;
    float waitTimer;

    /// <summary>Whether he stays for a moment where he arrives.</summary>
    public bool PatrolWaiting { get; set; }

    /// <summary>Seconds for which he stays, when he does.</summary>
    public float TotalWaitTime { get; init; } = 3;

    /// <summary>How likely he changes his mind at a place, 0 to 1.</summary>
    public float SwitchProbability { get; init; } = 0.2f;

    /// <summary>Where he is found at first.</summary>
    protected abstract Vector3 Beginning { get; }

    public void Update()
    {
        if (travelling && feet.RemainingDistance <= Arrival)
        {
            (travelling, waiting, waitTimer) = (false, PatrolWaiting, 0);
            if (!waiting)
                GoOn();
        }
        if (!waiting)
            return;
        waitTimer += Stage.Current.Time.Delta;
        if (waitTimer < TotalWaitTime)
            return;
        waiting = false;
        GoOn();
    }

    protected override void Started()
    {
        Object.Add(feet);
        feet.StandAt(Beginning);
        GoOn();
    }

    /// <summary>Where he goes from here; none when he has to stay.</summary>
    protected abstract Vector3? ChooseNext();

    protected bool ChangesHisMind() => Random.Shared.NextSingle() < SwitchProbability;

    void GoOn()
    {
        if (ChooseNext() is not { } next)
            return;
        feet.Send(next);
        travelling = true;
    }
}
