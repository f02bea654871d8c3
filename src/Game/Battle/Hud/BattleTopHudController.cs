namespace Kelvarn.Battle;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Above the battle: who fights, how strong both sides still are, and how much time the attacker has.</summary>
public sealed class BattleTopHudController : TopHud
{
    static readonly Plate ground = new() { Top = Palette.Shade(85), Bottom = Colour.Clear };

    readonly Label playerName, enemyName, playerPower, enemyPower, time;
    readonly Image playerBar, enemyBar;

    public BattleTopHudController()
    {
        (Place, Height, HudHeight) = (Place.FillTop, 112, 175);
        AddChildren(
            new Image(ground) { Place = Place.FillTop, Height = 140, TakesPointer = false },
            playerName = Text(Place.TopLeft, new(16, -8), Anchor.Left, Palette.Text),
            enemyName = Text(Place.TopRight, new(-16, -8), Anchor.Right, Palette.Text),
            playerPower = Text(Place.TopLeft, new(16, -38), Anchor.Left, Palette.Blue),
            enemyPower = Text(Place.TopRight, new(-16, -38), Anchor.Right, Palette.Red),
            new Image(Plates.Card)
            {
                Place = Place.Top,
                Position = new(0, -10),
                Size = new(108, 50),
                TakesPointer = false,
                Children = [time = new Label("", TextKind.Title) { Inset = 0, Align = Anchor.Center }],
            },
            new Image
            {
                Place = Place.FillTop,
                Position = new(0, -74),
                Size = new(-28, 18),
                Colour = Palette.Edge,
                TakesPointer = false,
                Children = [playerBar = Half(Palette.Blue, Fill.FromLeft), enemyBar = Half(Palette.Red, Fill.FromRight)],
            });
    }

    public override void AnimateIn(bool skipAnimation) => Slide(0, skipAnimation, OnAnimateInComplete);

    public override void AnimateOut(bool skipAnimation) => Slide(HudHeight, skipAnimation, OnAnimateOutComplete);

    public void LoadProfileInfo(BattleData battle)
    {
        playerName.Phrase = Quorvel.App.Manager.LocalPlayer is { IsNameSet: true } own
            ? Markup.Plain(own.Name)
            : Phrase.Key("BUILDING_REQUIREMENT_PLAYER_LABEL");
        var definitions = DefinitionSystem.Instance;
        enemyName.Phrase = battle.BattleType switch
        {
            BattleType.PVECampaign => Phrase.Key(
                definitions.GetCampaignMissionDefinition(battle.BattleTuningName)?.LocalizationKey ?? ""),
            BattleType.PVEGenericBattle => Phrase.Key(
                definitions.GetPveGenericDefinition(battle.BattleTuningName)?.LocalizationKey ?? ""),
            _ => Markup.Plain(battle.EnemyName),
        };
    }

    /// <param name="player">What his army has left.</param>
    public void SetPower(float player, float enemy)
    {
        (playerPower.Value, enemyPower.Value) = (StringUtility.FancyFormat((long)player), StringUtility.FancyFormat((long)enemy));
        var share = player + enemy > 0 ? player / (player + enemy) : 0.5f;
        (playerBar.Amount, enemyBar.Amount) = (share, 1 - share);
    }

    public void SetTime(float seconds) => time.Value = TimeUtility.TimeToDisplayClockConverter(MathF.Ceiling(seconds) * 1000);

    static Label Text(Place place, System.Numerics.Vector2 position, Anchor align, Colour colour) => new("", TextKind.Row)
    {
        Place = place,
        Position = position,
        Size = new(230, 30),
        Align = align,
        Colour = colour,
        HasShadow = true,
    };

    static Image Half(Colour colour, Fill fill) => new(new Plate { Top = colour, Bottom = colour })
    {
        Inset = 2,
        Fill = fill,
        Amount = 0.5f,
        TakesPointer = false,
    };
}
