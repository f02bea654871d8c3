/*
 * Lets the player have a battle decided that is still active. Started looks for one and either
 * enables the button or completes the popup at once; Resolve sends the battle to BattleSystem,
 * whose answer completes this popup and opens another with the result.
 */
namespace Kelvarn.Battle;

using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A battle was left before its end. Until it is decided, no other one can begin.</summary>
public sealed class UnresolvedBattlePopup : Popup
{
    readonly ActionButton resolveButton;
    /// <summary>
    /// Null until Started has found a battle; until then Resolve does nothing.
    /// </summary>
    PlayerBattleData? unresolvedBattleData;

    public UnresolvedBattlePopup() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("UNRESOLVED_BATTLE_TITLE"),
            Close = Close,
            Children =
            [
                new Paragraph(Phrase.Key("UNRESOLVED_BATTLE_BODY")),
                resolveButton = new ActionButton
                {
                    Label = Phrase.Key("UNRESOLVED_BATTLE_RESOLVE"),
                    Clicked = Resolve,
                    IsInteractable = false,
                },
            ],
        },
    ];

    public void Resolve()
    {
        if (unresolvedBattleData is not { } battle)
            return;
        // Switched off before the request goes out, so that a second click can't send another
        // while the answer is awaited.
        resolveButton.IsInteractable = false;
        BattleSystem.Instance.ResolveBattle(battle.InstanceId, battle.Type, result =>
        {
            Complete();
            PopupSystem.Instance.ShowStandardPopupRaw(
                Phrase.Key(result.victory ? "BATTLE_VICTORY" : "BATTLE_DEFEAT"),
                Phrase.Key(result.victory ? "UNRESOLVED_BATTLE_WON" : "UNRESOLVED_BATTLE_LOST"),
                dualAction: false,
                Phrase.Key("GENERIC_OK_CAPS"));
        });
    }

    /// <summary>
    /// Leaves without asking for a decision.
    /// </summary>
    public override void Close() => Complete();

    protected override void Started()
    {
        // Null without a player system as well as without an active battle; either way there is
        // nothing to resolve.
        unresolvedBattleData = PlayerSystem.Existing?.PlayerBattles.GetActiveBattle();
        if (unresolvedBattleData is null)
            Complete();
        else
            resolveButton.IsInteractable = true;
    }
}
