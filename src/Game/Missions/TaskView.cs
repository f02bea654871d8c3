namespace Kelvarn.Missions;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Assets;

enum TaskStage
{
    Open,

    /// <summary>Done, and not yet paid.</summary>
    Ready,

    Claimed,

    /// <summary>Its time is up.</summary>
    Over,
}

/// <summary>One of a set of tasks. What can be taken fills a row of its own; all others are cards, two in a row.</summary>
abstract class TaskView : Button
{
    private protected TaskView(Plate ground, Label title)
    {
        Title = title;
        Object.Add(new Image(ground));
        Object.Add(new ButtonSFXController());
        // It gives way under the finger.
        WasClicked.Subscribe(this, _ => Tweens.Value(this, 0.96f, 1, 0.2f, scale => Scale = new(scale)));
    }

    private protected Photo Picture { get; } = new() { Inset = 0, Cut = new(10, 0), Covers = new(0.5f) };

    private protected Label Title { get; }

    /// <param name="ask">Asks for its picture.</param>
    /// <param name="times">By how much what it brings is multiplied.</param>
    public void Load(Phrase text, Func<int, Action<Sprite?>, AssetId> ask, int times)
    {
        Title.Phrase = text;
        ShowTimes(times > 1 ? Phrase.Key("OBJECTIVE_REWARD_TIMES", times) : default);
        Picture.Load(AssetLoadMethod.AsyncLoad, ask);
    }

    public abstract void Show(TaskStage stage, int done, int required);

    private protected abstract void ShowTimes(Phrase times);
}

/// <summary>A task that is done: its reward waits.</summary>
sealed class ReadyTask : TaskView
{
    readonly Label multiplier;

    /// <param name="claim">Takes what it brings.</param>
    public ReadyTask(Action claim) : base(Plates.Ready, new Paragraph { HasEdge = true })
    {
        (Height, Clicked) = (132, claim);
        AddChildren(
            new ReadingLine
            {
                Inset = 0,
                Padding = new Edges(2, 2, 14, 2),
                Spacing = 14,
                Children =
                [
                    new Holder { Size = new(190, 128), Children = [Picture] },
                    new VerticalLayout
                    {
                        Grow = new(1, 0),
                        Align = Anchor.Left,
                        Spacing = 4,
                        Children = [Title, multiplier = new Label("", TextKind.Button) { Height = 30, Colour = Palette.Amber, HasEdge = true }],
                    },
                    new ActionButton { Name = "Claim", Size = new(176, 80), Label = Phrase.Key("OBJECTIVE_CLAIM").InCapitals, Clicked = claim },
                ],
            },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false });
    }

    public override void Show(TaskStage stage, int done, int required)
    {
    }

    private protected override void ShowTimes(Phrase times) => (multiplier.Phrase, multiplier.Active) = (times, times != default);
}

/// <summary>A task that is still to be done, with the way there, or one that was paid.</summary>
sealed class TaskCard : TaskView
{
    const float PictureHeight = 138;

    readonly Label multiplier;
    readonly ProgressLine progress;
    readonly ActionButton go;
    readonly Label claimed;
    readonly Image dimmer;
    readonly Sign mark;

    /// <param name="way">Leads to where it can be done.</param>
    public TaskCard(Action way) : base(Plates.Card, new Label())
    {
        (Height, Clicked) = (256, way);
        AddChildren(
            new VerticalLayout
            {
                Inset = 0,
                Padding = new Edges(2, 2, 2, 12),
                Spacing = 6,
                Children =
                [
                    new Holder
                    {
                        Height = PictureHeight,
                        Children =
                        [
                            new Image(Rays.Steel) { Inset = 0, Cut = new(10, 0), TakesPointer = false },
                            Picture,
                            multiplier = new Label("", TextKind.Button)
                            {
                                Place = Place.TopRight, Position = new(-12, -4), Height = 32, Colour = Palette.Amber, HasEdge = true,
                            },
                        ],
                    },
                    new Holder { Height = 30, Children = [Title] },
                    new ReadingLine
                    {
                        Height = 56,
                        Padding = new Edges(10, 0),
                        Spacing = 8,
                        Children =
                        [
                            progress = new ProgressLine { Height = 56, Grow = new(1, 0) },
                            go = new ActionButton(Tone.Grey)
                            {
                                Name = "Go", Size = new(112, 56), Label = Phrase.Key("OBJECTIVE_GO").InCapitals, Clicked = way,
                            },
                            claimed = new Label(Phrase.Key("DAILY_REWARD_CLAIMED_LABEL"))
                            {
                                Grow = new(1, 0), Height = 56, Align = Anchor.Center, IsQuiet = true,
                            },
                        ],
                    },
                ],
            },
            dimmer = new Image { Inset = 0, Cut = new(12), Colour = Palette.Shade(55), TakesPointer = false },
            mark = new Sign("check", 74) { Place = Place.Top, Position = new(0, -PictureHeight / 2 + 37), Colour = Palette.Green },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false });
        Title.Inset = new(14, 0);
    }

    public override void Show(TaskStage stage, int done, int required)
    {
        var isClaimed = stage == TaskStage.Claimed;
        progress.Show(done, required);
        (progress.Active, go.Active, claimed.Active) = (!isClaimed, !isClaimed, isClaimed);
        go.IsInteractable = IsInteractable = stage == TaskStage.Open;
        dimmer.Active = stage != TaskStage.Open;
        mark.Active = isClaimed;
    }

    private protected override void ShowTimes(Phrase times) => multiplier.Phrase = times;
}
