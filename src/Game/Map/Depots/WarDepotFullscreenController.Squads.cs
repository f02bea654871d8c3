/*
 * Turns taps on the depot screen's buttons into requests or into an attack. Deploying and
 * replacing both pass through Send, which splits the chosen squad into heroes and troops, locks
 * the sending buttons and hands the request its callbacks. Replacing and recalling first go
 * through AskAboutOwnSquad, which confirms with a popup. A successful answer leads to Refresh, a
 * failed one to ShowFailure. PrepareAttack builds the battle when an enemy's place is chosen, and
 * OnAttackClicked opens it later.
 */
namespace Kelvarn.Map;

using Kelv.Systems;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>What the player does with his squads there.</summary>
public sealed partial class WarDepotFullscreenController
{
    /// <summary>
    /// The field enemySquad keeps pointing at the last enemy shown, even after another place is
    /// chosen, so IsAlive is checked before its battle is used.
    /// </summary>
    public void OnAttackClicked()
    {
        if (Player.PlayerBattles.HasActiveBattle)
            PopupSystem.Instance.ShowCustomPopup(new UnresolvedBattlePopup());
        else if (enemySquad is { IsAlive: true, BattleData: { } battle })
            FullscreenSystem.Instance?.ShowFullscreen(new AttackSquadManagementFullscreenController(), battle);
    }

    public void OnDeployClicked() => Send((depot, heroes, troops, done, failed) => RequestSystem.Instance.AssignWarDepot(
        Player.PlayerLocation.HomeAreaId, Player.PlayerLocation.HomeAreaMap, depot.Position.X, depot.Position.Y, SlotKey,
        BattleSystem.GetDefaultDefenseBuildings(), heroes, troops, done, failed));

    public void OnStartReplaceClicked()
    {
        // The squad on show isn't held in the field squad, so a selection has to be loaded before
        // UpdateButtonState can count from it.
        ShowSquadSelection();
        ShowOnly(replaceButton);
        UpdateButtonState();
    }

    public void OnReplaceClicked() => AskAboutOwnSquad(
        "WAR_DEPOT_REPLACE_POPUP_TITLE",
        "WAR_DEPOT_REPLACE_POPUP_CONTENT",
        "WAR_DEPOT_REPLACE_BUTTON",
        slot => Send((depot, heroes, troops, done, failed) => RequestSystem.Instance.WarDepotReplaceSquad(
            Player.PlayerLocation.HomeAreaId, depot.Position.X, depot.Position.Y, slot,
            BattleSystem.GetDefaultDefenseBuildings(), heroes, troops, done, failed)));

    public void OnRecallClicked() => AskAboutOwnSquad(
        "WAR_DEPOT_RECALL_POPUP_TITLE",
        "WAR_DEPOT_RECALL_POPUP_CONTENT",
        "WAR_DEPOT_RECALL_BUTTON",
        slot => RequestSystem.Instance.RecallWarDepot(
            Player.PlayerLocation.HomeAreaId, slot, warDepotData!.Position.X, warDepotData.Position.Y, _ => Refresh(), ShowFailure));

    BattleData PrepareAttack(WarDepotOccupant occupant)
    {
        var depot = warDepotData!;
        var battle = BattleData.Create(
            occupant.PlayerKey, occupant.PlayerLevel, ArenaId, depot.Position, BattleType.WarDepot,
            BattleSystem.CalculateBattleTravelTime(depot.Position, new Dictionary<string, long>()), BattleData.MapScene, depot.WarDepotType);
        // Without a definition the key is empty and the level 0; a key that can't be split serves
        // whole as the name.
        var key = depot.Definition?.WarDepotKey ?? "";
        battle.SetWarDepotData(new WarDepotBattle(
            depot.WarDepotId, StringUtility.TrySplitKey(key, out var name, out _) ? name : key, depot.Definition?.WarDepotLevel ?? 0, occupant.SlotKey,
            depot.GetOccupancyGuildName(), occupant.OccupantType, depot.RulesetDefinition?.MinHeroLevel ?? 0,
            depot.RulesetDefinition?.WarDepotBonuses ?? new Dictionary<string, float>()));
        battle.SetDefenderData(occupant.DefenseBuildings, occupant.DefenseSlots, occupant.DefenseBonuses);
        battle.SetEnemyPVPData(occupant.PlayerName, occupant.CommanderKey, occupant.PlayerGuildTag, occupant.PlayerLevel);
        return battle;
    }

    /// <summary>Sends those whom the player has chosen. Until the answer comes, a second tap does nothing.</summary>
    void Send(Action<WarDepotData, Dictionary<string, PlatoonData>, Dictionary<string, PlatoonData>, Action<string>, Action<string>> request)
    {
        if (warDepotData is not { } depot || squad?.Squad is not { } chosen || DefinitionSystem.Instance.GetBattleArenaDefinition(ArenaId) is not { } arena)
            return;
        // A lookup gives an empty sequence for a missing key, so a squad without heroes still
        // yields an empty dictionary instead of an exception.
        var army = chosen.GetPlatoons(arena.OffenseSlots).ToLookup(platoon => platoon.Slot.Type == PlatoonSlotType.Hero);
        // Locked before the request goes out, so that a failure answered at once can unlock them
        // again through UpdateButtonState.
        foreach (var button in new[] { reinforceButton, deployButton, replaceButton })
            button.IsInteractable = false;
        request(depot, Take(true), Take(false), _ => Refresh(), error =>
        {
            ShowFailure(error);
            if (IsAlive)
                UpdateButtonState();
        });

        // A slot may occur once among the heroes and once among the troops: ToDictionary throws on
        // a duplicate.
        Dictionary<string, PlatoonData> Take(bool isHero) => army[isHero].ToDictionary(platoon => platoon.Slot.Slot, platoon => platoon.Platoon);
    }

    /// <summary>While the player thinks, his squad may be beaten and another one stand there.</summary>
    void AskAboutOwnSquad(string title, string question, string answer, Action<string> confirmed)
    {
        // Taken before the popup opens, as the selection may move on while it is up; the answer
        // still concerns this place.
        var (lane, slot, key) = (selectedNodeIndex, selectedSlotIndex, SlotKey);
        if (FindSquad() is not { } asked)
            return;
        PopupSystem.Instance.ShowStandardPopup(title, question, dualAction: true, answer, () =>
        {
            // Squad ids are compared: if squad 7 was asked about and squad 9 stands there now, or
            // nobody, nothing is sent.
            if (IsAlive && FindSquad() == asked)
                confirmed(key);
        });

        long? FindSquad() => warDepotData?.TryGetOccupant(lane, slot, out var squad) == true && squad.IsOwn() ? squad.SquadId : null;
    }

    static void ShowFailure(string error)
    {
        Log.Error($"[WarDepot] {error}");
        Refusal.Show(error);
    }
}
