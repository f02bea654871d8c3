namespace Kelvarn.Shell;

using System.Globalization;
using Kelv.Systems;
using Kelvarn.Backend;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Quorvel;
using Quorvel.App;
using Sonnvik;

/// <summary>Logs the player in, and offers a way on for everything that can keep him out.</summary>
sealed class LogInStep(StartupStep.Run run)
{
    const string PlayerKeyPreference = "PlayerKey";

    /// <summary>Seconds over which the bar fills while the log-in is on its way.</summary>
    const float LongestLogIn = 15;
    const float ProgressPeriod = 0.5f;

    SRId progress;

    /// <summary>The player's key as it was at the last log-in on this machine.</summary>
    public static string LastPlayerKey =>
        Preferences.Current.GetString(PlayerKeyPreference, Localization.Get("STARTUP_PKEY_DEFAULT"));

    public void Start()
    {
        progress = SonnRoutine.StartRoutine(Fill());
        WorldLoss.Tell(StartLogin);
    }

    /// <summary>For players whose accounts are kept in a cloud: with the only one, or with the one that he chooses.</summary>
    public void ProcessICloudLogin()
    {
        switch (IOSiCloudPlayerAccountHandler.GetAccounts())
        {
            case [var account]:
                Log.Warning($"$[iCloud]Loading account{account.PlayerName}");
                Manager.StartQuorvel(account.AccountName, account.Password, true, CompleteLogin);
                break;
            case []:
                Log.Warning("[iCloud]Creating new account");
                Manager.Start(CompleteLogin);
                break;
            case var accounts:
                Log.Warning("$[iCloud]Start selector");
                PopupSystem.Instance.ShowCustomPopup(
                    new PlayerSelectorPopupController(), new PlayerSelectorPayload(accounts, CompleteLogin));
                break;
        }
    }

    void StartLogin()
    {
        if (Manager.IsOnline)
            CompleteLogin(Error.NONE);
        else
            // Who has played here before is asked first when only a new base is left for him.
            Manager.Start(create: !Manager.HasCachedAccount(), CompleteLogin);
    }

    IEnumerator<Wait> Fill()
    {
        for (var time = ProgressPeriod; ; time += ProgressPeriod)
        {
            run.Progress(Math.Min(time / LongestLogIn, 1));
            yield return Wait.For(ProgressPeriod);
        }
    }

    void CompleteLogin(Error error)
    {
        Log.Info($"CompleteLogin {error.Name()}");
        SonnRoutine.StopRoutine(progress);
        switch (error)
        {
            case Error.NONE:
                Preferences.Current.SetString(PlayerKeyPreference, Manager.Instance.PKey.ToString(CultureInfo.InvariantCulture));
                Preferences.Current.Save();
                run.End(Error.NONE);
                break;
            case Error.NET_CONN_FAILED:
                run.ExplainService(() => run.Explain("STARTUP_CONNECTION_ERROR_TITLE", "STARTUP_CONNECTION_ERROR_BODY"));
                break;
            case Error.GAME_SERVER_UNAVAILABLE:
                run.ExplainService(() => run.Explain("STARTUP_GAME_ERROR_TITLE", "STARTUP_GAME_ERROR_SERVER_UNAVAILABLE_BODY"));
                break;
            case Error.ACCOUNT_USERNAME_TAKEN or Error.INVALID_AUTH_DATA:
                OfferNewAccount();
                break;
            case Error.INVALID_KEY:
                OfferNewBase("STARTUP_ACCOUNT_UNKNOWN_TITLE", "STARTUP_ACCOUNT_UNKNOWN_BODY");
                break;
            case Error.INVALID_STATE:
                OfferNewBase("STARTUP_ACCOUNT_LOST_TITLE", "STARTUP_ACCOUNT_LOST_BODY");
                break;
            case Error.LOCAL_GOOGLE_PLAY_AUTH_FAILED or Error.GOOGLE_PLAY_GAME_NOT_AVAILABLE:
                if (Manager.HasCachedAccount() && Manager.CachedAccountType() == AccountType.GOOGLE)
                    Ask("STARTUP_ERROR_FIX_GOOGLE_PLAY_GAMES_BODY", "GENERIC_TRY_AGAIN_CAPS", StartLogin);
                else
                    ShowQuorvelAccountWarning();
                break;
            case Error.DEVICE_UNABLE_TO_WRITE_DATA:
                run.End(error);
                break;
            case Error.CLIENT_OUT_OF_DATE:
                VersionSystem.Instance.ShowUpgradePopup();
                break;
            default:
                run.ExplainService(() => PopupSystem.Instance.ShowStandardPopupRaw(
                    Phrase.Key("STARTUP_GAME_ERROR_TITLE"), Phrase.Key("STARTUP_GAME_ERROR_UNKNOWN_BODY", error.Name()), false,
                    Phrase.Key(PopupSystem.GenericOkCapsKey), run.Fail));
                break;
        }
    }

    /// <summary>The account on this machine opens nothing any more. Forgetting it takes two yeses.</summary>
    void OfferNewAccount() => PopupSystem.Instance.ShowStandardPopup(
        "STARTUP_ACCOUNT_ERROR_TITLE", "STARTUP_ACCOUNT_ERROR_LOGIN_BODY", dualAction: true,
        okCallback: () => Ask("STARTUP_ACCOUNT_ERROR_WARNING_BODY", PopupSystem.GenericOkCapsKey, ForgetAccount, run.Fail),
        cancelButtonKey: "GENERIC_TRY_AGAIN_CAPS", cancelCallback: run.Fail);

    /// <summary>
    /// The world lost his base, or this machine what opens it. Either may come back, so nothing is forgotten until he has begun
    /// anew.
    /// </summary>
    void OfferNewBase(string titleKey, string bodyKey) => PopupSystem.Instance.ShowStandardPopup(
        titleKey, bodyKey, dualAction: true,
        "STARTUP_NEW_BASE_CAPS", () => Manager.Start(create: true, CompleteLogin),
        "GENERIC_TRY_AGAIN_CAPS", () =>
        {
            SecureStorage.Current.Reload();
            run.Fail();
        });

    void ForgetAccount()
    {
        Manager.ClearCachedAccount();
        Preferences.Current.DeleteAll();
        run.Fail();
    }

    /// <summary>The player may go on as a guest, but then his base is another one.</summary>
    void ShowQuorvelAccountWarning() => Ask(
        "STARTUP_ERROR_WARN_USE_QUORVEL_BODY",
        "GENERIC_PROCEED_CAPS", () => Ask("ARE_YOU_SURE_BODY", "GENERIC_PROCEED_CAPS", StartLogin, ShowQuorvelAccountWarning),
        StartLogin);

    /// <param name="again">What the second button does; without it there is none.</param>
    static void Ask(string bodyKey, string okKey, Action ok, Action? again = null) => PopupSystem.Instance.ShowStandardPopup(
        "STARTUP_ACCOUNT_ERROR_WARNING_TITLE",
        bodyKey,
        dualAction: again is not null,
        okKey,
        ok,
        "GENERIC_TRY_AGAIN_CAPS",
        again);
}
