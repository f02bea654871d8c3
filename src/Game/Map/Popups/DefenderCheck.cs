namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Makes sure that an enemy is still where he was and may be attacked.</summary>
static class DefenderCheck
{
    /// <param name="canAttack">Called when he may. Otherwise the player is told why not.</param>
    public static void Verify(BattleData battle, Action canAttack) =>
        RequestSystem.Instance.VerifyDefenderStatus(battle.EnemyId, battle.BattleType, status =>
        {
            if (battle.BattleType != BattleType.PlayerBase)
            {
                if (status.CanBeAttacked)
                    canAttack();
                return;
            }
            var isThere = MapSystem.Instance.GetPlayerInfo(battle.BattleLocation) is { Name.Length: > 0 } home && home.Id == battle.EnemyId;
            if (isThere && status.CanBeAttacked)
                canAttack();
            else if (isThere)
                PopupSystem.Instance.ShowStandardPopup(
                    "BATTLE_PLAYER_UNDER_ATTACK_TITLE", "BATTLE_PLAYER_UNDER_ATTACK_TEXT", dualAction: false);
            else
                PopupSystem.Instance.ShowStandardPopup("BATTLE_PLAYER_MOVED_TITLE", "BATTLE_PLAYER_MOVED_BODY", dualAction: false);
        });
}
