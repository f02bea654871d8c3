/*
 * Builds the upper bar of a battle: a panel for each side, a timer and a bar that shows the
 * balance of health. LoadProfileInfo fills both panels and slides them in, and it must run before
 * SetPower, because the panels scale the starting power it gives them. AnimateActivity brings in
 * the timer and the balance bar. After that SetTime and SetPower carry the state of the battle;
 * the balance moves through a glide that calls ShowBalance.
 */
namespace Kelvarn.Battle;

using System.Globalization;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Both sides of a battle, how they stand, and the time that the attacker has left.</summary>
public sealed class BattleTopHudController : TopHud
{
    const float InfoOffsetX = 350;
    const float InfoOffsetTime = 1;
    const float ActivityOffsetY = 150;
    const float ActivityOffsetTime = 1.5f;
    const float BackgroundAlphaTime = 0.5f;

    static readonly Plate shade = new() { Top = Palette.Shade(88), Bottom = Colour.Clear };
    static readonly Plate pin = new() { Top = Palette.Text, Bottom = Palette.Quiet, Cut = 8, Edge = Palette.Edge };

    readonly Image background;
    readonly BattleSidePanel player;
    readonly BattleSidePanel opponent;
    readonly Holder activity;
    readonly Label timer;
    readonly Image playerPower;
    readonly Holder powerPin;
    readonly Glide balance;
    /// <summary>
    /// Starts at a value that no time of zero or more gives, so the first call of SetTime writes
    /// the text even at 0.
    /// </summary>
    int shownSeconds = -1;

    public BattleTopHudController()
    {
        (Place, Height, HudHeight) = (Place.FillTop, Full, 180);
        AddChildren(
            // Beyond the column, to the edges of a wide window.
            background = new Image(shade) { Place = Place.FillTop, Size = new(8000, 132), Colour = Colour.Clear, TakesPointer = false },
            activity = new Holder
            {
                Place = Place.FillTop,
                Position = new(0, ActivityOffsetY),
                Height = Full,
                Children =
                [
                    new Image(Plates.Card) { Place = Place.Top, Position = new(0, -8), Size = new(104, 48), TakesPointer = false },
                    timer = new Label("", TextKind.Title)
                    {
                        Name = "Timer", Place = Place.Top, Position = new(0, -8), Size = new(104, 48), Align = Anchor.Center,
                    },
                    new Image
                    {
                        Place = Place.FillTop,
                        Position = new(0, -67),
                        Size = new(-182, 20),
                        Colour = Palette.Edge,
                        TakesPointer = false,
                        Children =
                        [
                            new Image(Plates.Enemy) { Inset = 3, TakesPointer = false },
                            playerPower = new Image(Plates.Own) { Inset = 3, Fill = Fill.FromLeft, TakesPointer = false },
                            powerPin = new Holder
                            {
                                Size = new(30),
                                Children =
                                [
                                    new Image(pin) { Inset = 0, TakesPointer = false },
                                    new Sign("attack", 20) { Place = Place.Center, Colour = Palette.Night },
                                ],
                            },
                        ],
                    },
                ],
            },
            player = new BattleSidePanel(isRight: false) { Name = "Player", Active = false },
            opponent = new BattleSidePanel(isRight: true) { Name = "Enemy", Active = false });
        balance = new Glide(0.25f, (_, share) => ShowBalance(share));
        // Both sides start even, with the pin in the middle, until SetPower is called.
        ShowBalance(0.5f);
    }

    public override void AnimateIn(bool skipAnimation) => Slide(0, skipAnimation, OnAnimateInComplete);

    /// <summary>
    /// Moves by plus HudHeight, upwards out of view, while the lower bar uses minus.
    /// </summary>
    public override void AnimateOut(bool skipAnimation) => Slide(HudHeight, skipAnimation, OnAnimateOutComplete);

    /// <summary>Tells who fights whom.</summary>
    /// <param name="completed">Both stand in their places.</param>
    public void LoadProfileInfo(Action? completed = null)
    {
        // The current battle must already be set in BattleSystem, as its powers and enemy are read
        // at once.
        var battle = BattleSystem.Instance.CurrentBattleData!;
        player.Show(Combatant.Player, battle.OffensePower);
        opponent.Show(Combatant.Enemy(battle, battle.EnemyHqLevel), battle.DefensePower);
        player.Active = opponent.Active = true;
        // A wide window shows much beside the column, and both come from beyond its edges.
        var window = Stage.Current.Window.Size;
        // Half the window's width in canvas units, but at least 350: a window 1200 units wide
        // gives 600.
        var beyond = MathF.Max(InfoOffsetX, window.X / Canvas.ScaleIn(window) / 2);
        var slide = Tweens.Value(player, 1, 0, InfoOffsetTime, share =>
        {
            // The easing overshoots, so share drops below 0 near the end. The overshoot is
            // measured by the fixed 350, not by the window: at -0.1 both panels lie 35 too far
            // inwards on any screen.
            var away = share * (share > 0 ? beyond : InfoOffsetX);
            (player.Position, opponent.Position) = (new(-away, 0), new(away, 0));
        });
        // OutBack runs past its goal and returns, which is what gives the negative shares handled
        // above.
        slide.Ease = Eases.OutBack;
        slide.Completed = completed;
    }

    /// <summary>Shows the time and how both sides stand.</summary>
    public void AnimateActivity()
    {
        // The timer and balance bar move from 150 to 0 while the shade behind them fades in three
        // times as fast.
        Tweens.Value(activity, ActivityOffsetY, 0, ActivityOffsetTime, away => activity.Position = new(0, away));
        Tweens.Value(background, 0, 1, BackgroundAlphaTime, light => background.Colour = Colour.White.Fade(light));
    }

    public void SetTime(float time)
    {
        // Drops the fraction, so 125.9 counts as 125 and is shown as 2:05.
        var seconds = (int)time;
        // Calls within the same second end here and build no new text.
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        timer.Value = string.Create(CultureInfo.InvariantCulture, $"{seconds / 60}:{seconds % 60:D2}");
    }

    /// <summary>How much health each side has left.</summary>
    public void SetPower(float playerHealth, float enemyHealth)
    {
        // Health below zero counts as zero, so it cannot push the balance beyond either end.
        var (own, other) = (Math.Max(0, playerHealth), Math.Max(0, enemyHealth));
        player.SetHealth(own);
        opponent.SetHealth(other);
        // Hands over the player's part of the sum, such as 300 of 400 for 300 against 100. With
        // nothing left on either side the sum would be 0, so 1 of 2 stands for an even balance.
        if (own + other > 0)
            balance.GoTo(own, own + other);
        else
            balance.GoTo(1, 2);
    }

    protected override void Created()
    {
        base.Created();
        balance.Start(Object);
    }

    void ShowBalance(float share)
    {
        playerPower.Amount = share;
        // Both anchors sit at the same share of the bar's width and the pivot is the pin's centre,
        // so at 0.75 the pin is centred three quarters along, whatever the bar's width.
        powerPin.Place = new(new(share, 0.5f), new(share, 0.5f), new(0.5f));
    }
}
