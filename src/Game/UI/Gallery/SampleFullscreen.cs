/*
 * Builds a full screen with three tabs, each of which leads to one content pane. Tabs report a
 * choice to Show, which turns the index into a key, and the ContentDirector finds the pane's
 * definition by that key. The panes build their children in their constructors, so only the slow
 * one has work left for Load.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>
/// A full screen whose panes are a full list, an empty one, one whose pictures take their time, and a help page.
/// </summary>
sealed class SampleFullscreen : Fullscreen
{
    readonly ContentDirector panes;
    readonly Tabs tabs;

    public SampleFullscreen()
    {
        // Panes are given as factories rather than as objects. Only "full" sets its own behaviour
        // for being left, Deactivate; the other two keep the default.
        panes = new ContentDirector
        {
            Definitions =
            [
                new("full", () => new FullPane()) { DeselectBehavior = ContentDefinition.ContentBehavior.Deactivate },
                new("empty", () => new EmptyPane()),
                new("slow", () => new SlowPane()),
            ],
        };
        Children =
        [
            new ScreenFrame
            {
                Icon = "queues",
                Title = Phrase.Key("HUD_QUEUES"),
                Note = "3 / 5",
                Close = Close,
                Tabs = tabs = new Tabs
                {
                    Names = [Phrase.Key("HUD_BASE"), Phrase.Key("HUD_HEROES"), Phrase.Key("HUD_MAP")],
                    Chosen = Show,
                },
                Foot =
                [
                    new ActionButton(Tone.Grey) { Label = Phrase.Key("GENERIC_CANCEL_CAPS"), Grow = new(1, 0) },
                    new ActionButton { Label = Phrase.Key("GUILDS_FIND_A_GUILD_TEXT"), Clicked = Help, Grow = new(1.6f, 0) },
                ],
                Children = [panes],
            },
        ];
    }

    /// <summary>
    /// LoadContent is called only from Show, so the first pane depends on the tabs calling Chosen
    /// when their value is set.
    /// </summary>
    public override void StartFullScreen() => tabs.Value = 0;

    static void Help() => PopupSystem.Instance.ShowStandardPopup(
        "GENERIC_NOT_ENOUGH_RESOURCE_STORAGE_TITLE", "GENERIC_NOT_ENOUGH_RESOURCE_STORAGE_BODY", false);

    /// <summary>
    /// The order has to follow the tab names, and the keys have to match the definitions above. A
    /// fourth tab without a key here would throw.
    /// </summary>
    void Show(int tab) => panes.LoadContent(new[] { "full", "empty", "slow" }[tab]);

    sealed class FullPane : Content
    {
        /// <summary>
        /// The times are worked out from the position: the first row reads 1h 12m, the fifth 5h
        /// 40m. Minutes stay below 60 for up to seven entries; an eighth would read 61m.
        /// </summary>
        static readonly string[] works =
        [
            "BUILDING_OILREFINERY",
            "BUILDING_BARRACKS",
            "BUILDING_STRATEGICCOMMAND",
            "BUILDING_NEWMILITIACOMPLEX",
            "TIP_2",
        ];

        public FullPane() => AddChildren(new ScrollView
        {
            Place = Place.Fill,
            Children =
            [
                new VerticalLayout
                {
                    Padding = 12,
                    Spacing = 4,
                    Children =
                    [
                        .. works.Select((key, index) => new Row
                        {
                            Icon = "build",
                            Text = Phrase.Key(key),
                            Value = $"{index + 1}h {7 * index + 12}m",
                        }),
                    ],
                },
            ],
        });

        /// <summary>
        /// Nothing is left to load, as the rows were made in the constructor.
        /// </summary>
        public override void Load() { }
    }

    sealed class EmptyPane : Content
    {
        public EmptyPane() => AddChildren(new EmptyNote("check", Phrase.Key("TIP_7")) { Place = Place.Fill });

        public override void Load() { }
    }

    /// <summary>Its picture takes two seconds.</summary>
    sealed class SlowPane : Content
    {
        readonly Image picture;

        /// <summary>
        /// The image is kept while the layout is built, so that Load can fill the one on show.
        /// </summary>
        public SlowPane() => AddChildren(new VerticalLayout
        {
            Padding = 16,
            Spacing = 12,
            Place = Place.FillTop,
            Children = [picture = new Image { Height = 240 }, new Paragraph(Phrase.Key("RESEARCH_SCOUT_SPEED_DESCRIPTION"))],
        });

        public override void Load()
        {
            // The callback is taken at once but called only after the delay. Until then the
            // picture gets no sprite from here.
            var arrived = GetPreloadCallback<Sprite>(picture.Object.Id, sprite => picture.Sprite = sprite);
            Tweens.After(this, 2, () => arrived(new Portrait("Ridge")));
        }
    }
}
