namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using Sonnvik;

/// <summary>
/// Shows a value that runs after the true one, ever slower the nearer it gets. It costs nothing once it is there.
/// </summary>
/// <param name="speed">The part of the way that it makes in a thirtieth of a second.</param>
/// <param name="show">Gets the value, and which share that is of the most that it can be.</param>
sealed class Glide(float speed, Action<float, float> show)
{
    const float SnapDistance = 0.1f;

    // A value, and what would be all of it.
    Vector2 current;
    Vector2 target;
    SRId routine;
    double rested;

    public void Start(SceneObject owner)
    {
        routine = SonnRoutine.StartRoutine(owner, Run());
        SonnRoutine.PauseRoutine(routine);
    }

    /// <summary>Stays where it is for a while, whatever comes.</summary>
    public void Rest(float seconds) => rested = Stage.Current.Time.RealNow + seconds;

    public void GoTo(float value, float most)
    {
        target = new(value, most);
        SonnRoutine.ResumeRoutine(routine);
    }

    /// <summary>Shows the same once more, which may be written in another way by now.</summary>
    public void ShowAgain() => SonnRoutine.ResumeRoutine(routine);

    IEnumerator<Wait> Run()
    {
        while (true)
        {
            while (Stage.Current.Time.RealNow < rested)
                yield return Wait.Frame;
            var away = target - current;
            if (Math.Max(Math.Abs(away.X), Math.Abs(away.Y)) > SnapDistance)
            {
                current += away * (1 - MathF.Pow(1 - speed, Stage.Current.Time.RealDelta * 30));
            }
            else
            {
                current = target;
                SonnRoutine.PauseRoutine(routine);
            }
            show(current.X, current.Y > 0 ? Math.Clamp(current.X / current.Y, 0, 1) : 0);
            yield return Wait.Frame;
        }
    }
}
