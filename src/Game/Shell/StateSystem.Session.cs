namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Shell;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

/// <summary>What happens when the connection is lost, or the player was away for long.</summary>
public sealed partial class StateSystem
{
    ReconnectPopupController? reconnectPopup;
    DateTimeOffset lastActive;
    bool lockedBattle;

    /// <summary>Joins the shell to the session. The last step into the game.</summary>
    public void Initialize(Action<Error> callback)
    {
        Log.Warning("[StateSystem] Initialize");
        Manager.Instance.Register(this);
        RegisterDelegates(callback);
    }

    /// <summary>Ends the session and calls back a frame later, whatever came of it.</summary>
    public void Disconnect(Action callback)
    {
        Log.Warning("[StateSystem] Disconnect");
        Manager.Stop(_ => StartRoutine(NextFrame(callback)));
    }

    public void Reconnect(Action success, Action failure)
    {
        UnRegisterDelegates();
        EnableInputBlockerScreen();
        Manager.Reconnect(error =>
        {
            DisableInputBlockerScreen();
            if (error != Error.NONE)
            {
                failure();
                return;
            }
            RegisterDelegates(registered =>
            {
                if (registered != Error.NONE)
                {
                    failure();
                    return;
                }
                PlayerSystem.Instance.OnPlayerUpdated();
                TryUnlockBattle();
                success();
                // It may have been the service that broke off, over a damaged world.
                WorldLoss.Tell(() => { });
            });
        });
    }

    /// <summary>Listens to the player's area again.</summary>
    public void ReconnectArea(Action registered, Action error)
    {
        EnableInputBlockerScreen();
        MapSystem.Instance.RegisterAreaListener(() => End(registered), _ => End(error));

        void End(Action outcome)
        {
            DisableInputBlockerScreen();
            outcome();
        }
    }

    public void OnQuorvelReady() => Log.Warning("[StateSystem] OnQuorvelReady");

    public void OnQuorvelDisconnect(Error err)
    {
        Log.Warning($"[StateSystem] OnQuorvelDisconnect {err.Name()}");
        UnRegisterDelegates();
        ShowReconnectPopup(isElsewhere: err == Error.NET_DISCONNECT_OTHER_DEVICE);
        TryLockBattle();
    }

    public void OnQuorvelShutdown(Error err) => Log.Warning($"[StateSystem] OnQuorvelShutdown {err.Name()}");

    public void OnQuorvelError(Error err) => Log.Warning($"[StateSystem] OnQuorvelError {err.Name()}");

    /// <summary>Nobody loses a battle because he can't see it.</summary>
    public void TryLockBattle()
    {
        BattleSystem.Existing?.PauseCurrentBattle();
        lockedBattle = true;
    }

    public void TryUnlockBattle()
    {
        if (lockedBattle)
            BattleSystem.Existing?.ResumeCurrentBattle();
        lockedBattle = false;
    }

    protected override void ApplicationPaused()
    {
        lastActive = Stage.Current.Time.UtcNow;
        if (!IsStartingUp)
            GameContextSystem.Existing?.StopPopupsRoutine();
    }

    protected override void ApplicationResumed()
    {
        if (IsStartingUp || lastActive == default)
            return;
        var away = (long)(Stage.Current.Time.UtcNow - lastActive).TotalMinutes;
        if (away > DefinitionSystem.Instance.Tables.GameConfig.Get<float>(GameConfigKey.force_restart_max_time_minutes))
            Restart(false);
        GameContextSystem.Existing?.StartPopupsRoutine();
    }

    /// <summary>Has everybody who follows the player listen to the session.</summary>
    static void RegisterDelegates(Action<Error> callback)
    {
        Log.Warning("[StateSystem] RegisterDelegates");
        AllianceSystem.Instance.RegisterDelegates(callback);
        PlayerSystem.Instance.Register();
        ChatSystem.Instance.Register();
    }

    static void UnRegisterDelegates()
    {
        PlayerSystem.Instance.Unregister();
        ChatSystem.Instance.UnRegister();
    }

    void ShowReconnectPopup(bool isElsewhere)
    {
        if (reconnectPopup is { IsAlive: true })
            return;
        reconnectPopup = PopupSystem.Instance.ShowSystemPopup(new ReconnectPopupController { IsElsewhere = isElsewhere });
        reconnectPopup.Completed.Subscribe(this, _ => reconnectPopup = null);
    }

    static IEnumerator<Wait> NextFrame(Action action)
    {
        yield return Wait.Frame;
        action();
    }
}
