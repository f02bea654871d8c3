/*
 * Takes a session from an account to readiness as a chain of callbacks, each step starting the
 * next only when it succeeded: find the service, prove the account, open the socket, log the
 * player in, sync the game, load the assets, check the clock. The results are written into the
 * Manager, which holds the current attempt in its underway field. A step that answers late
 * compares itself with that field through IsTrying and stops when it was replaced or cleared.
 * SetReady ends the chain well, OnNetError ends it badly.
 */
namespace Quorvel.App;

using Kelvarn.Backend;
using QVCore;
using Quorvel.Transport;

public sealed partial class Manager
{
    /// <summary>
    /// One attempt to get from an account to a session that is ready. When it has failed or was given up, whatever is still on
    /// its way counts no more.
    /// </summary>
    internal sealed class LogIn(Manager session)
    {
        public void Begin()
        {
            session.OnEvent(ManagerState.START, "Auth begin");
            // The service may be elsewhere since it was started anew.
            ServiceLocation.Current.Find(address =>
            {
                // A missing address needs no IsTrying here, since OnProven checks that itself
                // before it does anything.
                if (address is null)
                    OnProven(Error.NET_NO_CONN);
                else if (session.IsTrying(this))
                    session.Account!.Start(OnProven);
            });
        }

        void OnProven(Error err)
        {
            if (!session.IsTrying(this))
                return;
            if (err != Error.NONE)
            {
                session.OnEvent(ManagerState.START, "Auth failed");
                if (err == Error.NET_GENERIC)
                    Kelvarn.Log.Warning($"Ensure your game ({GameID}) and stage ({StageID}) keys match the values in the portal");
            }
            session.OnEvent(ManagerState.START, "State exited");
            if (err == Error.NONE)
                OpenConnection();
            else
                Fail(err);
        }

        void OpenConnection()
        {
            session.OnEvent(ManagerState.SETUP, "State entered");
            // The host comes from the proof of the account and the port from the service location,
            // so both steps must have gone well before this one.
            session.Transport.Connection = new SecureWebsocket(NetworkProfiling)
            {
                Address = session.SocketIP,
                Port = ServiceLocation.Current.Address!.Port,
            };
            session.OnEvent(ManagerState.SETUP, "Open socket connection");
            session.Transport.Launch(OnOpened);
        }

        void OnOpened(Error err)
        {
            // From now on it hears how the connection ends.
            session.Transport.Del = session.OnNetError;
            session.OnEvent(ManagerState.SETUP, err == Error.NONE ? "Open socket success" : "Open socket failed");
            session.OnEvent(ManagerState.SETUP, "State exited");
            if (err == Error.NONE)
                NativeTimeZone.ReadAhead(LogPlayerIn);
            else
                session.OnNetError(err);
        }

        void LogPlayerIn()
        {
            // Reading the time zone may take a while, and the attempt can have ended since the
            // socket opened.
            if (!session.IsTrying(this))
                return;
            session.OnEvent(ManagerState.LOGIN, "State entered");
            session.OnEvent(ManagerState.LOGIN, "Player Login started");
            // The token lets the player in only once, which is why a reconnect proves the account
            // again instead of just reopening the socket.
            session.ProtoPlayer.RequestLogin(
                session.GKey, session.PKey, session.Token, session.Account!.GetAccountKey(),
                (time, info, props, profile, groups, areas, mailbox, err) =>
                {
                    if (!session.IsTrying(this))
                        return;
                    // Without info no LocalPlayer can be built, so a first log-in that lacks it
                    // fails with INVALID_DATA. On a reconnect the player is there already, and
                    // Renew is given the null.
                    if (err == Error.NONE && info is null && session.localPlayer is null)
                        err = Error.INVALID_DATA;
                    if (err != Error.NONE)
                    {
                        Fail(err);
                        return;
                    }
                    session.OnEvent(ManagerState.LOGIN, "Player Login Success");
                    session.clock.Set(time);
                    // The player outlives a broken connection and is dropped only by Shutdown, so
                    // references the game holds stay good across reconnects.
                    if (session.localPlayer is { } player)
                        player.Renew(info, props, profile, groups, areas);
                    else
                        session.localPlayer = new LocalPlayer(info!, props, profile, groups, areas);
                    session.localPresence = new Presence(session.ProtoPresence);
                    Deliver(mailbox ?? new InfoMailbox(session.PKey, []));
                    AskForGame();
                });
        }

        /// <summary>
        /// A Mailbox registers itself with the protocol when it is made, so a reconnect swaps the
        /// content of the one there is and keeps its listeners. Only then is OnMailUpdated sent; a
        /// new mailbox has no listeners yet.
        /// </summary>
        void Deliver(InfoMailbox mail)
        {
            if (session.localMailbox is not { } mailbox)
            {
                session.localMailbox = new Mailbox(mail);
                return;
            }
            mailbox.Info = mail;
            mailbox.Notify(listener => listener.OnMailUpdated());
        }

        void AskForGame()
        {
            session.OnEvent(ManagerState.LOGIN, "Game state sync started");
            session.localGame ??= new Game();
            session.localGame.Sync(err =>
            {
                if (!Goes(err, "Game state sync"))
                    return;
                session.OnEvent(ManagerState.LOGIN, "CMS asset init start");
                Assets.Instance.Init(GameID, StageID, ClientBuild, AskForTime);
            });
        }

        void AskForTime(Error err)
        {
            if (!Goes(err, "CMS asset init"))
                return;
            // Another machine may have taken the player over meanwhile.
            if (session.cachedError != Error.NONE)
            {
                Fail(session.cachedError);
                return;
            }
            session.OnEvent(ManagerState.LOGIN, "State exited");
            session.OnEvent(ManagerState.READY, "State entered");
            // State is still CONNECTING here, so the public ClockSync would refuse; the clock is
            // asked directly, for 100 ms at most in up to 3 attempts.
            if (ClockSyncOnConnect)
                session.clock.Synchronise(100, 3, OnTimeKnown);
            else
                session.SetReady();
        }

        void OnTimeKnown(Error err)
        {
            if (!session.IsTrying(this))
                return;
            // The log-in has told the time already, so a late answer does no harm; a lost connection does.
            if (session.Transport.IsReady)
                session.SetReady();
            else
                Fail(err);
        }

        /// <summary>Reports how a step went, and whether there is a next one.</summary>
        bool Goes(Error err, string step)
        {
            // An abandoned attempt gets false without any report. After a failure Fail has already
            // run, so the caller must only return.
            if (!session.IsTrying(this))
                return false;
            session.OnEvent(ManagerState.LOGIN, err == Error.NONE ? $"{step} success" : $"{step} failed");
            if (err != Error.NONE)
                Fail(err);
            return err == Error.NONE;
        }

        /// <summary>
        /// Must be the last thing a step does: OnNetError clears the attempt, answers those waiting
        /// and, with a reconnect time below 0, may start the next attempt before it returns.
        /// </summary>
        void Fail(Error err)
        {
            session.OnEvent(ManagerState.LOGIN, "Player Login Failed");
            session.OnEvent(ManagerState.LOGIN, "State exited");
            session.OnNetError(err);
        }
    }
}
