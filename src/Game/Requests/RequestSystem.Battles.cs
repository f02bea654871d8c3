namespace Kelvarn.Systems;

using Kelvarn.Battle;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

/// <summary>Battles, from their beginning to what they bring.</summary>
public sealed partial class RequestSystem
{
    internal void StartBattle(BattleKind kind, BattleData battle, Action<StartedBattle> success, Action<string> errorCallback) =>
        SendRequest(kind.Start(battle, OffenceOf(battle), IsInTutorial), success, errorCallback);

    /// <param name="end">The script that belongs to the kind of battle.</param>
    public void EndBattle(IScript<EndedBattle> end, Action<EndedBattle> success, Action<string> errorCallback) =>
        SendRequest(end, success, errorCallback);

    public void EndBattleResolve(IScript<SettledBattle> settle, Action<SettledBattle> success, Action<string> errorCallback) =>
        SendRequest(settle, success, errorCallback);

    /// <param name="order">The script that belongs to the kind of battle.</param>
    public void InstantAttack(IScript<SettledBattle> order, Action<SettledBattle> result, Action<string> errorCallback) =>
        SendRequest(order, result, errorCallback);

    /// <summary>Whether somebody may be attacked. Only other players can be protected.</summary>
    public void VerifyDefenderStatus(long defenderKey, BattleType battleType, Action<BattleDefenderStatus> onComplete)
    {
        if (battleType != BattleType.PlayerBase)
        {
            onComplete(new BattleDefenderStatus(ActiveShield: false, CanBeAttacked: true));
            return;
        }
        Manager.LocalPlayer!.Lookup<MsgPackMap>(defenderKey, "battle_status", (reply, error) =>
        {
            if (error == Error.NONE)
            {
                onComplete(new BattleDefenderStatus(
                    reply?.GetBoolean("has_active_shield", false) ?? false, reply?.GetBoolean("can_be_attacked", true) ?? true));
                return;
            }
            log.Error("Error in player lookup - {0}", error.Name());
            PopupSystem.Instance.ShowStandardPopup("GENERIC_ERROR_POPUP_TITLE", "GENERIC_ERROR_POPUP_BODY", dualAction: false);
        });
    }

    static string HomeMap => PlayerSystem.Instance.PlayerLocation.HomeAreaMap;

    static Offence OffenceOf(BattleData battle) => new(
        battle.OffenseHeroes
            .Where(hero => PlayerSystem.Instance.PlayerHeroes.HeroesByInstanceId.ContainsKey(hero.Value.PlatoonId))
            .ToDictionary(hero => hero.Key, hero => hero.Value.PlatoonId),
        battle.OffensePlatoons
            .Where(platoon => platoon.Value.Stats is TroopStats)
            .ToDictionary(platoon => platoon.Key, platoon => ((TroopStats)platoon.Value.Stats).TroopKey),
        HomeArea,
        HomeMap,
        battle.BattleLocation.X,
        battle.BattleLocation.Y,
        battle.OffensePower,
        battle.DefensePower);
}
