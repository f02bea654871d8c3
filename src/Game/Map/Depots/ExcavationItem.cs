namespace Kelvarn.Map;

using Kelv.Systems;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Profile;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A lane in which the player has a squad: where it is, who stands in it, and how long it still digs or waits.</summary>
public abstract class ExcavationItem : VerticalLayout, IUpdated
{
    readonly DepotPicture warDepotImage;
    readonly Label siteNameText, levelText, locationText, completeText;
    readonly WaitBar progress = new(Tone.Amber) { Height = 30 };
    readonly CombatantFace forceImage = new(isRight: false) { Size = new(84) };
    readonly PlaceDot[] dots = PlaceDot.OfLane();
    readonly string complete, failure;
    State<WarDepotOccupantState>? state;

    /// <param name="complete">What is said when the time is over.</param>
    /// <param name="failure">What is said when the squad had to leave before that.</param>
    protected ExcavationItem(string complete, string failure)
    {
        (this.complete, this.failure) = (complete, failure);
        (Padding, Spacing) = (12, 10);
        Object.Add(new Image(Plates.Card));
        AddChildren(
            new ReadingLine
            {
                Height = 84,
                Spacing = 12,
                Children =
                [
                    warDepotImage = new DepotPicture { Size = new(120, 84) },
                    new VerticalLayout
                    {
                        Grow = new(1, 0),
                        Spacing = 2,
                        Children =
                        [
                            new ReadingLine
                            {
                                Height = 36,
                                Spacing = 10,
                                Children =
                                [
                                    siteNameText = new Label("", TextKind.Title) { InCapitals = true },
                                    levelText = new Label("", TextKind.Title) { Colour = Palette.Amber },
                                ],
                            },
                            new ReadingLine
                            {
                                Height = 26, Spacing = 6,
                                Children =
                                [
                                    new Sign("pin", 20) { Colour = Palette.Quiet },
                                    locationText = new Label("", TextKind.Value) { IsQuiet = true },
                                ],
                            },
                        ],
                    },
                    new ActionButton { Name = "Go", Width = 120, Label = Phrase.Key("WAR_DEPOT_GO"), Clicked = OnGoClicked },
                ],
            },
            new ReadingLine
            {
                Height = 84,
                Spacing = 12,
                Children =
                [
                    new Button { Name = "Avatar", Size = new(84), Clicked = OnAvatarClicked, Children = [new Image { Inset = 0, Colour = Colour.Clear }, forceImage] },
                    new VerticalLayout { Width = 22, Spacing = 4, Align = Anchor.Center, Children = dots },
                    new VerticalLayout
                    {
                        Grow = new(1, 0),
                        Spacing = 8,
                        Align = Anchor.Center,
                        Children =
                        [
                            About = new ReadingLine { Height = 28, Spacing = 8 },
                            progress,
                            completeText = new Label { Height = 30, Colour = Palette.Amber, Active = false },
                        ],
                    },
                ],
            });
    }

    protected WarDepotOccupantInfo Row { get; private set; } = null!;

    /// <summary>Beside the squad, over its time.</summary>
    protected ReadingLine About { get; }

    public virtual void Load(WarDepotOccupantInfo data)
    {
        Row = data;
        var depot = data.WarDepotData;
        state = data.WarDepotOccupant.GetCurrentState();
        (progress.Timer, progress.Active, completeText.Active) = (state, true, false);
        forceImage.Show(data.WarDepotOccupant.ToCombatant());
        PlaceDot.Show(dots, depot, data.WarDepotOccupant.Lane);
        locationText.Phrase = Phrase.Key("LOCATION_BOX", depot.Position.X, depot.Position.Y);
        if (depot.Definition is { } definition)
            LoadHeaderInfo(definition);
    }

    public void OnGoClicked() => WarDepotFullscreenController.Open(Row.WarDepotData.WarDepotId);

    public void Update()
    {
        if (state is null)
            return;
        if (state.IsExpired())
            Finish(complete);
        else if (!PlayerSystem.Instance.PlayerWarDepots.GetCurrentWarDepots().Contains(Row.WarDepotData.WarDepotId))
            Finish(failure);
        else
            UpdateProgress();
    }

    /// <summary>What a tap on the squad's face does.</summary>
    protected virtual void OnAvatarClicked() { }

    /// <summary>Each frame, while the time runs.</summary>
    protected virtual void UpdateProgress() { }

    protected virtual void Finish(string result)
    {
        state = null;
        (progress.Active, completeText.Active) = (false, true);
        completeText.Phrase = Phrase.Key(result);
    }

    void LoadHeaderInfo(WarDepotDefinition definition)
    {
        siteNameText.Phrase = Phrase.Key(definition.LocalizationKey);
        levelText.Phrase = Phrase.Key("HUD_LEVEL", definition.WarDepotLevel);
        warDepotImage.Show(definition);
    }
}

/// <summary>The player's squad stands behind another one and waits.</summary>
public sealed class ExcavationReinforcingItemController : ExcavationItem
{
    public ExcavationReinforcingItemController() : base("EXCAVATION_COMMAND_REINFORCEMENT_COMPLETE", "EXCAVATION_COMMAND_REINFORCEMENT_FAILURE") =>
        About.AddChildren(new Label(Phrase.Key("WAR_DEPOT_SQUAD_REINFORCING")));

    public override void Load(WarDepotOccupantInfo data)
    {
        base.Load(data);
        About.Active = true;
    }

    /// <summary>It doesn't wait any more, whatever has come of it.</summary>
    protected override void Finish(string result)
    {
        base.Finish(result);
        About.Active = false;
    }
}

/// <summary>The player's squad digs. What it has dug out so far grows below it.</summary>
public sealed class ExcavationMiningItemController : ExcavationItem
{
    readonly Label bonusRewardAmountText, waveText;
    readonly HorizontalLayout resourceContainer;
    readonly ReusableList<string, ExcavationResourceItemController> resourceList;
    long secondsToWave = -1;
    long bonus = -1;

    public ExcavationMiningItemController() : base("EXCAVATION_COMMAND_MINING_COMPLETE", "EXCAVATION_COMMAND_MINING_FAILURE")
    {
        About.AddChildren(
            waveText = new Label("", TextKind.Value) { Grow = new(1, 0) },
            new Sign("gift", 24) { Colour = Palette.Amber },
            bonusRewardAmountText = new Label { Name = "Bonus" });
        AddChildren(resourceContainer = new HorizontalLayout { Name = "Resources", Spacing = 6, Height = 72 });
        resourceList = new(
            _ =>
            {
                var item = new ExcavationResourceItemController();
                resourceContainer.AddChildren(item);
                return item;
            },
            item => item.Object.Destroy());
    }

    public override void Load(WarDepotOccupantInfo data)
    {
        base.Load(data);
        var squad = data.WarDepotOccupant;
        resourceList.UpdateList([.. squad.Resources.Keys], (name, row) =>
        {
            if (DefinitionSystem.Instance.GetInventoryItemDefinition(name) is { } item)
                row.Load(item.LocalizationKey, item.IconId, item.ItemKey, (int)squad.Resources[name].Count, squad);
        });
        UpdateProgress();
    }

    protected override void OnAvatarClicked()
    {
        if (Row.WarDepotOccupant.OccupantType != DepotOccupant.Computer)
            PlayerProfileFullscreenController.Open(
                Row.WarDepotOccupant.OccupantId, static () => FullscreenSystem.Instance?.ShowFullscreen(new ExcavationCommandFullscreenController()));
    }

    protected override void UpdateProgress()
    {
        var (depot, squad) = (Row.WarDepotData, Row.WarDepotOccupant);
        // Whoever holds out finds more.
        var now = PlayerSystem.Instance.PlayerWarDepots.TryGetWarDepot(depot.WarDepotId, out var latest)
            && latest.TryGetOccupant(squad.Lane, squad.Slot, out var found) ? found.Rewards.Sum(reward => reward.Quantity) : 0;
        if (now != bonus)
        {
            bonus = now;
            bonusRewardAmountText.Value = $"x{bonus}";
        }
        var left = Math.Max((latest ?? depot).GetWaveRemainingTime() / 1000, 0);
        if (left == secondsToWave)
            return;
        secondsToWave = left;
        waveText.Phrase = left == 0 ? "" : WarDepotFullscreenController.NextWave(left * 1000);
    }

    protected override void Finish(string result)
    {
        base.Finish(result);
        // Whoever attacks next doesn't meet it any more.
        (waveText.Phrase, secondsToWave) = ("", -1);
        foreach (var row in resourceList.Items.Values)
            row.StopProgress();
    }
}
