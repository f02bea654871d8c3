namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Plays the clips with which a window comes in and goes out, whenever it is shown or hidden.</summary>
public sealed class SlideInAnimationController : Component, IUpdated
{
    const string In = "SlideInAnimation";
    const string Out = "SlideOutAnimation";

    bool isIn;

    public bool WindowVisible { get; set; }

    Animator Animator => Object.Find<Animator>()!;

    public void Update()
    {
        if (WindowVisible && !isIn)
            SlideIn();
        else if (!WindowVisible && isIn)
            SlideOut();
    }

    public void SlideIn() => Play(In, isNowIn: true);

    public void SlideOut() => Play(Out, isNowIn: false);

    /// <summary>Called by the clips.</summary>
    public void EndOfAnimation()
    {
        if (Animator.Current == Out)
            WindowVisible = false;
    }

    /// <summary>Called by the clips.</summary>
    public void DestroyWindow() => WindowVisible = false;

    protected override void Started() => Animator.Enabled = false;

    void Play(string clip, bool isNowIn)
    {
        isIn = isNowIn;
        Animator.Enabled = true;
        Animator.Play(clip);
    }
}
