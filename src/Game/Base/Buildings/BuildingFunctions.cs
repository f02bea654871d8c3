namespace Kelvarn.Base;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Something that only buildings of a type can do.</summary>
/// <param name="IsEnabled">It can be done now. What can't is shown all the same.</param>
/// <param name="HasBadge">Something new waits there.</param>
sealed record BuildingFunction(Phrase Text, string Icon, Action Action, bool IsEnabled = true, bool HasBadge = false)
{
    /// <summary>Asked when the player wants it; it tells him itself why not.</summary>
    public Func<bool> MayOpen { get; init; } = static () => true;

    /// <summary>Shows what it is done with or for.</summary>
    public required Action<Photo> Show { get; init; }
}

/// <summary>What the player's buildings are there for, besides growing.</summary>
static class BuildingFunctions
{
    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>Training and research take turns in a building.</summary>
    public static IEnumerable<BuildingFunction> Of(PlayerBuilding building)
    {
        var isUpgrading = building.IsUpgrading();
        var isFree = !isUpgrading && !building.IsResearching();
        return building.Type switch
        {
            "ExcavationCommand" =>
            [
                new(
                    Phrase.Key("BUILDING_INTERACTION_EXCAVATION_COMMAND"),
                    "mine",
                    static () => FullscreenSystem.Instance?.ShowFullscreen(new ExcavationCommandFullscreenController()),
                    !isUpgrading)
                {
                    Show = Thing("depots"),
                },
            ],
            "ArdentLegionHall" or "NewMilitiaComplex" or "DuneRaiderJunkyard" =>
            [
                new(Phrase.Key("BUILDING_INTERACTION_TRAIN"), "train", Train, isFree)
                {
                    Show = FirstTroopOf(building.TuningBuilding?.Faction ?? ""),
                },
                Research("BUILDING_INTERACTION_FACTION_RESEARCH", !isUpgrading && !building.IsTraining()),
            ],
            "Gate" =>
            [
                new(
                    Phrase.Key("BUILDING_INTERACTION_DEFENSE"),
                    "defend",
                    Defend,
                    TutorialSystem.Existing?.IsActive == true || (!Player.PlayerDefense.IsRepairing && !isUpgrading))
                {
                    Show = Thing("defense"),
                },
                Research("BUILDING_INTERACTION_GATE_RESEARCH", !isUpgrading && !Player.PlayerDefense.IsRepairing),
            ],
            "StrategicCommand" =>
            [
                new(
                    Phrase.Key("BUILDING_INTERACTION_STRATEGIC_COMMAND"),
                    "events",
                    OpenEvents,
                    !isUpgrading && DefinitionSystem.Instance.HasEvents)
                {
                    MayOpen = MayOpenEvents,
                    Show = Thing("events"),
                },
            ],
            "GuildsEmbassy" =>
            [
                new(Phrase.Key("BUILDING_INTERACTION_GUILDS"), "alliance", Destinations.Alliance) { Show = Thing("alliance") },
            ],
            "OperationsCenter" =>
            [
                new(
                    Phrase.Key("BUILDING_INTERACTION_TROOPS"),
                    "troops",
                    () => Show(new OperationsCenterFullscreenController(), new BuildingInteractionPopupData(building)))
                {
                    Show = Thing("troops"),
                },
            ],
            "Garage" =>
            [
                new(
                    Phrase.Key("BUILDING_INTERACTION_REPAIR"),
                    "repair",
                    () => OpenHeroRepair(building),
                    building.GetHeroRepair()?.State.IsExpired() ?? !isUpgrading)
                {
                    Show = Thing("repair"),
                },
            ],
            "SpecialOpsAgency" =>
            [
                new(
                    Phrase.Key("BUILDING_INTERACTION_HIRE"),
                    "spy",
                    () => Show(new SpecialOpsBuildingFullscreenController(), new BuildingInteractionPopupData(building)),
                    isFree)
                {
                    Show = Thing("agents"),
                },
            ],
            "Armory" =>
            [
                new(
                    Phrase.Key("BUILDING_INTERACTION_ARMORY_RESEARCH"),
                    "research",
                    Destinations.Research,
                    !isUpgrading,
                    !isUpgrading && IsResearchAvailable(building))
                {
                    Show = Thing("microscope"),
                },
            ],
            _ => [],
        };

        void Train() => Show(
            new FactionBuildingFullscreenController(),
            new FactionBuildingFullscreenData(
                "", building, FactionBuildingFullscreenData.ExpectedViewWhenClosed.BuildingInteraction));

        void Defend() => Show(
            new DefenseSquadManagementController(),
            new DefenseSquadManagementControllerData(
                DefenseSquadManagementController.SourceType.BuildingInteraction, building));

        BuildingFunction Research(string text, bool isEnabled) =>
            new(
                Phrase.Key(text),
                "research",
                () => TroopResearchFullscreenController.Open(
                    building, TroopResearchFullscreenController.SourceType.BuildingInteraction),
                isEnabled,
                IsResearchAvailable(building))
            {
                Show = Thing("shells"),
            };
    }

    static void Show<T>(Fullscreen<T> screen, T about) => FullscreenSystem.Instance?.ShowFullscreen(screen, about);

    /// <summary>Whether anything can be researched in a building now.</summary>
    static bool IsResearchAvailable(PlayerBuilding building)
    {
        var definitions = DefinitionSystem.Instance;
        return definitions.GetResearchTreeDefinitionsByBuildingType(building.Type).Any(tree => tree.Slots.Values.Any(slot =>
            (Player.PlayerResearch.GetCompletedResearchBySlot(tree.Key, slot.slotId)
                ?? definitions.GetResearchDefinition($"{slot.researchGroup}_1")) is { } research
            && PlayerResearch.ResearchAvailable(research, slot, tree.Key)));
    }

    static void OpenHeroRepair(PlayerBuilding building)
    {
        if (building.GetHeroRepair() is { } repair && repair.State.IsExpired())
            RequestSystem.Instance.CompleteRepairHero(repair.HeroId, repair.BuildingId);
        HeroRepairInfo.Open(building, HeroRepairInfo.ExpectedViewWhenClosed.BuildingInteraction);
    }

    static Action<Photo> FirstTroopOf(string faction) =>
        DefinitionSystem.Instance.GetTroopDefinitionsByFaction(faction) is [var first, ..]
            ? photo => photo.Load(AssetLoadMethod.Preload, (id, show) => UnitAsset.GetTroopVehicleSprite(first.TroopAsset, id, show))
            : Thing("troops");

    static Action<Photo> Thing(string name) =>
        photo => Assets.Current.Load<Sprite>($"Pictures/function_{name}", picture => photo.Sprite = picture);

    /// <summary>Events are for players who know their way.</summary>
    static bool MayOpenEvents()
    {
        var required = DefinitionSystem.Instance.GetGameConfigDefinition().Get<int>(GameConfigKey.event_player_level_required);
        if (Player.PlayerPower.PlayerLevel >= required)
            return true;
        PopupSystem.Instance.ShowStandardPopupRaw(
            Phrase.Key("WARNING_EVENT_TITLE_TEXT"),
            Phrase.Key("WARNING_EVENT_DESCRIPTION_TEXT", required),
            false,
            Phrase.Key("GENERIC_OK_CAPS"));
        return false;
    }

    static void OpenEvents()
    {
        AnalyticsSystem.Existing?.EventAction(AnalyticsSystem.StrategicCommand);
        Destinations.Events();
    }
}
