namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.Server;

/// <summary>Says that something in a building is done and waits for the player.</summary>
public interface IReadyMark
{
    SceneObject Object { get; }

    void Load(Activity activity, BuildingController building);
}

/// <summary>
/// Shows one kind of work over a building: a bar while it takes time, then a mark until the player has taken what it brought.
/// </summary>
public class WorkSigns(ActivityKind kind, Func<BuildingBar> makeBar, Func<IReadyMark>? makeMark = null)
{
    Activity? shown;
    BuildingBar? bar;
    IReadyMark? mark;

    public ActivityKind Kind => kind;

    /// <param name="activity">None while there is no such work.</param>
    public void Show(Activity? activity, BuildingController building)
    {
        // Where one ends the next may begin at once, and has a picture of its own.
        var isSame = shown?.Timer.InitialTime == activity?.Timer.InitialTime;
        shown = activity;
        var isRunning = activity?.Timer.IsExpired() == false;
        if (bar is not null && !(isSame && isRunning))
        {
            bar.Object.Destroy();
            bar = null;
        }
        if (mark is not null && (activity is null || isRunning || !isSame))
        {
            mark.Object.Destroy();
            mark = null;
        }
        if (activity is null)
            return;
        if (!isRunning)
        {
            if (mark is null && makeMark is not null)
                (mark = makeMark()).Load(activity, building);
        }
        else if (bar is null)
        {
            building.AddChildren(bar = makeBar());
            bar.Load(activity, building.InWorldUIHeight);
        }
        else
        {
            bar.Follow(activity);
        }
    }
}

/// <summary>The troops that a building trains. They come to the player by themselves.</summary>
public sealed class TrainingProgressController() : WorkSigns(ActivityKind.Training, static () => new TrainingProgressBarController());
