namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// What the next level of a building brings, costs and takes, what stands in its way, and the button that leads on. A building
/// that is used every day shows it in one line.
/// </summary>
sealed class NextLevelPart : VerticalLayout, IUpdated
{
    readonly Showcase showcase;
    readonly Price price;
    readonly NextLevelLine line;
    readonly Paragraph note;
    readonly WaitBar wait;
    readonly ItemList<Hindrance> obstacles;
    readonly ActionButton button;
    PlayerBuilding? building;

    public NextLevelPart()
    {
        Spacing = 12;
        AddChildren(
            showcase = new Showcase { IsNear = true },
            price = new Price(),
            line = new NextLevelLine { Clicked = () => UpgradeClicked?.Invoke() },
            note = new Paragraph { IsQuiet = true },
            wait = new WaitBar(Tone.Amber),
            obstacles = new ItemList<Hindrance>(new VerticalLayout { Spacing = 8 })
            {
                KeyOf = hindrance => hindrance.Resource,
                Rows = { { () => new Obstacle(), Show } },
            },
            button = new ActionButton { Clicked = OnClicked });
    }

    public Action? UpgradeClicked { get; init; }

    public Action? SpeedUpClicked { get; init; }

    /// <summary>The popup must go before the player is led elsewhere.</summary>
    public Action<Action>? WayClicked { get; init; }

    /// <summary>The work on the building has ended while the player was looking.</summary>
    public Action? Ended { get; init; }

    /// <param name="isUsedDaily">What it does is more important than its next level.</param>
    public void Load(PlayerBuilding shown, bool isUsedDaily)
    {
        building = shown;
        var isUpgrading = shown.IsUpgrading();
        var next = shown.GetNextLevel();
        var isBusy = next is not null && !isUpgrading && shown.IsAtWork();
        var finished = Hindrance.OfFinishedResearch(shown);
        obstacles.Items = finished is not null ? [finished] : next is null || isUpgrading || isBusy ? [] : [.. Hindrance.NextOf(shown, next)];

        showcase.Active = !isUsedDaily;
        showcase.Show(next is null || shown.IsLevelZero ? null : shown.TuningBuildingLevel, next ?? shown.TuningBuildingLevel);
        line.Active = isUsedDaily && next is not null && !isUpgrading;
        price.Active = !isUsedDaily && next is not null && !isUpgrading;
        if (next is not null)
        {
            price.Load(next.GetCostUpgrade(), next.GetUpgradeMilliSeconds());
            line.Load(next, isFree: !isBusy);
        }
        note.Phrase = next is null ? Phrase.Key("BUILDING_TOP_LEVEL") : isBusy && finished is null ? Phrase.Key("REFUSED_BUILDING_BUSY") : "";
        note.Active = !note.Phrase.IsEmpty;
        wait.Active = isUpgrading;
        wait.Timer = isUpgrading ? shown.UpgradingState : null;
        obstacles.Active = obstacles.Count > 0;
        button.Active = isUpgrading || price.Active;
        button.IsInteractable = !isBusy;
        (button.Name, button.Label) = isUpgrading
            ? ("speed_up", Phrase.Key("BUILDING_INTERACTION_SPEEDUP_LABEL").InCapitals)
            : ("upgrade", Phrase.Key("BUILDING_INTERACTION_UPGRADE_LABEL").InCapitals);
        button.Icon = button.Name;
        // What stands in the way is the next thing to do.
        var isNext = obstacles.Count == 0;
        (button.Tone, button.Height, button.FontSize) = isNext ? (Tone.Amber, 76, 31) : (Tone.Grey, 56, 24);
    }

    public void Update()
    {
        if (wait.Active && building?.IsUpgrading() == false)
            Ended?.Invoke();
    }

    void Show(Obstacle row, Hindrance hindrance)
    {
        hindrance.ShowOn(row);
        if (hindrance.Way is { } way)
            row.Way = () => WayClicked?.Invoke(way);
    }

    void OnClicked() => (wait.Active ? SpeedUpClicked : UpgradeClicked)?.Invoke();
}
