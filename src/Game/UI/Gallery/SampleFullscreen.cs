namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>A full screen whose panes are a full list, an empty one, one whose pictures take their time, and a help page.</summary>
sealed class SampleFullscreen : Fullscreen
{
    readonly ContentDirector panes;
    readonly Tabs tabs;

    public SampleFullscreen()
    {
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
                Title = "QUEUES",
                Note = "3 / 5",
                Close = Close,
                Tabs = tabs = new Tabs { Names = ["RUNNING", "DONE", "SCOUTS"], Chosen = Show },
                Foot = [new ActionButton(Tone.Grey) { Label = "SORT", Grow = new(1, 0) }, new ActionButton { Label = "HELP ALL", Clicked = Help, Grow = new(1.6f, 0) }],
                Children = [panes],
            },
        ];
    }

    public override void StartFullScreen() => tabs.Value = 0;

    static void Help() => PopupSystem.Instance.ShowStandardPopupRaw("HELP IS ON ITS WAY", "Five friends got a faster queue.", false, "OK");

    void Show(int tab) => panes.LoadContent(new[] { "full", "empty", "slow" }[tab]);

    sealed class FullPane : Content
    {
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
                        .. new[] { "Oil refinery", "Barracks", "Tank works", "Radar", "War depot with a name that no row can hold without shrinking it" }
                            .Select((name, index) => new Row { Icon = "build", Text = name, Value = $"{index + 1}h {7 * index + 12}m" }),
                    ],
                },
            ],
        });

        public override void Load() { }
    }

    sealed class EmptyPane : Content
    {
        public EmptyPane() => AddChildren(new EmptyNote("check", "Nothing has been finished since you were here last.") { Place = Place.Fill });

        public override void Load() { }
    }

    /// <summary>Its picture takes two seconds.</summary>
    sealed class SlowPane : Content
    {
        readonly Image picture;

        public SlowPane() => AddChildren(
            new VerticalLayout { Padding = 16, Spacing = 12, Place = Place.FillTop, Children = [picture = new Image { Height = 240 }, new Paragraph("The scouts are back from the ridge.")] });

        public override void Load()
        {
            var arrived = GetPreloadCallback<Sprite>(picture.Object.Id, sprite => picture.Sprite = sprite);
            Tweens.After(this, 2, () => arrived(new Portrait("Ridge")));
        }
    }
}
