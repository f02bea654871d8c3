namespace Kelvarn.Shell;

using Kelvarn.Analytics;
using Kelvarn.Engine;

/// <summary>
/// Shows the intro once, on the first start, over the loading that goes on behind it. It can be tapped away after some seconds,
/// or as soon as the loading has come far enough.
/// </summary>
public sealed class VideoSystem : SystemComponent<VideoSystem>, IUpdated
{
    public const float TimeToSkip = 6;

    const string ShowKey = "ShowIntroVideo";
    const string FileName = "intro";

    readonly IntroFilm film = new() { Active = false };
    double startTime;

    public VideoSystem()
    {
        Children = [film];
        film.Tapped = Skip;
        film.Ended = () =>
        {
            AnalyticsSystem.Existing?.IntroVideoFinished(FileName, SecondsPlayed);
            StopAndHide();
        };
    }

    /// <summary>The film is over, was tapped away, or was never shown.</summary>
    public bool IsComplete { get; private set; }

    public bool IsPlaying => film is { Active: true, HasBegun: true };

    /// <summary>Raised once, when the film is gone.</summary>
    public Event<VideoSystem> OnVideoEndEvent { get; } = new();

    int SecondsPlayed => (int)(Stage.Current.Time.RealNow - startTime);

    public bool CanSkip
    {
        get;
        set
        {
            field = value;
            film.ShowsHint = value && film.Active;
        }
    }

    /// <summary>By somebody who will have it go on.</summary>
    public bool IsPaused { get; private set; }

    public void Pause() => film.IsPaused = IsPaused = true;

    public void Resume() => film.IsPaused = IsPaused = false;

    public void ShowOnce()
    {
        var preferences = Preferences.Current;
        if (preferences.GetInt(ShowKey, 1) == 0)
        {
            StopAndHide();
            return;
        }
        preferences.SetInt(ShowKey, 0);
        preferences.Save();
        ShowAndPlay();
    }

    public void ShowAndPlay()
    {
        startTime = Stage.Current.Time.RealNow;
        film.Active = true;
        CanSkip = false;
        AnalyticsSystem.Existing?.IntroVideoStarted(FileName);
    }

    public void StopAndHide()
    {
        if (IsComplete)
            return;
        film.Active = false;
        (CanSkip, IsComplete) = (false, true);
        OnVideoEndEvent.Raise(this);
    }

    public void Update()
    {
        if (film.Active && !CanSkip && Stage.Current.Time.RealNow - startTime >= TimeToSkip)
            CanSkip = true;
    }

    // A minimised window would play it to nobody.
    protected override void ApplicationPaused() => film.IsPaused = true;

    protected override void ApplicationResumed() => film.IsPaused = IsPaused;

    void Skip()
    {
        if (!CanSkip)
            return;
        AnalyticsSystem.Existing?.IntroVideoSkipped(FileName, SecondsPlayed);
        StopAndHide();
    }
}
