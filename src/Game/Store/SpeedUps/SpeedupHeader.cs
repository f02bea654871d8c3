namespace Kelvarn.Store;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// What is made faster and how long it still takes. The green end of its bar is the time that costs nothing; once that is
/// reached, the button beside it ends the wait.
/// </summary>
public sealed class SpeedupHeader : Element, IUpdated
{
    const float ShortestEnd = 0.04f;

    static readonly Plate green = new() { Top = Tone.Green.Light(), Bottom = Tone.Green.Dark() };

    readonly Holder art;
    readonly Photo picture;
    readonly Label statusText;
    readonly Label timeRemainingText;
    readonly Bar progress;
    readonly Image freeTime;
    readonly FreeButton finishFreeButton;
    Activity? activity;
    long shownSecond = -1;

    public SpeedupHeader()
    {
        Height = 92;
        Object.Add(new ReadingLine { Spacing = 14 });
        AddChildren(
            art = new Holder
            {
                Size = new(124, 92),
                Children = [new Image(Plates.Stage) { Inset = 0 }, picture = new Photo { Inset = 3 }],
            },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Children =
                [
                    statusText = new Label("", TextKind.Caption) { IsQuiet = true, Height = 20 },
                    timeRemainingText = new Label { FontSize = 42, Height = 46, Colour = Palette.Amber },
                    progress = new Bar(Tone.Amber)
                    {
                        Height = 26,
                        Children = [freeTime = new Image(green) { TakesPointer = false }],
                    },
                ],
            },
            finishFreeButton = new FreeButton { Name = "Free", Clicked = OnFinishFreeClicked });
    }

    /// <summary>The player needs nothing more for it.</summary>
    public required Action CompleteAction { get; init; }

    public void Load(Activity shown)
    {
        var isNew = activity is null;
        activity = shown;
        if (shown.Art is { } make)
        {
            if (isNew)
                ShowArt(make());
        }
        else if (shown.Picture is { } ask)
            picture.Load(AssetLoadMethod.Preload, ask);
        statusText.Phrase = shown.Status;
        var free = shown.FinishForFree is null ? 0 : HomeRules.GetFreeCompletionSeconds(
            DefinitionSystem.Instance.Tables, PlayerSystem.Instance.PlayerBonuses.Bonuses) * 1000L;
        finishFreeButton.Active = freeTime.Active = free > 0;
        finishFreeButton.Time = free;
        var share = shown.Timer.Duration > 0 ? Math.Min((float)free / shown.Timer.Duration, 1) : 1;
        // Of a day, five minutes are still to be seen.
        freeTime.Inset = 2;
        freeTime.Place = new(new(1 - Math.Max(share, ShortestEnd), 0), new(1, 1), new(0.5f));
        shownSecond = -1;
        Update();
    }

    public void Update()
    {
        if (activity is not { Timer: var timer })
            return;
        progress.Amount = Math.Clamp(timer.Progress(), 0, 1);
        var remaining = timer.GetRemainingTime();
        if (remaining / 1000 == shownSecond)
            return;
        shownSecond = remaining / 1000;
        timeRemainingText.Value = TimeUtility.TimeToDisplayStringConverter(remaining, false);
        finishFreeButton.IsInteractable = activity.CanFinishForFree;
    }

    void ShowArt(Element own)
    {
        own.Inset = 0;
        art.AddChildren(own);
    }

    void OnFinishFreeClicked()
    {
        activity?.FinishForFree?.Invoke();
        CompleteAction();
    }

    /// <summary>Says from when on it can be used.</summary>
    sealed class FreeButton : Button
    {
        static readonly Plate closed = new()
        {
            Top = Palette.Shade(32),
            Bottom = Palette.Shade(22),
            Cut = 10,
            Edge = Palette.DarkGreen.Fade(0.55f),
        };

        readonly Label from;

        public FreeButton()
        {
            Size = new(120, 92);
            var plate = Object.Add(new Image(closed));
            Object.Add(new ButtonSFXController());
            Object.Add(new VerticalLayout { Align = Anchor.Center, Padding = new Edges(4, 0) });
            var label = new Label(Phrase.Key("SPEEDUP_POPUP_FREE"), TextKind.Button) { Align = Anchor.Center };
            AddChildren(label, from = new Label("", TextKind.Caption) { Align = Anchor.Center, Colour = Palette.Green });
            StateChanged = state =>
            {
                var isOpen = state != ControlState.Off;
                plate.Sprite = isOpen ? Plates.Button(Tone.Green) : closed;
                plate.Colour = state == ControlState.Pressed ? Palette.Pressed : Colour.White;
                label.Colour = isOpen ? Tone.Green.Ink() : Palette.Quiet;
                from.Active = !isOpen;
            };
            StateChanged(State);
        }

        public long Time
        {
            set => from.Phrase = Phrase.Key(
                "SPEEDUP_POPUP_FREE_BELOW", TimeUtility.TimeToDisplayStringConverter(value, false));
        }
    }
}
