/*
 * Keeps a running tally of each platoon's health and, when the battle is over, turns it into a
 * report for the service and a results screen for the player. Handle feeds the fighters table from
 * spawn, damage, heal and destruction events, and ShowPower sums it for the HUD after each change.
 * BattleFinished leads to CompleteBattle, which reports through BattleSystem.EndBattle and shows
 * the results once that succeeds. A platoon's spawn event must come first, as later events for an
 * unknown one are ignored.
 */
namespace Kelvarn.AI.Gamehost.AIEventHandlers;

using Kelv.Systems;
using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Follows how the battle goes, and carries its end to the service and to the player.</summary>
public sealed class BattleProgressHandler : Component, IAIEventHandler, IUpdated
{
    const float VictoryScreenDelay = 2;

    /// <summary>
    /// The fallen stay in here, because the report at the end needs them.
    /// </summary>
    readonly Dictionary<AIGuid, Fighter> fighters = [];
    readonly Dictionary<string, int> specialAbilitiesUsed = [];
    bool hasDestroyedEnemies, hasEnded;

    public required BattleInstance Battle { get; init; }

    static BattleTopHudController? TopHud => TopHudSystem.Instance.CurrentHud as BattleTopHudController;

    static BattleData Current => BattleSystem.Instance.CurrentBattleData!;

    public void StartBattle() { }

    public void ResumeBattle() { }

    public void PauseBattle() { }

    public void Update() => TopHud?.SetTime(Battle.TimeLeft);

    public void Handle(AIEvent evnt)
    {
        switch (evnt)
        {
            // Add throws if the same platoon id is spawned twice. A Spawner other than the default
            // id marks a platoon that was called during the battle.
            case PlatoonSpawned { Platoon: var platoon, PlatoonData: var data }:
                fighters.Add(platoon.PlatoonId, new Fighter(platoon.Role, platoon.Slot, data, platoon.Spawner != AIGuid.Default)
                {
                    Health = data.InitialHealth,
                });
                ShowPower();
                break;
            case PlatoonDamagedEvent hit:
                Change(hit.PlatoonId, -hit.Damage);
                break;
            case PlatoonHealedEvent healed:
                Change(healed.PlatoonId, healed.Heal);
                break;
            case PlatoonDestroyed fallen when fighters.GetValueOrDefault(fallen.PlatoonId) is { } fighter:
                (fighter.Health, fighter.HasFallen) = (0, true);
                ShowPower();
                break;
            // Uses that still need activation aren't counted, nor are the defender's. The count is
            // kept by effect: an ability with two different effects that is used three times adds
            // 3 to both.
            case SpecialAbilityUsed { NeedsActivation: false } used when used.Owner.Role == BattleRole.Attacker:
                foreach (var effect in used.SpecialAbility.Effects)
                    specialAbilitiesUsed[effect] = specialAbilitiesUsed.GetValueOrDefault(effect) + 1;
                break;
            case BattleFinished finished:
                CompleteBattle(finished.Result == BattleResult.AttackerWins);
                break;
        }
    }

    void Change(AIGuid id, float health)
    {
        if (fighters.GetValueOrDefault(id) is not { } fighter)
            return;
        fighter.Health += health;
        ShowPower();
    }

    void ShowPower()
    {
        // Whoever isn't an attacker counts as the enemy: attackers with 300 and 200 against a
        // defender with 150 give 500 and 150.
        var (player, enemy) = (0f, 0f);
        foreach (var fighter in fighters.Values)
        {
            if (fighter.Role == BattleRole.Attacker)
                player += fighter.Health;
            else
                enemy += fighter.Health;
        }
        TopHud?.SetPower(player, enemy);
        // An enemy sum of zero counts just while the battle is Active, so not before it begins,
        // while it is held or once it has a result. The flag lets the event out once.
        if (enemy <= 0 && !hasDestroyedEnemies && Battle.Active)
        {
            hasDestroyedEnemies = true;
            BattleSystem.Instance.TriggerEvent("DestroyedEnemies", "");
        }
    }

    void CompleteBattle(bool victory)
    {
        if (hasEnded)
            return;
        hasEnded = true;
        List<PlatoonData> heroes = [];
        Dictionary<string, HeroEndBattleState> heroStates = [];
        Dictionary<string, TroopEndBattleState> troopStates = [];
        // Those who were called during the battle belong to nobody's army.
        foreach (var fighter in fighters.Values.Where(fighter => fighter is { Role: BattleRole.Attacker, WasCalled: false }))
        {
            // Damage isn't capped when it is subtracted, so a platoon with 100 that takes 130 can
            // stand at -30; this share counts it as 0.
            var left = BattleSystem.CalculateNormalizedHP(fighter.Data, Math.Max(0, fighter.Health));
            if (fighter.Data.PlatoonMetaData is BattleHeroMetaData)
            {
                fighter.Data.UpdateFinalHealth(fighter.Health);
                heroes.Add(fighter.Data);
                heroStates[fighter.Slot] = new HeroEndBattleState(left);
            }
            else
            {
                troopStates[fighter.Slot] = new TroopEndBattleState(left, fighter.HasFallen);
            }
        }
        // A lookup gives an empty sequence for a missing key, so a side without fallen heroes
        // needs no check. CountBy later turns three fallen of one name into that name with 3.
        var fallen = fighters.Values.Where(fighter => fighter.Role != BattleRole.Attacker && fighter.HasFallen)
            .ToLookup(fighter => fighter.Data.PlatoonMetaData is BattleHeroMetaData, fighter => fighter.Data.Name);
        // Read before the battle is reported, so that ShowBattleResult can show the gain: 1200 now
        // and 1350 afterwards give 150.
        var experience = PlayerSystem.Instance.PlayerPower.PlayerXP;
        // A sample of a battle isn't known to anybody.
        if (Current.BattleId.Length == 0)
            ShowBattleResult(new BattleEndResult(null, 0, 0, 0, 0));
        else
            TryFinishingBattle();

        // A function of its own, so that the popup's button can send the same report again.
        void TryFinishingBattle() => BattleSystem.Instance.EndBattle(
            victory,
            troopStates,
            heroStates,
            specialAbilitiesUsed,
            fallen[true].CountBy(name => name).ToDictionary(),
            fallen[false].CountBy(name => name).ToDictionary(),
            result =>
            {
                BattleSystem.Instance.TriggerEvent("BattleEnded", "");
                ShowBattleResult(result);
            },
            error =>
            {
                Log.Error($"Error finishing battle {error} ");
                // What the service refuses once, it refuses again.
                var isLost = Enum.TryParse<Quorvel.Error>(error, out _);
                // An error that parses as a value of the enum offers another try; for any other
                // text the button ends the battle scene.
                PopupSystem.Instance.ShowStandardPopup(
                    "BATTLE_ERROR",
                    "BATTLE_ERROR_CONTENT",
                    dualAction: false,
                    isLost ? "GENERIC_TRY_AGAIN_CAPS" : "GENERIC_OK_CAPS",
                    isLost ? TryFinishingBattle : BattleResultsFullscreenController.EndBattleScene);
            });

        void ShowBattleResult(BattleEndResult result)
        {
            TopHudSystem.Instance.HideCurrentHUD();
            BottomHudSystem.Instance.HideCurrentHUD();
            Tweens.After(this, VictoryScreenDelay, () =>
            {
                var info = new BattleResultsInfo(
                    victory, result.CrateRewards, PlayerSystem.Instance.PlayerPower.PlayerXP - experience, heroes, Current);
                FullscreenSystem.Instance?.ShowFullscreen(new BattleResultsFullscreenController(), info);
                BattleSystem.Instance.TriggerEvent("BattledResults", "");
            });
        }
    }

    /// <param name="WasCalled">By a hero's ability.</param>
    sealed record Fighter(BattleRole Role, string Slot, PlatoonData Data, bool WasCalled)
    {
        public float Health { get; set; }

        public bool HasFallen { get; set; }
    }
}
