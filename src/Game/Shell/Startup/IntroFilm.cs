namespace Kelvarn.Shell;

using System.Numerics;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The intro, played live: morning over a base, and the name of the game.</summary>
sealed class IntroFilm : Component, IUpdated
{
    const float Length = 14;
    const float TitleFrom = 3.5f;

    static readonly (float Time, Vector3 Eye, Vector3 Target)[] flight =
    [
        // Through the gate, over the streets, up to where the game begins.
        (0, new(-9, 5, -64), new(3, 3, -34)),
        (4.5f, new(5, 10, -34), new(4, 2, 6)),
        (9.5f, new(36, 26, -14), new(14, 2, 28)),
        (Length, new(48, 66, -20), new(18, 0, 26)),
    ];

    readonly Group title;
    readonly Group curtain;
    readonly Label hint;
    Camera? camera;
    Voice? music;
    float time;

    public IntroFilm() => Children =
    [
        new Canvas
        {
            Name = "Intro",
            SortOrder = 9000,
            Children =
            [
                new Button { Name = "Intro", Place = Place.Fill, Clicked = () => Tapped?.Invoke(), Children = [new Image { Place = Place.Fill, Colour = Colour.Clear }] },
                title = new Group
                {
                    Place = Place.Fill,
                    Opacity = 0,
                    TakesPointer = false,
                    Children =
                    [
                        new Label("KELVARN", TextKind.Title) { Place = Place.Fill, Position = new(0, 180), FontSize = 104, Align = Anchor.Center, HasShadow = true },
                        new Label(Phrase.Key("INTRO_LINE")) { Place = Place.Fill, Position = new(0, 110), Align = Anchor.Center, Colour = Palette.Amber, HasShadow = true },
                    ],
                },
                hint = new Label(Phrase.Key("INTRO_SKIP"), TextKind.Value) { Place = Place.Bottom, Position = new(0, 60), Align = Anchor.Center, HasShadow = true, Active = false },
                curtain = new Group { Place = Place.Fill, TakesPointer = false, Children = [new Image { Place = Place.Fill, Colour = Colour.Black }] },
            ],
        },
    ];

    public Action? Tapped { get; set; }

    public Action? Ended { get; set; }

    public bool ShowsHint
    {
        set => hint.Active = value;
    }

    public void Update()
    {
        time += Stage.Current.Time.Delta;
        if (camera is not null)
            Fly(camera);
        title.Opacity = Math.Clamp((time - TitleFrom) / 1.5f, 0, 1);
        curtain.Opacity = Math.Max(1 - time, Math.Clamp(time - Length + 1, 0, 1));
        if (time >= Length)
            Ended?.Invoke();
    }

    protected override void Activated()
    {
        // The world belongs to the film, and goes with it.
        var world = new WorldScene();
        AddChildren(world);
        camera = world.Object.FindBelow<Camera>();
        if (Assets.Current.Find<Sound>("Sounds/music/base") is { } score)
            music = Audio.Current.Play(score, "BGM", volume: 0.7f, fadeIn: 1);
    }

    protected override void Deactivated()
    {
        if (music is not null)
            Audio.Current.Stop(music, fadeOut: 1);
        Object.FindBelow<WorldScene>(inactiveToo: true)?.Object.Destroy();
        (camera, music) = (null, null);
    }

    void Fly(Camera flying)
    {
        var next = Math.Clamp(Array.FindIndex(flight, point => point.Time > time), 1, flight.Length - 1);
        var (from, to) = (flight[next - 1], flight[next]);
        var share = Math.Clamp((time - from.Time) / (to.Time - from.Time), 0, 1);
        share = share * share * (3 - 2 * share);
        flying.LookFrom(Vector3.Lerp(from.Eye, to.Eye, share), Vector3.Lerp(from.Target, to.Target, share));
    }
}
