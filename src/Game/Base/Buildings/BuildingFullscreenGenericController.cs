namespace Kelvarn.Base;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Player;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// The screens on which a building is built and raised: what the level brings, what it costs and what must be there first.
/// Whatever is missing leads to where it can be had.
/// </summary>
public abstract class BuildingFullscreenGenericController<T> : Fullscreen<T>
{
    readonly ScreenFrame frame;
    readonly Showcase showcase;
    readonly Paragraph description;
    readonly ItemList<Gain> gains;
    readonly Price price;
    readonly SectionTitle requirementsTitle;
    readonly ItemList<BuildingRequirement> requirementsContainer;
    readonly ItemList<Hindrance> smallStores;
    readonly ActionButton info = new(Tone.Grey) { Name = "Info", Icon = "info", Active = false };
    readonly ActionButton button;
    TuningBuildingLevel? next;
    IEnumerable<LevelGain> others = [];
    Phrase beginLabel;

    protected BuildingFullscreenGenericController() => Children =
    [
        frame = new ScreenFrame
        {
            Icon = "build",
            Close = Close,
            Foot =
            [
                info,
                button = new ActionButton { Name = "Begin", Icon = "hourglass", Clicked = OnBeginClicked, Grow = new(1, 0) },
            ],
            Children =
            [
                new VerticalLayout
                {
                    Inset = 0,
                    Padding = new Edges(16, 14),
                    Spacing = 12,
                    Children =
                    [
                        showcase = new Showcase(isTall: true) { Height = 540, Grow = new(0, 1) },
                        new Scroller
                        {
                            Children =
                            [
                                new VerticalLayout
                                {
                                    Spacing = 12,
                                    Children =
                                    [
                                        description = new Paragraph { IsQuiet = true },
                                        gains = new ItemList<Gain>(new VerticalLayout { Spacing = 3 })
                                        {
                                            KeyOf = gain => gain.Name.Text,
                                            Rows = { { () => new NumberRow(), (row, gain) => row.Load(gain.Name, gain.Now, gain.Next) } },
                                        },
                                        price = new Price(),
                                        requirementsTitle = new SectionTitle(Phrase.Key("BUILDING_REQUIREMENTS")),
                                        requirementsContainer = new ItemList<BuildingRequirement>(new VerticalLayout { Spacing = 4 })
                                        {
                                            KeyOf = requirement => requirement.BuildingType,
                                            Rows =
                                            {
                                                {
                                                    () => new BuildingRequirementItemController(),
                                                    (row, requirement) => row.Load(requirement, OnRequirementClicked)
                                                },
                                            },
                                        },
                                        smallStores = new ItemList<Hindrance>(new VerticalLayout { Spacing = 8 })
                                        {
                                            KeyOf = store => store.Resource,
                                            Rows = { { () => new Obstacle(), (row, store) => store.ShowOn(row) } },
                                        },
                                    ],
                                },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    protected static PlayerSystem Player => PlayerSystem.Instance;

    protected static Lod1Definitions Definitions => DefinitionSystem.Instance.Lod1Definitions;

    /// <summary>Where the player reads more about the building.</summary>
    protected Action InfoClicked
    {
        init => (info.Clicked, info.Active) = (value, true);
    }

    /// <summary>Why the player wants the goods that he doesn't have.</summary>
    protected abstract Phrase MissingGoods { get; }

    /// <summary>Shows what it takes to bring a plot's building to a level.</summary>
    /// <param name="now">Its level as it stands.</param>
    /// <param name="next">None when there is no higher one.</param>
    /// <param name="beginLabel">With a place for the time that it takes.</param>
    /// <param name="isFree">Nothing else goes on in the building.</param>
    protected void Show(
        TuningBuilding? building,
        TuningBuildingLevel? now,
        TuningBuildingLevel? next,
        string plotId,
        Phrase beginLabel,
        bool isFree)
    {
        (this.next, this.beginLabel) = (next, beginLabel);
        frame.Title = building.GetTitle();
        frame.Note = Levels(now, next);
        others = (next ?? now) is { } shown ? showcase.Show(now, shown) : [];
        price.Active = requirementsTitle.Active = next is not null;
        if (next is null)
        {
            button.Label = beginLabel with { Values = [""] };
            description.Phrase = Phrase.Key(now is null ? "BUILDING_UNKNOWN_PLOT" : "BUILDING_TOP_LEVEL");
            button.IsInteractable = false;
            gains.Clear();
            smallStores.Clear();
            requirementsContainer.Clear();
            return;
        }
        description.Phrase = now is null && building is not null
            ? Phrase.Key(building.DescriptionLocalizationKey)
            : LevelGains.Describe(next);
        ShowPrice();
        button.IsInteractable = ShowRequirements(next, plotId) && isFree;
    }

    // While he is here he may open packs of what he lacks, and a bonus that spares the builders time may end.
    protected override void Started() => Player.PlayerChangedEvent.Subscribe(this, _ => ShowPrice());

    /// <summary>Everything is there: the service may begin.</summary>
    protected abstract void Begin(TuningBuildingLevel next);

    /// <summary>The first building of this type can be raised now.</summary>
    protected abstract void ShowUpgrade(PlayerBuilding building);

    /// <summary>The player has none of these yet.</summary>
    protected abstract void ShowBuild(string plotId);

    /// <summary>What happens when the service has begun.</summary>
    /// <param name="report">Tells the statistics: name, level, silver, steel, oil and seconds.</param>
    protected static Action<string> Begun(
        TuningBuildingLevel level, Func<AnalyticsSystem, Action<string, int, long, long, long, long>> report) => _ =>
    {
        AudioSystem.Existing?.PlaySFX(Definitions.GetTuningBuilding(level.TuningBuildingKey)?.UpgradeStartSFX ?? "", true);
        if (AnalyticsSystem.Existing is not { } analytics)
            return;
        var cost = level.GetCostUpgrade();
        long Of(string resource) => cost.FindLast(item => item.ItemName == resource)?.Count ?? 0;
        report(analytics)(
            level.TuningBuildingKey, level.Level, Of("silver"), Of("steel"), Of("oil"), level.GetUpgradeMilliSeconds() / 1000);
    };

    void ShowPrice()
    {
        if (next is not { } level)
            return;
        price.Load(level.GetCostUpgrade(), level.GetUpgradeMilliSeconds());
        smallStores.Items = [.. Hindrance.OfStores(level.GetCostUpgrade())];
        smallStores.Active = smallStores.Count > 0;
        gains.Items = [.. Gains(others, level)];
        button.Label = beginLabel with { Values = [DurationText(level.GetUpgradeMilliSeconds())] };
    }

    void OnBeginClicked()
    {
        var home = Player.PlayerHomebase;
        if (home.IsBuildingReadyToComplete(out var instanceId))
        {
            if (home.PlayerBuildingsByInstance.GetValueOrDefault(instanceId)?.TuningBuilding is { } finished)
            {
                var name = Localization.Get(finished.LocalizationKey);
                ShowQueueFull(Phrase.Key("BUILDING_READY_TO_COMPLETE_POPUP_CONTENT", name), mayStay: false);
            }
        }
        else if (!home.IsBuildingQueueAvailable())
        {
            home.TryGetCurrentBuildingUnderConstruction(out var busy);
            var name = Localization.Get(busy?.TuningBuilding?.LocalizationKey ?? "");
            var time = DurationText(busy?.UpgradingState.GetRemainingTime() ?? 0);
            ShowQueueFull(Phrase.Key("BUILDING_QUEUE_FULL_CONTENT", name, time), mayStay: true);
        }
        else if (next is { } level)
        {
            Player.PlayerInventory.ValidateResources(level.GetCostUpgrade(), () => Begin(level), OnNotEnoughResources);
        }
    }

    void ShowQueueFull(Phrase body, bool mayStay)
    {
        PopupSystem.Instance.ShowStandardPopupRaw(
            Phrase.Key("BUILDING_QUEUE_FULL_POPUP_TITLE"),
            body,
            mayStay,
            Phrase.Key("BUILDING_QUEUE_FULL_GO_LABEL"),
            GoToCurrentConstruction,
            Phrase.Key("GENERIC_CANCEL_CAPS"));
        AudioSystem.Existing?.PlaySFX("Home_ConstructionQueue_Full");
    }

    void OnNotEnoughResources(List<InventoryItem> items)
    {
        var info = new NotEnoughResourcesInfo(MissingGoods, "Building Upgrade", showcase.Picture.Sprite, items);
        PopupSystem.Instance.ShowCustomPopup(new NotEnoughResourcesPopup(), info);
    }

    void GoToCurrentConstruction()
    {
        if (CameraControllerLOD1.Instance is not { } camera
            || !Player.PlayerHomebase.TryGetCurrentBuildingUnderConstruction(out var building))
            return;
        camera.MoveCameraToPlotById(building.PlotInstanceId, _ =>
        {
            if (building.UpgradeCompleted())
                RequestSystem.Instance.CompleteBuilding(building.InstanceId);
        });
        Close();
    }

    void OnRequirementClicked(string buildingType)
    {
        if (BuildingWays.FirstOf(buildingType) is not { } building)
        {
            var plotId = BuildingWays.PlotOf(buildingType);
            CameraControllerLOD1.Instance?.MoveCameraToPlotById(plotId);
            ShowBuild(plotId);
            return;
        }
        CameraControllerLOD1.Instance?.MoveCameraToPlotById(building.PlotInstanceId);
        if (building.IsUpgrading() || building.UpgradeCompleted() || building.IsAtWork() || building.IsHighestLevel())
            BuildingWays.GoToBuilding(building);
        else
            ShowUpgrade(building);
    }

    /// <summary>What isn't told beside the picture.</summary>
    static IEnumerable<Gain> Gains(IEnumerable<LevelGain> others, TuningBuildingLevel next)
    {
        foreach (var gain in others)
            yield return new(gain.Name, LevelGains.Write(gain.Before), LevelGains.Write(gain.After));
        if (next.UpgradePowerValue > 0)
            yield return new(Phrase.Key("LEVEL_POWER"), $"+{StringUtility.FancyFormat(next.UpgradePowerValue)}", null);
        var (usual, actual) = (DurationText(next.UpgradeSeconds * 1000), DurationText(next.GetUpgradeMilliSeconds()));
        if (usual != actual)
            yield return new(Phrase.Key("BUILDING_TIME"), usual, actual);
    }

    /// <returns>Whether all of them are met.</returns>
    bool ShowRequirements(TuningBuildingLevel next, string plotId)
    {
        var requirements = Definitions.GetBuildingRequirements(next, plotId, Player.PlayerHomebase.BuildingLevels).ToList();
        var playerLevel = new BuildingRequirement("", next.PlayerLevelRequired, Player.PlayerPower.PlayerLevel);
        if (next.PlayerLevelRequired > 1)
            requirements.Add(playerLevel);
        requirementsContainer.Items = requirements;
        requirementsTitle.Active = requirements.Count > 0;
        return playerLevel.IsMet && requirements.TrueForAll(requirement => requirement.IsMet);
    }

    static string DurationText(long milliseconds) => TimeUtility.TimeToDisplayStringConverter(milliseconds, false);

    static Phrase Levels(TuningBuildingLevel? now, TuningBuildingLevel? next)
    {
        var level = Localization.GetFormat("BUILDING_INTERACTION_LEVEL_TEXT", (now ?? next)?.Level);
        return now is null || next is null ? level : $"{level} <color=#F3B63F><size=17>{Localization.Onward}</size> {next.Level}</color>";
    }

    readonly record struct Gain(Phrase Name, string Now, string? Next);
}
