namespace Kelvarn.Shell;

using System.Numerics;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The intro, played live: morning over a base, and the name of the game.</summary>
sealed class IntroFilm : Component, IUpdated
{
    const float Length = 9;
    const float TitleFrom = 2.2f;
    const float MusicVolume = 0.7f;

    /// <summary>A world that takes longer to build than this is shown as far as it is.</summary>
    const float Patience = 5;

    static readonly (float Time, Vector3 Eye, Vector3 Target)[] flight =
    [
        // Through the gate, over the streets, up to where the game begins.
        (0, new(-9, 5, -64), new(3, 3, -34)),
        (3, new(5, 10, -34), new(4, 2, 6)),
        (6.2f, new(36, 26, -14), new(14, 2, 28)),
        (Length, new(48, 66, -20), new(18, 0, 26)),
    ];

    static readonly Plate shadeAbove = new() { Top = Colour.Clear, Bottom = Palette.Shade(75) };
    static readonly Plate shadeBelow = new() { Top = Palette.Shade(75), Bottom = Colour.Clear };

    readonly Group title;
    readonly Group curtain;
    readonly Label hint;
    WorldScene? world;
    Camera? camera;
    Voice? music;
    float waited;
    float time;

    public IntroFilm() => Children =
    [
        new Canvas
        {
            Name = "Intro",
            SortOrder = 9000,
            Children =
            [
                new Button
                {
                    Name = "Intro",
                    Place = Place.Fill,
                    Clicked = () => Tapped?.Invoke(),
                    Children = [new Image { Place = Place.Fill, Colour = Colour.Clear }],
                },
                title = new Group
                {
                    Place = Place.Fill,
                    Opacity = 0,
                    TakesPointer = false,
                    Children =
                    [
                        // The sky behind the words is as bright as they are.
                        new Image(shadeAbove)
                        {
                            Place = new(new(0, 0.5f), new(1, 0.5f), new(0.5f, 0)),
                            Position = new(0, 105),
                            Size = new(0, 165),
                        },
                        new Image(shadeBelow)
                        {
                            Place = new(new(0, 0.5f), new(1, 0.5f), new(0.5f, 1)),
                            Position = new(0, 105),
                            Size = new(0, 95),
                        },
                        new Label("KELVARN", TextKind.Title)
                        {
                            Place = Place.Fill,
                            Position = new(0, 180),
                            FontSize = 104,
                            Align = Anchor.Center,
                            HasShadow = true,
                        },
                        new Label(Phrase.Key("INTRO_LINE"))
                        {
                            Place = Place.Fill,
                            Position = new(0, 108),
                            FontSize = 26,
                            Align = Anchor.Center,
                            Colour = Palette.Amber,
                            HasShadow = true,
                        },
                    ],
                },
                hint = new Label(Phrase.Key("INTRO_SKIP"), TextKind.Value)
                {
                    Place = Place.Bottom,
                    Position = new(0, 60),
                    Align = Anchor.Center,
                    HasShadow = true,
                    Active = false,
                },
                curtain = new Group
                {
                    Place = Place.Fill,
                    TakesPointer = false,
                    Children = [new Image { Place = Place.Fill, Colour = Colour.Black }],
                },
            ],
        },
    ];

    public Action? Tapped { get; set; }

    public Action? Ended { get; set; }

    /// <summary>Its world is there to be seen.</summary>
    public bool HasBegun => time > 0;

    /// <summary>It stands still, without its music, until somebody can see it again.</summary>
    public bool IsPaused
    {
        get;
        set
        {
            field = value;
            music?.Volume = value ? 0 : MusicVolume;
        }
    }

    public bool ShowsHint
    {
        set => hint.Active = value;
    }

    public void Update()
    {
        if (IsPaused)
            return;
        var passed = Stage.Current.Time.Delta;
        curtain.Active = title.Active = HasBegun || world is { IsComplete: true } || (waited += passed) > Patience;
        if (!curtain.Active)
            return;
        time += passed;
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
        world = new WorldScene();
        AddChildren(world);
        camera = world.Object.FindBelow<Camera>();
        if (Assets.Current.Find<Sound>("Sounds/music/base") is { } score)
            music = Audio.Current.Play(score, "BGM", volume: IsPaused ? 0 : MusicVolume, fadeIn: 1);
    }

    protected override void Deactivated()
    {
        if (music is not null)
            Audio.Current.Stop(music, fadeOut: 1);
        world?.Object.Destroy();
        (world, camera, music) = (null, null, null);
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
