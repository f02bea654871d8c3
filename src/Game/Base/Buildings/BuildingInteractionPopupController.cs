namespace Kelvarn.Base;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>What the popup of a building is opened with.</summary>
/// <param name="CloseAction">Called once, when the popup has gone: takes the mark off the plot.</param>
public sealed record BuildingInteractionPopupData(PlayerBuilding Building, Action? CloseAction = null);

/// <summary>
/// What the player can do with a building of his: read about it, raise it, use it. What can't be done now is there, switched off.
/// </summary>
public sealed class BuildingInteractionPopupController : Popup<BuildingInteractionPopupData>
{
    /// <summary>Units of the window that stay lit below and above it.</summary>
    public const int CutDown = 100;
    public const int CutUp = 230;

    readonly Panel panel;
    readonly Label levelText;
    readonly Label capacityText;
    readonly ItemList<Option> container;
    readonly List<Option> options = [];
    PlayerBuilding playerBuilding = null!;

    public BuildingInteractionPopupController() => Children =
    [
        panel = new Panel
        {
            Close = Complete,
            Children =
            [
                new HorizontalLayout
                {
                    Spacing = 12,
                    Children =
                    [
                        levelText = new Label { Colour = Palette.Amber, Grow = new(1, 0), IgnoreLocalizationAligment = true },
                        capacityText = new Label { IsQuiet = true, Align = Anchor.Right },
                    ],
                },
                container = new ItemList<Option>(new VerticalLayout { Spacing = 8 })
                {
                    KeyOf = option => option.Icon,
                    Rows =
                    {
                        { () => new BuildingInteractionOptionController(Tone.Amber), Load, option => option.Tone == Tone.Amber },
                        { () => new BuildingInteractionOptionController(), Load },
                    },
                },
            ],
        },
    ];

    static PlayerSystem Player => PlayerSystem.Instance;

    public static void Open(PlayerBuilding building, Action? closeAction = null) => PopupSystem.Instance.ShowCustomPopup(
        new BuildingInteractionPopupController(), new BuildingInteractionPopupData(building, closeAction), CutDown, CutUp);

    public override void StartPopup()
    {
        playerBuilding = Data.Building;
        Player.PlayerChangedEvent.Subscribe(this, _ => UpdateData());
        UpdateData();
    }

    /// <summary>Shows what the player has now.</summary>
    public void UpdateData()
    {
        if (Player.PlayerHomebase.PlayerBuildingsByPlot.GetValueOrDefault(playerBuilding.PlotInstanceId) is not { } building)
        {
            Complete();
            return;
        }
        playerBuilding = building;
        panel.Title = building.TuningBuilding.GetTitle();
        levelText.Phrase = Phrase.Key("BUILDING_INTERACTION_LEVEL_TEXT", StringUtility.FancyFormat(building.Level));
        var capacity = GetStorage(building.Type);
        capacityText.Phrase = capacity < 1
            ? ""
            : Phrase.Key("BUILDING_INTERACTION_CURRENT_STORAGE_TEXT", StringUtility.FancyFormat(capacity));
        options.Clear();
        AddOptions();
        container.Items = options;
    }

    protected override void Destroyed() => Data?.CloseAction?.Invoke();

    /// <summary>How much the player can store of what this building is there for.</summary>
    static long GetStorage(string buildingType)
    {
        var resource = buildingType switch
        {
            "OilDepot" => PlayerInventory.Oil,
            "SilverVault" => PlayerInventory.Silver,
            "SteelYard" => PlayerInventory.Steel,
            _ => "",
        };
        return Player.PlayerInventory.GetResourceInventoryItems().Find(item => item.ItemName == resource)?.Max ?? 0;
    }

    void AddOptions()
    {
        var isUpgrading = playerBuilding.IsUpgrading();
        Add(Phrase.Key("BUILDING_INTERACTION_INFO_LABEL"), "info", Info);
        if (isUpgrading)
            Add(Phrase.Key("BUILDING_INTERACTION_SPEEDUP_LABEL"), "speed_up", SpeedUp);
        else if (!playerBuilding.IsHighestLevel())
            Add(
                Phrase.Key("BUILDING_INTERACTION_UPGRADE_LABEL"),
                "upgrade",
                Upgrade,
                !playerBuilding.IsAtWork(),
                tone: Tone.Amber);
        AddOwnOptions(isUpgrading);
    }

    /// <summary>What only buildings of this type can do. Training and research take turns in a building.</summary>
    void AddOwnOptions(bool isUpgrading)
    {
        var isFree = !isUpgrading && !playerBuilding.IsResearching();
        switch (playerBuilding.Type)
        {
            case "ExcavationCommand":
                Add(
                    Phrase.Key("BUILDING_INTERACTION_EXCAVATION_COMMAND"),
                    "mine",
                    Leave(ComingScreen.ExcavationCommand),
                    !isUpgrading);
                break;
            case "ArdentLegionHall" or "NewMilitiaComplex" or "DuneRaiderJunkyard":
                Add(Phrase.Key("BUILDING_INTERACTION_TRAIN"), "train", Leave(ComingScreen.Training), isFree);
                AddResearch(Phrase.Key("BUILDING_INTERACTION_FACTION_RESEARCH"), !isUpgrading && !playerBuilding.IsTraining());
                break;
            case "Gate":
                var isRepairing = Player.PlayerDefense.IsRepairing;
                Add(
                    Phrase.Key("BUILDING_INTERACTION_DEFENSE"),
                    "defend",
                    Leave(ComingScreen.DefenseSquad),
                    TutorialSystem.Existing?.IsActive == true || (!isRepairing && !isUpgrading));
                AddResearch(Phrase.Key("BUILDING_INTERACTION_GATE_RESEARCH"), !isUpgrading && !isRepairing);
                break;
            case "StrategicCommand":
                Add(
                    Phrase.Key("BUILDING_INTERACTION_STRATEGIC_COMMAND"),
                    "events",
                    OpenStrategicCommand,
                    !isUpgrading && DefinitionSystem.Instance.HasEvents);
                break;
            case "GuildsEmbassy":
                Add(Phrase.Key("BUILDING_INTERACTION_GUILDS"), "alliance", Leave(ComingScreen.Alliance));
                break;
            case "OperationsCenter":
                Add(Phrase.Key("BUILDING_INTERACTION_TROOPS"), "troops", Leave(ComingScreen.Operations));
                break;
            case "Garage":
                var canRepair = playerBuilding.GetHeroRepair()?.State.IsExpired() ?? !isUpgrading;
                Add(Phrase.Key("BUILDING_INTERACTION_REPAIR"), "repair", OpenHeroRepair, canRepair);
                break;
            case "SpecialOpsAgency":
                Add(Phrase.Key("BUILDING_INTERACTION_HIRE"), "spy", Leave(ComingScreen.SpecialOperations), isFree);
                break;
            case "Armory":
                Add(
                    Phrase.Key("BUILDING_INTERACTION_ARMORY_RESEARCH"),
                    "research",
                    Leave(ComingScreen.Research),
                    !isUpgrading,
                    !isUpgrading && IsResearchAvailable());
                break;
        }
    }

    void AddResearch(Phrase text, bool isEnabled) =>
        Add(text, "research", Leave(ComingScreen.TroopResearch), isEnabled, IsResearchAvailable());

    void Add(Phrase text, string icon, Action action, bool isEnabled = true, bool hasBadge = false, Tone tone = Tone.Grey) =>
        options.Add(new(text, icon, action, isEnabled, hasBadge, tone));

    static void Load(BuildingInteractionOptionController row, Option option) =>
        row.Load(option.Text, option.Icon, option.Action, option.HasBadge, option.IsEnabled);

    /// <summary>Whether anything can be researched in this building now.</summary>
    bool IsResearchAvailable()
    {
        var definitions = DefinitionSystem.Instance;
        return definitions.GetResearchTreeDefinitionsByBuildingType(playerBuilding.Type).Any(tree => tree.Slots.Values.Any(slot =>
            (Player.PlayerResearch.GetCompletedResearchBySlot(tree.Key, slot.slotId)
                ?? definitions.GetResearchDefinition($"{slot.researchGroup}_1")) is { } research
            && PlayerResearch.ResearchAvailable(research, slot, tree.Key)));
    }

    void Info()
    {
        FullscreenSystem.Instance?.ShowFullscreen(new BuildingInfoFullscreenController(), playerBuilding.TuningBuildingLevel);
        Complete();
    }

    void Upgrade()
    {
        FullscreenSystem.Instance?.ShowFullscreen(new BuildingUpgradeFullscreenController(), playerBuilding);
        Complete();
    }

    void SpeedUp()
    {
        Complete();
        Player.FindActivity(ActivityKind.Construction, playerBuilding.InstanceId)?.OpenSpeedUp();
    }

    void OpenHeroRepair()
    {
        if (playerBuilding.GetHeroRepair() is { } repair && repair.State.IsExpired())
            RequestSystem.Instance.CompleteRepairHero(repair.HeroId, repair.BuildingId);
        Leave(ComingScreen.HeroRepair)();
    }

    /// <summary>Events are for players who know their way.</summary>
    void OpenStrategicCommand()
    {
        var required = DefinitionSystem.Instance.GetGameConfigDefinition().Get<int>(GameConfigKey.event_player_level_required);
        if (Player.PlayerPower.PlayerLevel < required)
        {
            PopupSystem.Instance.ShowStandardPopupRaw(
                Phrase.Key("WARNING_EVENT_TITLE_TEXT"),
                Phrase.Key("WARNING_EVENT_DESCRIPTION_TEXT", required),
                false,
                Phrase.Key("GENERIC_OK_CAPS"));
            return;
        }
        AnalyticsSystem.Existing?.EventAction(" Strategic Command");
        Leave(ComingScreen.Events)();
    }

    Action Leave(ComingScreen to) => () =>
    {
        Complete();
        to.Open();
    };

    sealed record Option(Phrase Text, string Icon, Action Action, bool IsEnabled, bool HasBadge, Tone Tone);
}
