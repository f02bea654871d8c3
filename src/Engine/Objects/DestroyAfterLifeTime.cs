namespace Miravoll.Utility.Gamehost;

using Kelvarn.Engine;

/// <summary>Ends its object after some seconds of game time.</summary>
public sealed class DestroyAfterLifeTime : Component, IUpdated
{
    float lifeTimer;

    public float LifeTime { get; init; }

    public void Update()
    {
        lifeTimer += Stage.Current.Time.Delta;
        if (LifeTime < lifeTimer)
            Object.Destroy();
    }
}
