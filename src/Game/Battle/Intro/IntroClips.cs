namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;

/// <summary>The movements of a battle's opening, three seconds in all.</summary>
static class IntroClips
{
    public const string Attackers = "Attackers", Defenders = "Defenders", Eye = "Eye", Aircraft = "Aircraft";

    const float ReadyTime = 0.1f, PlayTime = 2.8f;

    /// <summary>How finely a curve is written down.</summary>
    const int Keys = 24;

    /// <summary>What the camera circles around.</summary>
    static readonly Vector3 middle = new(24.5f, 0, 24.5f);

    public static readonly IReadOnlyList<string> Slots = ["slot_0", "slot_1", "slot_2", "slot_3", "slot_4"];

    /// <summary>The eye first looks at who comes, then draws back to where the player commands from.</summary>
    public static IReadOnlyList<MotionClip> Camera { get; } =
    [
        new("Intro", PlayTime)
        {
            Tracks =
            [
                Track(Eye, TrackValue.Position, PlayTime, Smooth, away => new(Moved(away), 0)),
                Track(Eye, TrackValue.Rotation, PlayTime, Smooth, away => Turned(away).AsVector4()),
            ],
            Events = [new(PlayTime, nameof(BattleSceneSystem.OnCompleteIntroCameraAnimationClip))],
        },
        // Towards the field, and back.
        new("Ability", 0.7f)
        {
            Tracks =
            [
                Track(Eye, TrackValue.Position, 0.7f, share => MathF.Sin(share * MathF.PI), near =>
                    new(new Vector3(-0.8f, -3.2f, 3.2f) * near, 0)),
            ],
        },
        // Thrown up, and down again.
        new("Blow", 0.35f)
        {
            Tracks =
            [
                Track(Eye, TrackValue.Position, 0.35f, share => MathF.Sin(share * 2 * MathF.PI) * (1 - share), up =>
                    new(new Vector3(0, 1.1f, 0) * up, 0)),
            ],
        },
    ];

    /// <summary>Where the eye is before anything moves.</summary>
    public static (Vector3 Place, Quaternion Turn) FirstLook => (Moved(1), Turned(1));

    /// <summary>Two aircraft cross the field, the second behind the first.</summary>
    public static IReadOnlyList<MotionClip> Dogfight { get; } =
    [
        new("Dogfight", PlayTime)
        {
            Tracks =
            [
                Track(Aircraft, TrackValue.Position, PlayTime, static share => share, static share =>
                    new(Vector3.Lerp(new(70, 16, 78), new(-42, 20, -60), share), 0)),
            ],
            Events = [new(PlayTime, nameof(BattleSceneSystem.OnCompleteIntroDogfightAnimationClip))],
        },
    ];

    /// <summary>Names leap up, stay to be read, and go.</summary>
    public static IReadOnlyList<MotionClip> Reveal { get; } =
    [
        new("Reveal", PlayTime)
        {
            Tracks =
            [
                new MotionTrack(
                    "",
                    TrackValue.Scale,
                    [0, 0.5f, 0.7f, 0.8f, PlayTime - 0.2f, PlayTime],
                    [new(0.001f), new(0.001f), new(1.15f), Vector4.One, Vector4.One, new(0.001f)]),
            ],
        },
    ];

    /// <summary>A side comes from behind its own line, its support last.</summary>
    public static IReadOnlyList<MotionClip> Army(BattleRole side)
    {
        var (army, way, ended) = side == BattleRole.Attacker
            ? (Attackers, -26f, nameof(BattleSceneSystem.OnCompleteIntroAttackerAnimationClip))
            : (Defenders, 13f, nameof(BattleSceneSystem.OnCompleteIntroDefenderAnimationClip));
        return
        [
            new("Setup", 0) { Tracks = At(0), Events = [new(0, ended)] },
            new("Ready", ReadyTime) { Tracks = At(way), Events = [new(ReadyTime, ended)] },
            new("Play", PlayTime)
            {
                Tracks = [.. Slots.Select((slot, place) =>
                {
                    var time = PlayTime - 0.5f + 0.1f * place;
                    return Track($"{army}/{slot}", TrackValue.Position, time, Braking, rest => new(0, 0, way * rest, 0));
                })],
                Events = [new(PlayTime, ended)],
            },
        ];

        IReadOnlyList<MotionTrack> At(float away) =>
            [.. Slots.Select(slot => new MotionTrack($"{army}/{slot}", TrackValue.Position, [0], [new(0, 0, away, 0)]))];
    }

    static Vector3 Moved(float away) => middle + new Vector3(-3, -15, 24) * away - Vector3.Transform(middle, Turned(away));

    static Quaternion Turned(float away) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, -0.75f * away);

    /// <summary>What is left of a way when one sets out and arrives gently.</summary>
    static float Smooth(float share) => 1 - share * share * (3 - 2 * share);

    /// <summary>What is left of a way for somebody who brakes at its end.</summary>
    static float Braking(float share) => MathF.Pow(1 - share, 1.6f);

    static MotionTrack Track(string target, TrackValue value, float time, Func<float, float> curve, Func<float, Vector4> at)
    {
        var shares = Enumerable.Range(0, Keys + 1).Select(key => key / (float)Keys).ToArray();
        return new MotionTrack(target, value, [.. shares.Select(share => share * time)], [.. shares.Select(share => at(curve(share)))]);
    }
}
