namespace Kelvarn.Controllers;

using Kelvarn.Engine;

/// <summary>Lets a shown number run to its new value.</summary>
public sealed class ResourceDisplayController : SystemComponent<ResourceDisplayController>
{
    int last;

    /// <summary>Seconds that it takes.</summary>
    public float Time { get; init; } = 2;

    /// <param name="id">What the last roll of this number returned; it gives way to this one.</param>
    /// <param name="update">Gets every number on the way, and the new value at the end.</param>
    public static int Roll(int id, long current, long newValue, Action<float> update)
    {
        if (Existing is not { } own)
            return id;
        if (id != 0)
            Tweens.Cancel(own, id);
        Tweens.Value(own, current, newValue, own.Time, update, ++own.last).Ease = Eases.OutExpo;
        return own.last;
    }
}
