namespace Kelvarn.Services.Gamehost;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Marks every finger on the screen, for films of the game.</summary>
public sealed class GamehostInputFeedbackService : SystemComponent<GamehostInputFeedbackService>
{
    const int MaxTouchPoints = 5;

    /// <summary>The player's hand is in front of everything.</summary>
    const int AboveAll = 33_000;

    const int NoFinger = int.MinValue;
    const float FadeTime = 0.1f;

    readonly Canvas canvas;
    readonly Sign[] touchPoints =
    [
        .. Enumerable.Range(0, MaxTouchPoints)
            .Select(_ => new Sign("touch", 72) { Place = Place.BottomLeft, Name = "TouchPoint", Active = false }),
    ];
    readonly int[] touchIds = [.. Enumerable.Repeat(NoFinger, MaxTouchPoints)];

    public GamehostInputFeedbackService()
    {
        Name = nameof(GamehostInputFeedbackService);
        Children =
        [
            canvas = new Canvas
            {
                Name = "GamehostInputFeedback",
                SortOrder = AboveAll,
                TakesPointer = false,
                Children = [.. touchPoints],
            },
        ];
    }

    /// <summary>Switches it on or off.</summary>
    public static void ToggleInputFeedback()
    {
        if (Existing is { } shown)
            shown.Object.Destroy();
        else
            Stage.Current.Instantiate(() => new GamehostInputFeedbackService()).Object.IsPersistent = true;
    }

    protected override void Created()
    {
        base.Created();
        Game.Current.GetOrCreate<Step>();
    }

    void Follow()
    {
        foreach (var happened in Stage.Current.Input.Events)
        {
            var slot = Array.IndexOf(touchIds, happened.Pointer);
            switch (happened.Kind)
            {
                // A sixth finger has no mark.
                case InputKind.Press when slot < 0 && Array.IndexOf(touchIds, NoFinger) is var free and >= 0:
                    touchIds[free] = happened.Pointer;
                    Move(free, happened.Place);
                    Show(free);
                    break;
                case InputKind.Move when slot >= 0:
                    Move(slot, happened.Place);
                    break;
                case InputKind.Release when slot >= 0:
                    touchIds[slot] = NoFinger;
                    Hide(slot);
                    break;
            }
        }
    }

    void Move(int slot, Vector2 place)
    {
        var point = touchPoints[slot];
        var unit = canvas.Height / Stage.Current.Window.Size.Y;
        point.Position = new Vector2(place.X, Stage.Current.Window.Size.Y - place.Y) * unit - point.Size / 2;
    }

    void Show(int slot)
    {
        touchPoints[slot].Active = true;
        Fade(slot, 0, 1);
    }

    void Hide(int slot) => Fade(slot, 1, 0).Completed = () => touchPoints[slot].Active = false;

    Tween Fade(int slot, float from, float to)
    {
        Tweens.Cancel(touchPoints[slot]);
        return Tweens.Value(
            touchPoints[slot], from, to, FadeTime, opacity => touchPoints[slot].Colour = Palette.Text.Fade(opacity));
    }

    /// <summary>Follows whichever service there is: once a frame's input was taken in, nobody can read it any more.</summary>
    sealed class Step
    {
        public Step() => Stage.Current.OnEach(Phase.Incoming, () => Existing?.Follow());
    }
}
