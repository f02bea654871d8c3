namespace Kelvarn.Shell;

using Kelvarn.Backend;
using Kelvarn.UI;
using Lingrel;
using Quorvel;
using Quorvel.App;

/// <param name="OnCompleteLogin">Gets what came of the log-in.</param>
public sealed record PlayerSelectorPayload(IReadOnlyList<AccountInfo> Accounts, ReqDel OnCompleteLogin);

/// <summary>Lets the player choose with which of his accounts he plays here.</summary>
public sealed class PlayerSelectorPopupController : Popup<PlayerSelectorPayload>
{
    readonly Panel panel;
    PlayerLoginItemController? selected;

    public PlayerSelectorPopupController() => AddChildren(panel = new Panel { Title = Phrase.Key("SELECT_ACCOUNT_TITLE") });

    public override bool CanDismiss() => false;

    public override void StartPopup()
    {
        var players = Data.Accounts.Select(account => new PlayerLoginItemController(account, Select)).ToList();
        panel.AddChildren([.. players, new ActionButton { Name = "Ok", Label = Phrase.Key("GENERIC_OK_CAPS"), Clicked = Ok }]);
        players[0].Select();
    }

    public void Select(PlayerLoginItemController item)
    {
        if (item == selected)
            return;
        selected?.UnSelect();
        selected = item;
    }

    /// <summary>The account of this machine is forgotten for the other, so he is asked once more.</summary>
    public void Ok()
    {
        var account = selected!.Info;
        PopupSystem.Instance.ShowStandardPopupRaw(
            Phrase.Key("STARTUP_ACCOUNT_ERROR_WARNING_TITLE"),
            Phrase.Key("SELECT_ACCOUNT_WARNING", account.PlayerName),
            dualAction: true,
            Phrase.Key("GENERIC_PROCEED_CAPS"),
            () =>
            {
                Manager.StartQuorvel(account.AccountName, account.Password, true, Data.OnCompleteLogin);
                Complete();
            },
            Phrase.Key("GENERIC_CANCEL_CAPS"));
    }
}
