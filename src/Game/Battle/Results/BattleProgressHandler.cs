namespace Kelvarn.AI.Gamehost.AIEventHandlers;

using Kelv.Systems;
using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Shows in both bars how a battle goes, and carries its end to the service and to the player.</summary>
public class BattleProgressHandler : Component, IAIEventHandler, IUpdated
{
    readonly BattleTally tally = new();
    bool activeBattle;
    bool destroyedEnemies;

    /// <summary>The enemy's hero speaks his last words. What comes after the battle waits for their end.</summary>
    bool hasLastWords;
    Action? afterLastWords;

    public required BattleInstance Battle { get; init; }

    /// <summary>Seconds in which the player sees the end of the battle before he is told about it.</summary>
    public float VictoryScreenDelay { get; init; } = 2;

    /// <summary>Told whether the player has won when the screen opens that says so.</summary>
    public Action<bool>? Concluded { get; set; }

    static BattleData Current => BattleSystem.Instance.CurrentBattleData!;

    static BattleTopHudController? TopBar => TopHudSystem.Existing?.CurrentHud as BattleTopHudController;

    static BattleBottomHudController? BottomBar => BottomHudSystem.Existing?.CurrentHud as BattleBottomHudController;

    /// <summary>Brings the bars in. The armies are in their places.</summary>
    public void Introduce()
    {
        TopBar?.LoadProfileInfo(() => TopBar?.AnimateActivity());
        TopBar?.SetTime(Battle.TimeLeft);
        BottomBar?.AnimateCards();
    }

    public virtual void StartBattle()
    {
        activeBattle = true;
        UpdatePower();
    }

    public void ResumeBattle() { }

    public void PauseBattle() { }

    public void Update()
    {
        TopBar?.SetTime(Battle.TimeLeft);
        // A connection that comes back sets the battle going again.
        if (hasLastWords && Battle.Active)
            BattleSystem.Instance.PauseCurrentBattle();
    }

    public virtual void Handle(AIEvent evnt)
    {
        BottomBar?.Handle(evnt);
        if (tally.Follow(evnt))
            UpdatePower();
        if (evnt is PlatoonDestroyed destroyed)
            OnPlatoonDestroyed(destroyed);
        else if (evnt is BattleFinished)
            CompleteBattle(Battle.Result == BattleResult.AttackerWins);
    }

    protected override void Created() => BottomBar?.Follow(Battle);

    void UpdatePower()
    {
        TopBar?.SetPower(tally.PlayerHealth, tally.EnemyHealth);
        if (!activeBattle)
            return;
        // Nobody gives up what is as good as won.
        if (tally.EnemiesStanding <= 1 || tally.PlayersStanding == 0)
            BottomBar?.UpdateRetreatInteractable(false);
        if (tally.EnemyHealth > 0 || destroyedEnemies)
            return;
        destroyedEnemies = true;
        BattleSystem.Instance.TriggerEvent("DestroyedEnemies", "");
    }

    void CompleteBattle(bool victory)
    {
        if (!activeBattle)
            return;
        activeBattle = false;
        BottomBar?.UpdateRetreatInteractable(false);
        FinishBattle(victory);
    }

    /// <summary>It is over, and the player sees it.</summary>
    protected virtual void FinishBattle(bool victory) =>
        TryFinishingBattle(victory, tally.Settle(Current), PlayerSystem.Instance.PlayerPower.PlayerXP);

    /// <summary>Tells the service, again and again if the player wants, until it has heard it.</summary>
    void TryFinishingBattle(bool victory, BattleLosses losses, int previousXP)
    {
        // One that the service doesn't know brings nothing.
        if (Current.BattleId.Length == 0)
        {
            OnBattleEnded(new BattleEndResult(null, 0, 0, 0, 0));
            return;
        }
        BattleSystem.Instance.EndBattle(
            victory,
            losses.Troops,
            losses.Heroes,
            tally.SpecialAbilitiesUsed,
            losses.DestroyedHeroes,
            losses.DestroyedTroops,
            OnBattleEnded,
            error =>
            {
                Log.Error($"Error finishing battle {error}");
                // What the service refuses once it refuses always. It settles the battle later.
                var isRefused = BattleSystem.IsRefusal(error);
                Unasked.Open(() => PopupSystem.Instance.ShowStandardPopup(
                    "BATTLE_ERROR",
                    isRefused ? "BATTLE_REFUSED_CONTENT" : "BATTLE_ERROR_CONTENT",
                    dualAction: false,
                    isRefused ? "GENERIC_OK_CAPS" : "GENERIC_TRY_AGAIN_CAPS",
                    isRefused ? () => BattleWays.Leave(Current) : () => TryFinishingBattle(victory, losses, previousXP)));
            });

        void OnBattleEnded(BattleEndResult end)
        {
            BattleSystem.Instance.TriggerEvent("BattleEnded", "");
            if (hasLastWords)
                afterLastWords = Conclude;
            else
                Conclude();

            void Conclude()
            {
                if (victory)
                    TryShowCampaignDialog(Current.BattleTuningName, CampaignBookmarkType.BattleEnd, Show);
                else
                    Show();
            }

            void Show() => ShowBattleResult(victory, end, previousXP, losses.HeroPlatoons);
        }
    }

    void ShowBattleResult(bool victory, BattleEndResult end, int previousXP, IReadOnlyList<PlatoonData> heroes)
    {
        TopHudSystem.Existing?.HideCurrentHUD();
        BottomHudSystem.Existing?.HideCurrentHUD();
        Tweens.After(this, VictoryScreenDelay, () =>
        {
            Concluded?.Invoke(victory);
            // News of the player come after the answer to his request.
            var earned = PlayerSystem.Instance.PlayerPower.PlayerXP - previousXP;
            Unasked.Open(() => FullscreenSystem.Instance?.ShowFullscreen(
                victory ? new VictoryFullscreenController() : new DefeatFullscreenController(),
                new BattleResultsInfo(Current, victory, end, earned, heroes)));
            BattleSystem.Instance.TriggerEvent("BattledResults", "");
        });
    }

    void OnPlatoonDestroyed(PlatoonDestroyed destroyed)
    {
        if (Current.BattleType == BattleType.PVECampaign
            && destroyed.PlatoonRole == BattleRole.Defender
            && DefinitionSystem.Instance.GetCampaignMissionDefinition(Current.BattleTuningName) is { } mission
            && tally.Find(destroyed.PlatoonId)?.Name == mission.BookmarkBattleEnemyHeroKey)
        {
            hasLastWords = true;
            TryShowCampaignDialog(mission.CampaignMissionId, CampaignBookmarkType.BattleEnemyHeroDeath, () =>
            {
                hasLastWords = false;
                afterLastWords?.Invoke();
            });
        }
    }

    /// <summary>Lets somebody speak, if he has something to say, while the battle waits.</summary>
    static void TryShowCampaignDialog(string missionKey, string bookmarkType, Action completed)
    {
        if (Current.BattleType != BattleType.PVECampaign)
        {
            completed();
            return;
        }
        BattleSystem.Instance.PauseCurrentBattle();
        PlayerSystem.Instance.PlayerCampaigns.ShowCampaignMissionDialog(missionKey, bookmarkType, () =>
        {
            BattleSystem.Instance.ResumeCurrentBattle();
            completed();
        });
    }
}
