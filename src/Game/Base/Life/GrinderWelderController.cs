namespace Kelvarn.Base;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Engine;

/// <summary>A worker who grinds until the sparks fly, knocks on what he has made, and looks about. What he does next is chance.</summary>
public sealed class GrinderWelderController : Component
{
    const string Clang = "MetalClang_V4";

    /// <summary>Metres from the camera at which he is no longer heard.</summary>
    const float Earshot = 75;

    static readonly string[] animationList = ["Knock", "LookRound", "Stretch"];

    readonly Particles sparks = Sparks.Make();

    readonly Particles smoke = new()
    {
        Most = 12,
        Rate = 3,
        IsEmitting = false,
        Life = (1.6f, 2.6f),
        Speed = (0.4f, 0.8f),
        Size = (0.3f, 0.5f),
        Growth = 3.4f,
        Pull = new(0.15f, 0.1f, 0.1f),
        Colours = [Colour.Hex("D8D4CA00"), Colour.Hex("D8D4CA60"), Colour.Hex("C4C2BC00")],
    };

    /// <summary>Seconds from bending down to the first spark.</summary>
    public float WaitTimeParticles { get; init; } = 0.6f;

    /// <summary>Seconds for which sparks fly.</summary>
    public float WaitTimeAction { get; init; } = 4;

    /// <summary>Seconds that he needs to rise.</summary>
    public float WaitTimeReset { get; init; } = 0.7f;

    /// <summary>Where the sparks come from.</summary>
    public SceneObject? ParticleFXTransform { get; init; }

    /// <summary>He strikes metal: his movements say when.</summary>
    public void PlayAudio()
    {
        if (Camera.Main is { } ear && Vector3.Distance(ear.Object.Position, Object.Position) < Earshot
            && AudioSystem.Existing is { } audio && audio.IsThere(Clang))
            audio.PlaySFX(Clang);
    }

    protected override void Started()
    {
        if (Object.Find<Animator>() is not { } worker)
            return;
        ParticleFXTransform?.Add(sparks);
        ParticleFXTransform?.Add(smoke);
        StartRoutine(Work(worker));
    }

    static bool Toss() => Random.Shared.Next(2) == 0;

    IEnumerator<Wait> Work(Animator worker)
    {
        // Not all begin at the same time.
        if (Toss())
            yield return Wait.For(worker.Length);
        while (true)
        {
            if (Toss())
            {
                worker.SetTrigger("ActionStart");
                yield return Wait.For(WaitTimeParticles);
                sparks.IsEmitting = smoke.IsEmitting = true;
                yield return Wait.For(WaitTimeAction);
                sparks.IsEmitting = smoke.IsEmitting = false;
                worker.SetTrigger("ActionReset");
                yield return Wait.For(WaitTimeReset);
            }
            worker.SetTrigger(animationList[Random.Shared.Next(animationList.Length)]);
            yield return Wait.For(worker.Length);
        }
    }
}
