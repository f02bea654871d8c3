namespace Kelv.Systems;

using System.Diagnostics.CodeAnalysis;
using Kelvarn.Base;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;


// When a lesson begins, and which of its steps are still to be done.
public sealed partial class TutorialSystem
{
    readonly Dictionary<string, Func<bool>> customRequirements = [];

    /// <summary>The home base while it is open, for lessons that point at something there.</summary>
    public LOD1Controller? LOD1ControllerInstance { get; set; }

    // The battle while there is one.
    public BattleTapInpuHandler? BattleTapInputHandlerInstance { get; set; }

    public UnitControllerBase? UnitControllerInstance { get; set; }

    static GameContext Context => GameContextSystem.Instance.Context;

    static bool IsNamed => Quorvel.App.Manager.LocalPlayer?.IsNameSet == true;

    static PlayerSystem Player => PlayerSystem.Instance;

    static PlayerBuilding? SelectedBuilding =>
        Player.PlayerHomebase.PlayerBuildingsByPlot.GetValueOrDefault(Context.BuildingSelectionContext);

    /// <summary>The first that fits.</summary>
    public bool TryGetActiveTutorial(
        GameContext context, IReadOnlyList<TuningTutorial> tutorials, [NotNullWhen(true)] out TuningTutorial? tutorial)
    {
        tutorial = null;
        foreach (var each in tutorials)
        {
            if (!RequirementsFullfilled(context, each.Requirements) || !IsItsTurn(each))
                continue;
            tutorial = each;
            return true;
        }
        return false;
    }

    /// <summary>A lesson that needs a free screen lets others begin until there is one. Nobody reads two pages in a row.</summary>
    bool IsItsTurn(TuningTutorial lesson) => lesson.Steps is not [{ ActionName: var first }, ..] || first switch
    {
        TutorialStepType.AwaitForExclusiveWindowMode => GameContextSystem.CanShowFullscreen(),
        // He may have turned to something else since it was chosen.
        TutorialStepType.ShowContextualTutorialPopup =>
            Stage.Current.Time.Now >= nextPage && RequirementsFullfilled(Context, lesson.Requirements),
        _ => true,
    };

    /// <summary>Whether all of them hold. Where nothing is required nothing begins by itself.</summary>
    public bool RequirementsFullfilled(GameContext context, IReadOnlyList<TutorialRequirement> requirements) =>
        requirements.Count > 0 && requirements.All(requirement => requirement.Name switch
        {
            TutorialRequirementName.SceneName => SceneNameRequirement(context, requirement.Args.SceneNames),
            TutorialRequirementName.PlayerSelection => PlayerSelectionRequirement(context, requirement.Args),
            TutorialRequirementName.PlayerData => PlayerDataRequirement(context, requirement.Args),
            _ => CustomRequirement(requirement.Args.MethodNames),
        });

    static bool SceneNameRequirement(GameContext context, IReadOnlyList<string> names) => names.Contains(context.SceneContext);

    static bool PlayerSelectionRequirement(GameContext context, TutorialRequirementArgs args) => args.ObjectName == args.SelectionType switch
    {
        TutoriaSelectionRequirementType.Building => context.BuildingSelectionContext,
        TutoriaSelectionRequirementType.MapTile => context.TileSelectionContext,
        _ => context.UISelectionContext,
    };

    /// <summary>A name may stand for a number or for a mark; numbers come first.</summary>
    static bool PlayerDataRequirement(GameContext context, TutorialRequirementArgs args) =>
        context.GenericContext.TryGetValue(args.Key, out var value) ? args.Fits(value)
        : args.Fits(context.GenericFlags.TryGetValue(args.Key, out var mark) ? mark : null);

    /// <summary>One yes is enough. What nobody knows doesn't count.</summary>
    bool CustomRequirement(IReadOnlyList<string> names) =>
        names.Any(name => customRequirements.TryGetValue(name, out var question) && question());

    void RegisterRequirements()
    {
        customRequirements["leaderboard_a"] = static () => Context.GetValue("zone") >= 1 && Context.GetFlag("leaderboard_registered");
        customRequirements["leaderboard_b"] = static () => Context.GetFlag("leaderboard_fullscreen");
        customRequirements["resources_a"] = static () => Player.PlayerHomebase.PlayerBuildingsByPlot.Values.Any(building =>
            Player.PlayerHomebase.GetResourceGenerationData(building.InstanceId)?.ResourceGenerationFull(building.TuningBuildingLevel) == true);
        customRequirements["resources_b"] = static () => Context.GetFlag("ResourceBuilding");
        customRequirements["guild_b"] = static () => Context.GetValue("GuildsEmbassy") > 0;
        customRequirements["repair_a"] = static () => Player.PlayerHeroes.DamagedHeroes.Any(hero => hero.NormalizedHP < 0.5f)
            && (Context.GetFlag("pve_popup") || Context.GetFlag("campaign_popup"));
        customRequirements["repair_b"] = static () => Context.GetValue("Garage_count") > 1;
        customRequirements["repair_c"] = static () => Context.GetFlag("Garage_0_Upgrading");
        customRequirements["upgrade_a"] = static () => Context.GetFlag("NewMilitiaComplex_0_Upgrading");
        customRequirements["upgrade_b"] = static () => Context.BuildingSelectionContext == "CommandCenter_0";
        customRequirements["upgrade_c"] = static () => Context.GetValue("Defeat_PVP_Defense") + Context.GetValue("Defeat_PVP_Attack")
            + Context.GetValue("Defeat_WarDepot_Attack") + Context.GetValue("Defeat_PVE_Attack") + Context.GetValue("Defeat_PVECampaign_Attack") > 0;
        customRequirements["event_building_clicked"] = static () => Context.BuildingSelectionContext == "Strategic_Command_0";
        customRequirements["defence_chosen"] = static () =>
            Context.TileSelectionContext == "Player_Self" || SelectedBuilding is { IsLevelZero: false, Type: "Gate" };
        customRequirements["garage_chosen"] = static () =>
            Context.GetFlag("repair_queue") || Context.BuildingSelectionContext.StartsWith("Garage_", StringComparison.Ordinal);
        customRequirements["parts_shown"] = static () => Context.GetFlag("HeroMenu") && Player.PlayerHeroParts.GetAllAvailableParts().Count > 0;
        customRequirements["helpers_shown"] = static () =>
            SelectedBuilding is { } building && Player.FindActivity(ActivityKind.Construction, building.InstanceId)?.CanAskForHelp == true;
        customRequirements["squad_shown_again"] = static () => Context.GetFlag("attack_squad_fullscreen") && Context.GetFlag("campaign_1_2");
        // The mission's reward comes with the squad that won it.
        customRequirements["spoils_wait"] = static () =>
            Context.GetFlag("campaign_1_1_claim") && Player.PlayerConvoys.FindSquadFrom("campaign_1_1")?.IsExpired() != false;
        // Beginners look at the page, too, and find none yet.
        customRequirements["missions_wait"] = static () => Context.GetFlag("missions") && Player.PlayerDailyMissions.HaveBegun;
        // He looks at what he has won, and hears what others say of it.
        customRequirements["attentive"] = static () =>
            !PopupSystem.Instance.IsShowingPopup(PopupType.Generic) && DialogSystem.Existing?.ActiveDialog != true;
        customRequirements["nameless"] = static () => !IsNamed;
        customRequirements["named"] = static () => IsNamed;
        customRequirements["oil_waits"] = () => LOD1ControllerInstance is { IsAlive: true, OilCollector.Icon.Active: true };
        customRequirements["builders_busy"] = static () => Player.PlayerHomebase.AreBuildersBusy;
        customRequirements["fighting"] = static () => BattleSystem.Instance.CurrentBattleInstance is { Result: null };
        customRequirements["event_hud_clicked"] = static () => Context.GetFlag("event_fullscreen");
    }
}
