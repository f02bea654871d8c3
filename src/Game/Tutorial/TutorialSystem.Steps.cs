/*
 * Carries out a single step of a lesson. RunTutorial hands each step whose requirements are met to
 * Perform, which returns an enumerator for a step that takes time and sends the others to Do. Do
 * works mostly through other systems, with helpers for popups, fullscreens, campaigns and sound;
 * what it leaves for the lessons themselves is DefaultTroops and LinkedTutorialName. An action or
 * name that matches no case, or whose condition fails, does nothing and logs nothing.
 */
namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Analytics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Missions;
using Kelvarn.Profile;
using Kelvarn.Settings;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Miravoll.Utility;

// Steps that are done at once. What they begin goes on by itself; where a lesson needs the outcome, a later step waits for it.
public sealed partial class TutorialSystem
{
    /// <summary>Does a step, or begins it.</summary>
    /// <returns>What is left of it; nothing when it is done.</returns>
    IEnumerator<Wait>? Perform(TutorialStep step)
    {
        var args = step.Args;
        switch (step.ActionName)
        {
            case TutorialStepType.GoToScene: return GoToScene(args);
            case TutorialStepType.ShowDialog: return ShowDialog(args);
            case TutorialStepType.AwaitForInput: return AwaitForInput(args);
            case TutorialStepType.AwaitForSceneChange: return AwaitForSceneChange(args);
            case TutorialStepType.AwaitForBattleEvent: return AwaitForBattleEvent(args);
            case TutorialStepType.AwaitForTutorialEvent: return AwaitForTutorialEvent(args);
            case TutorialStepType.AutoSelectUI: return AutoSelectUI(args);
            case TutorialStepType.GoToTile: return GoToTile(args);
            case TutorialStepType.GoToBuilding: return GoToBuilding(args);
            case TutorialStepType.CallAction: return CallAction(args);
            case TutorialStepType.AwaitForTime: return AwaitForTime(args);
            case TutorialStepType.AwaitForExclusiveWindowMode: return AwaitForExclusiveWindowMode();
            // Despite the "Show" in its name, this step hands back an enumerator and can hold the
            // lesson up; ShowPopup and ShowFullscreen go through Do and can't.
            case TutorialStepType.ShowContextualTutorialPopup: return AwaitForTutorialPopup(args);
            case TutorialStepType.AwaitForUI: return AwaitForUI(args);
            case TutorialStepType.AwaitForScoutEvent: return AwaitForScoutEvent(args);
            default:
                // One that fails is over, like those that take time.
                try
                {
                    // RunTutorial calls Perform outside the try block of Advance, so an exception
                    // let through here would end MainLoop, and no lesson would run until Begin
                    // starts another loop.
                    Do(step.ActionName, args);
                }
                catch (Exception error)
                {
                    Log.Error($"[Tutorial System] {step.StepDescription} failed", error);
                }
                // Advance takes null for a finished step, so the next one follows without a frame
                // in between.
                return null;
        }
    }

    void Do(TutorialStepType action, TutorialStepArgs args)
    {
        switch (action)
        {
            case TutorialStepType.None:
                // This is logged and not thrown, so the lesson goes on with its next step.
                Log.Error("[Tutorial System] - Tutorial step parse failed");
                break;
            case TutorialStepType.BattleAction:
                BattleSystem.Instance.RunTutorialBattleAction(args.ActiontId ?? "", null);
                break;
            case TutorialStepType.Checkpoint:
                // The lesson can't be null here: MainLoop runs steps only while activeTutorial is
                // set, and RestartRequired disposes the loop before it clears the field.
                RegisterCheckpoint(activeTutorial!, args);
                break;
            case TutorialStepType.DeliverReward:
                DeliverReward(activeTutorial!, args);
                break;
            case TutorialStepType.TriggerDataUpdate:
                PlayerSystem.Instance.ReloadLocalData();
                break;
            case TutorialStepType.ShowPopup:
                Unasked.Open(() => ShowPopup(args));
                break;
            case TutorialStepType.ShowFullscreen:
                Unasked.Open(() => ShowFullscreen(args));
                break;
            // The type has to be exactly "Popup" or "Fullscreen"; with another one, or none, both
            // conditions fail and nothing is closed.
            case TutorialStepType.CloseWindow when args.WindowType == "Popup":
                PopupSystem.Instance.DismissCurrentPopup(PopupType.Generic);
                break;
            case TutorialStepType.CloseWindow when args.WindowType == "Fullscreen":
                FullscreenSystem.Instance?.DismissCurrentFullscreen();
                break;
            case TutorialStepType.BlockUserInput:
                TutorialScreenSystem.Instance.BlockScreen();
                break;
            case TutorialStepType.UnlockUserInput:
                TutorialScreenSystem.Instance.UnblockScreen();
                break;
            case TutorialStepType.BlockScroll:
                // Only the first part with this tag is touched, and a missing part or scroll view
                // is passed over.
                RaisedParts.FindTagged(args.ScrollTag ?? "").FirstOrDefault()?.Find<ScrollView>()?.Enabled = false;
                break;
            case TutorialStepType.AttackCampaign:
                AttackCampaign(args.CampaignId ?? "");
                break;
            case TutorialStepType.CompleteCampaign:
                CompleteCampaign(args.CampaignId ?? "");
                break;
            // The pattern also rejects null and an empty name, so a step without a sound is passed
            // over.
            case TutorialStepType.PlaySFX when args.AudioAsset is { Length: > 0 } sound:
                PlaySFX(sound, args.PlayMode);
                break;
            case TutorialStepType.ActivateQueueManager:
                // Both controllers are told, and one that doesn't exist is left out, so the step
                // needn't know which view is open.
                LOD2HudController.Instance?.ActivateQueueManager();
                LOD1HudController.Instance?.ActivateQueueManager();
                break;
            // SkipStep uses up one skip whenever it is asked, so the order of the conditions
            // matters: without a battle system the count stays as it is. With skipSteps at 1, this
            // step is passed over and the count falls to 0; the next such step sets the speed.
            case TutorialStepType.ModifyBattleSpeed when BattleSystem.Existing is { } battles && !SkipStep():
                battles.SetBattleSpeed(args.BattleSpeed ?? "");
                break;
            case TutorialStepType.ShowTutorialHint:
                TutorialScreenSystem.Instance.ShowTutorialScreen(new TutorialHintPopup(), args);
                break;
            case TutorialStepType.AutoFillSquad:
                // The list outlives this lesson and holds for those linked to it, until another
                // such step replaces it or TidyUp empties it after the last one.
                DefaultTroops = args.Squad;
                break;
            case TutorialStepType.LinkedTutorial:
                // MainLoop looks the name up only when this lesson has ended, so the steps after
                // this one still run. If the lesson is lost, RunTutorial writes its own name over
                // this one and it begins again.
                LinkedTutorialName = args.LinkedTutorialName ?? "";
                break;
        }
    }

    static void ShowPopup(TutorialStepArgs args)
    {
        switch (args.PopupName)
        {
            // Whoever has a name already isn't asked for another.
            case "ChangeName" when Quorvel.App.Manager.LocalPlayer?.IsNameSet != true:
                // A missing LocalPlayer counts as nameless too, since null isn't true.
                PopupSystem.Instance.ShowCustomPopup(new NameEntryPopupController());
                break;
            case "SelectLanguage":
                PopupSystem.Instance.ShowCustomPopup(new SelectLanguagePopupController());
                break;
            case "HeroUnlocked" when DefinitionSystem.Instance.GetHeroDefinition(args.HeroKey ?? "") is { } hero:
                UnlockHero(hero);
                break;
        }
    }

    /// <summary>A hero comes whose dog tags the player has.</summary>
    static void UnlockHero(HeroDefinition hero)
    {
        var inventory = PlayerSystem.Instance.PlayerInventory;
        // Nothing happens if the player has the hero already or holds too few blueprints for tier
        // 0: if 10 are needed, 9 end it here and 10 go on.
        if (PlayerSystem.Instance.PlayerHeroes.HeroesByDefinitionKey.ContainsKey(hero.Key)
            || inventory.GetItemCount(hero.BlueprintId) < HeroPromotion.GetBlueprintsNeeded(DefinitionSystem.Instance.Tables, hero, tier: 0))
            return;
        PopupSystem.Instance.ShowCustomPopup(new HeroUnlockedPopupController(), hero);
        // The popup doesn't wait for this request. The blueprints are counted inside the callback,
        // so the analytics get the number held when the answer comes, not the one checked above.
        RequestSystem.Instance.UnlockHero(
            hero.Key,
            _ => AnalyticsSystem.Existing?.HeroUnlocked(hero.Key, 1, hero.TierStart, inventory.GetItemCount(hero.BlueprintId)));
    }

    static void ShowFullscreen(TutorialStepArgs args)
    {
        switch (args.FullscreenName)
        {
            case "Missions":
                Destinations.Missions(new MissionInfo(MissionsFullscreenController.GO_TO_CAMPAIGN_MISSION_COMMAND, args.CampaignId ?? ""));
                break;
            case "DefensiveSquad":
                FullscreenSystem.Instance?.ShowFullscreen(
                    new DefenseSquadManagementController(),
                    new DefenseSquadManagementControllerData(DefenseSquadManagementController.SourceType.BuildingInteraction));
                break;
            case "QueueManagerSquadTab":
                Destinations.Squads();
                break;
            case "QueueManagerOstrennTab":
                Destinations.QueueManager(QueueManagerDefinition.OstrennManager);
                break;
            case "Armory":
                Destinations.Research();
                break;
            // The building has to stand on the plot "NewMilitiaComplex_0"; without it the
            // condition fails and no screen opens.
            case "NewMilitiaComplex"
                when PlayerSystem.Instance.PlayerHomebase.PlayerBuildingsByPlot.TryGetValue("NewMilitiaComplex_0", out var building):
                FullscreenSystem.Instance?.ShowFullscreen(
                    new FactionBuildingFullscreenController(),
                    new FactionBuildingFullscreenData("", building, FactionBuildingFullscreenData.ExpectedViewWhenClosed.BuildingInteraction));
                break;
        }
    }

    static void AttackCampaign(string mission)
    {
        // An unknown mission ends here, before anything of a battle is loaded.
        if (DefinitionSystem.Instance.GetCampaignMissionDefinition(mission) is not { } definition)
            return;
        var battles = BattleSystem.Instance;
        var battle = battles.LoadTutorialBattleData(PlayerSystem.Instance.PlayerCampaigns.GetClosestCoordsByMission(mission), definition);
        if (battle is null)
            return;
        // The same battle object passes through all of this: it needs its army before StartAttack
        // gets it, and the null check above keeps EnableBattle from being called without a battle.
        BattleSystem.LoadTutorialArmy(battle);
        battles.EnableBattle();
        battles.StartAttack(battle);
    }

    static void CompleteCampaign(string mission)
    {
        if (DefinitionSystem.Instance.GetCampaignMissionDefinition(mission) is not { } definition)
            return;
        // The claim is reported to analytics only from the callback, with the reward from the
        // definition looked up above.
        RequestSystem.Instance.CampaignMissionComplete(mission, _ => AnalyticsSystem.Existing?.CampaignMissionClaimed(
            definition.CampaignId, mission, CrateRewards.RecipeAsCrate(definition.MissionReward, 1)));
    }

    static void PlaySFX(string sound, string? mode)
    {
        // "Stop" does its work here and then leaves at the next check, as does a missing or
        // unknown mode; only "Play" gets past it.
        if (mode == "Stop")
            AudioSystem.Existing?.StopSFX(sound);
        if (mode != "Play")
            return;
        // The audio system is looked up inside the callback, because it may be gone by the time
        // the data arrives.
        SFXAsset.GetSFXAudioData(sound, data =>
        {
            if (data is null || AudioSystem.Existing is not { } audio)
                return;
            // The data is loaded under the same name that PlayVO then asks for, so this has to
            // come first.
            audio.LoadSFX(sound, data);
            audio.PlayVO(sound, true);
        });
    }
}
