/*
 * Measures how long a log-in or a reconnection takes against a service started on a folder of its
 * own. A Machine starts the service once and serves all samples of one measurement. Play runs one
 * whole game, from Manager.Start to Manager.Stop, and Await turns the answers that come by
 * callback into a wait that keeps the frames going. Whether a player is new depends on the home
 * folder his game is given.
 */
namespace Kelvarn.Bench;

using Kelvarn.Backend;
using Kelvarn.Engine;
using Kelvarn.Service;
using Quorvel;
using Quorvel.App;
using Clock = System.Diagnostics.Stopwatch;

/// <summary>
/// How long a player waits until he is logged in, on a world with all its people and rules: for the first time, again, and
/// after his connection broke.
/// </summary>
public sealed class LogIns : ISubject
{
    /// <summary>
    /// The Machine is made during preparation and only its method is sampled, so starting the
    /// service isn't timed.
    /// </summary>
    public IEnumerable<Measurement> Measurements =>
    [
        new("log-in-as-new-player", "ms", () => new Machine().LogInAnew),
        new("log-in-again", "ms", () => new Machine().LogInAgain),
        new("log-in-after-broken-connection", "ms", () => new Machine().ComeBack),
    ];

    /// <summary>A machine with a service, on which one player after the other begins.</summary>
    sealed class Machine
    {
        readonly string folder = Directory.CreateTempSubdirectory("kelvarn").FullName;
        /// <summary>
        /// The folder of the last new player; empty until somebody has logged in.
        /// </summary>
        string home = "";

        public Machine()
        {
            Log.Capture();
            // Only at the end of the process, since the service works in this folder until then.
            AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
            ServiceHost.Start(folder, TimeProvider.System, Task.FromResult(Rules.Load(folder))).GetAwaiter().GetResult();
        }

        public double LogInAnew()
        {
            // Nothing is stored under a fresh name, so the service meets somebody it doesn't know.
            // Later calls of the other methods would use this home.
            home = Path.Combine(folder, Guid.NewGuid().ToString());
            return Play(_ => { });
        }

        public double LogInAgain()
        {
            // The first log-in only creates the player; its time is dropped.
            if (home == "")
                LogInAnew();
            return Play(_ => { });
        }

        public double ComeBack()
        {
            if (home == "")
                LogInAnew();
            var time = 0.0;
            // The time Play returns is that of the log-in and is ignored; the callback sets the
            // wanted one before Play ends.
            Play(stage =>
            {
                Manager.Pause();
                var begun = Clock.GetTimestamp();
                Await(stage, Manager.Reconnect);
                time = Clock.GetElapsedTime(begun).TotalMilliseconds;
            });
            return time;
        }

        /// <summary>Starts a game, logs its player in and ends it; gives the time of the log-in.</summary>
        double Play(Action<Stage> goOn)
        {
            var game = new Kelvarn.Game(TimeProvider.System);
            using var entered = game.Enter();
            var stage = new Stage(game, new NoWindow());
            game.Set(new SecureStorage(home));
            game.Set(new Preferences(Path.Combine(home, "preferences.json")));
            game.Set(new Quorvel.App.Assets(home));
            game.Set(new ServiceLocation(folder));
            (Manager.ServerIP, Manager.GameID, Manager.StageID, Manager.AutoReconnect) = ("127.0.0.1", "kelvarn", "live", false);
            var begun = Clock.GetTimestamp();
            Await(stage, Manager.Start);
            var time = Clock.GetElapsedTime(begun).TotalMilliseconds;
            // Runs while the player is logged in, after his log-in time has been taken.
            goOn(stage);
            Preferences.Current.Save();
            Await(stage, Manager.Stop);
            return time;
        }

        /// <summary>
        /// Null means no answer yet. The frames run while it waits, and the short sleep leaves the
        /// processor to others. There is no time limit, but any answer other than NONE throws and
        /// ends the sample.
        /// </summary>
        static void Await(Stage stage, Action<ReqDel> ask)
        {
            Error? answer = null;
            ask(error => answer = error);
            while (answer is null)
            {
                stage.Frame();
                Thread.Sleep(1);
            }
            if (answer != Error.NONE)
                throw new InvalidOperationException($"It failed: {answer}.");
        }
    }
}
