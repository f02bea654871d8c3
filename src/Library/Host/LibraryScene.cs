/*
 * Brings the player from the start of the program to the main scene. BringIn runs the steps in
 * order: log in, listen, get a home, read the player, read the tables. Each reports through a
 * callback, and the routine waits frame by frame for it. The first error ends the routine and
 * opens a popup whose button runs all steps again.
 */
namespace XKCore;

using Kelvarn.Backend;
using Kelvarn.Engine;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

/// <summary>The first scene of the library's small game: it logs the player in and reads what the game needs.</summary>
/// <param name="running">Whose systems have started already.</param>
public sealed class LibraryScene(LibraryHost? running = null) : Component
{
    const string GameID = "kelvarn", StageID = "live";

    /// <summary>
    /// A host made here hasn't started its systems yet; Started does that. One that was passed in
    /// has, and must not be started twice.
    /// </summary>
    readonly LibraryHost host = running ?? new LibraryHost();

    protected override void Created() => AddChildren(new Canvas
    {
        Name = "Startup",
        Children =
        [
            new Image(Plates.Screen) { Place = Place.Fill },
            new Label("XKCore", TextKind.Title) { Position = new(0, 150), FontSize = 72 },
            new LoadingSpinner { Diameter = 120 },
        ],
    });

    protected override void Started()
    {
        if (running is null)
            host.Start();
        SonnRoutine.StartRoutine(Object, BringIn());
    }

    IEnumerator<Wait> BringIn()
    {
        foreach (var step in (Action<Action<Error>>[])[LogIn, Listen, MoveIn, ReadPlayer, ReadTables])
        {
            // Null means that the step hasn't answered. It is declared inside the loop so that
            // each step begins without the answer of the one before.
            Error? outcome = null;
            step(error => outcome = error);
            // A step that answers during its call, as Listen does, passes here without losing a
            // frame.
            while (outcome is null)
                yield return Wait.Frame;
            if (outcome == Error.NONE)
                continue;
            Explain(outcome.Value);
            yield break;
        }
        // When the game begins anew, this scene is still on its way in.
        while (StateSystem.Instance.IsLoading)
            yield return Wait.Frame;
        StateSystem.Instance.LoadSceneState(LibraryHost.Main);
    }

    static void LogIn(Action<Error> callback)
    {
        // A connection that must be renewed is closed first, and then the method calls itself to
        // look at the state again. If still online and sound, as on a retry after a later step
        // failed, it is done at once.
        if (Manager.IsOnline && StateSystem.Instance.RequiresReconnection)
            StateSystem.Instance.Disconnect(() => LogIn(callback));
        else if (Manager.IsOnline)
            callback(Error.NONE);
        else
            ServiceLocation.Current.Find(address =>
            {
                if (address is null)
                {
                    callback(Error.NET_NO_CONN);
                    return;
                }
                (Manager.ServerIP, Manager.GameID, Manager.StageID, Manager.AutoReconnect) = (address.Host, GameID, StageID, false);
                Manager.Start(error => callback(error));
            });
    }

    /// <summary>
    /// Comes after the login and before the player is read. The systems' own answers are ignored,
    /// so this step can't fail and doesn't wait for them.
    /// </summary>
    static void Listen(Action<Error> callback)
    {
        foreach (var system in PersistSystem.Instance!.PersistSystems)
            system.RegisterWithQuorvel(_ => { });
        callback(Error.NONE);
    }

    static void MoveIn(Action<Error> callback) => RequestSystem.Instance.GetRequest<HostMoveIn>()!.Send(callback);

    static void ReadPlayer(Action<Error> callback) => PlayerSystem.Instance.FetchPlayerData((_, done, total, _) =>
    {
        // The callback tells of progress and may come several times: 2 of 5 is passed over, 5 of 5
        // ends the step.
        if (done == total)
            callback(Error.NONE);
    });

    void ReadTables(Action<Error> callback)
    {
        // Set before loading begins, so that even an immediate answer finds this listener. It
        // replaces that of an earlier attempt, and its answer decides the step; the progress
        // reports below are ignored.
        host.Definitions.Loaded = isThere => callback(isThere ? Error.NONE : Error.NOT_FOUND);
        DefinitionSystem.Instance.LoadAllDefinitions((_, _, _, _) => { });
    }

    /// <summary>
    /// Trying again starts a new routine from the login, since the failed one has ended.
    /// </summary>
    void Explain(Error error) => PopupSystem.Instance.StandardPopup()
        .SetTitle("GENERIC_ERROR_POPUP_TITLE")
        .SetBodyRaw(error.Name())
        .SetPositiveButton("GENERIC_TRY_AGAIN_CAPS", () => SonnRoutine.StartRoutine(Object, BringIn()))
        .Show();
}
