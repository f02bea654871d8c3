namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.UI;
using Lingrel;

/// <summary>The player's squad in a depot, in the place of the lanes: what it does, and for how long. When that is over, the lanes come back.</summary>
public abstract class WarDepotSquadContent : Content, IUpdated
{
    public const float Tall = 100;

    readonly CombatantFace forceImage = new(isRight: false) { Size = new(84) };
    readonly WaitBar progress = new(Tone.Amber) { Height = 30 };
    readonly PlaceDot[] dots = PlaceDot.OfLane();
    State<WarDepotOccupantState>? state;

    /// <param name="doing">What it does.</param>
    /// <param name="beside">What else there is to say about it.</param>
    protected WarDepotSquadContent(Phrase doing, params IReadOnlyList<Element> beside) => AddChildren(new ReadingLine
    {
        Place = Place.Fill,
        Spacing = 12,
        Children =
        [
            forceImage,
            new VerticalLayout
            {
                Grow = new(1, 0),
                Spacing = 8,
                Children = [new ReadingLine { Height = 30, Spacing = 8, Children = [new Label(doing) { Grow = new(1, 0) }, .. beside] }, progress],
            },
            new VerticalLayout { Width = 22, Spacing = 4, Align = Anchor.Center, Children = dots },
            new SquareBack { Name = "Lanes", Clicked = OnButtonClicked },
        ],
    });

    /// <summary>Leads back to the lanes.</summary>
    public Action? ButtonClicked { get; set; }

    public override void Load() { }

    public virtual void Load(WarDepotData data, WarDepotOccupant warDepotOccupant)
    {
        state = warDepotOccupant.GetCurrentState();
        progress.Timer = state;
        forceImage.Show(warDepotOccupant.ToCombatant());
        PlaceDot.Show(dots, data, warDepotOccupant.Lane);
    }

    public void OnButtonClicked() => ButtonClicked?.Invoke();

    public void Update()
    {
        if (state?.IsExpired() != true)
            return;
        state = null;
        ButtonClicked?.Invoke();
    }

    sealed class SquareBack : Button
    {
        public SquareBack()
        {
            Size = new(56);
            Object.Add(new Image(Plates.Card));
            Object.Add(new Kelvarn.Content.ButtonSFXController());
            AddChildren(new Sign("people", 30));
        }
    }
}

/// <summary>It digs, and may find more than it dug for.</summary>
public sealed class WarDepotOccupantMiningContentController : WarDepotSquadContent
{
    readonly Label bonusRewardAmountText;

    public WarDepotOccupantMiningContentController() : this(new Label { Name = "Bonus" })
    {
    }

    WarDepotOccupantMiningContentController(Label bonus) : base(Phrase.Key("WAR_DEPOT_SQUAD_MINING"), new Sign("gift", 24) { Colour = Palette.Amber }, bonus) =>
        bonusRewardAmountText = bonus;

    public override void Load(WarDepotData data, WarDepotOccupant warDepotOccupant)
    {
        base.Load(data, warDepotOccupant);
        bonusRewardAmountText.Value = $"x{warDepotOccupant.Rewards.Sum(reward => reward.Quantity)}";
    }
}

/// <summary>It stands by until it is its turn to dig.</summary>
public sealed class WarDepotReinforceContentController() : WarDepotSquadContent(Phrase.Key("WAR_DEPOT_SQUAD_REINFORCING"));
