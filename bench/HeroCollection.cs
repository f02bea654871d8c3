/*
 * Measures how long the screen of heroes takes to open and what one frame of scrolling takes.
 * Prepare starts a game without a window, brings up the systems the screen needs and runs frames
 * until the sample player is home. Crowd stands between the game and the player's package store
 * and multiplies the heroes as their tables are read. Both measurements warm up first, and enter
 * the game again on each call because the caller runs them outside it.
 */
namespace Kelvarn.Bench;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Clock = System.Diagnostics.Stopwatch;
using MessagePackSerializer = global::MessagePack.MessagePackSerializer;

/// <summary>The player's heroes, with many more of them than there are: opened, and scrolled by a quarter of a card in each frame.</summary>
public sealed class HeroCollection : ISubject
{
    /// <summary>
    /// The least number the list must show; the sample player is asked for half as many.
    /// </summary>
    const int Heroes = 200;
    /// <summary>
    /// The screen counts as open as soon as this many cards exist.
    /// </summary>
    const int WindowFull = 12;

    // Making so many heroes takes long, and little time may be left for samples: the compiler's are taken before.
    const int WarmOpenings = 30;
    /// <summary>
    /// One full round of Scroll, 200 frames there and 200 back, so the samples begin where the
    /// warming began.
    /// </summary>
    const int WarmFrames = 400;

    /// <summary>
    /// Makes an opening whose cards never come fail instead of running for ever.
    /// </summary>
    const int MostFrames = 10_000;

    /// <summary>
    /// Opening adds up its own milliseconds, to leave out the search for cards and the closing; for
    /// scrolling the whole call is timed.
    /// </summary>
    public IEnumerable<Measurement> Measurements =>
    [
        new("heroes-open", "ms", PrepareOpening),
        Measurement.Time("heroes-scroll", PrepareScrolling),
    ];

    /// <summary>All frames until the cards are there; the pictures are loaded by others.</summary>
    static Func<double> PrepareOpening()
    {
        var (game, stage) = Prepare();
        for (var i = 0; i < WarmOpenings; i++)
            Open();
        return Open;

        double Open()
        {
            using var _ = game.Enter();
            using var log = Log.Capture();
            // Assigned inside the first Work, which runs before the loop reads it.
            HeroesFullscreenController screen = null!;
            var busy = 0.0;
            Work(() => FullscreenSystem.Instance!.ShowFullscreen(screen = new HeroesFullscreenController(), null));
            // Counting the cards searches the whole screen, so it is done outside Work and isn't
            // in the result.
            for (var frames = 0; screen.Object.FindAll<HeroCardController>().Count < WindowFull; frames++)
            {
                if (frames > MostFrames)
                    throw new InvalidOperationException("The heroes are not there.");
                Work(stage.Frame);
            }
            // Closing, and the frame after it, aren't timed; they clear the way for the next
            // opening.
            FullscreenSystem.Instance!.CloseCurrentFullscreen();
            stage.Frame();
            return busy;

            void Work(Action step)
            {
                var start = Clock.GetTimestamp();
                step();
                busy += Clock.GetElapsedTime(start).TotalMilliseconds;
            }
        }
    }

    static Action PrepareScrolling()
    {
        var (game, stage) = Prepare();
        using var entered = game.Enter();
        using var log = Log.Capture();
        var screen = new HeroesFullscreenController();
        FullscreenSystem.Instance!.ShowFullscreen(screen, null);
        while (screen.State != UILoadState.Entered)
            stage.Frame();
        var view = screen.Object.FindBelow<InfinityScrollRect>()!;
        // Fails when the tables were not multiplied, since a short list would give a number that
        // means something else.
        if (view.totalCount < Heroes)
            throw new InvalidOperationException($"There are only {view.totalCount} heroes.");
        var frame = 0;
        void Scroll()
        {
            using var _ = game.Enter();
            using var quiet = Log.Capture();
            // Added before the frame that is to take it. The direction turns every 200 frames, so
            // the wheel never gets further than 140 from its start.
            stage.Input.Add(new(InputKind.Wheel, new(320, 568), Amount: frame++ / 200 % 2 == 0 ? -0.7f : 0.7f));
            stage.Frame();
        }

        for (var i = 0; i < WarmFrames; i++)
            Scroll();
        return Scroll;
    }

    static (Game Game, Stage Stage) Prepare()
    {
        // A sample player has no goods on record, and each look for them says so.
        using var log = Log.Capture();
        var game = GameHost.NewGame(TimeProvider.System);
        using var entered = game.Enter();
        // A path of its own, so no settings of another run are found.
        game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        var stage = new Stage(game, new NoWindow());
        stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
        stage.Instantiate(() => new AssetSystem());
        stage.Instantiate(() => new UISystem());
        stage.Instantiate(() => new PopupSystem());
        stage.Instantiate(() => new FullscreenSystem());
        var isHome = false;
        var player = stage.Instantiate(() => new SampleBase(() => isHome = true) { HeroCount = Heroes / 2 });
        // Wraps the player, so it can only be set once he exists, and it is set before the frames
        // that bring him home.
        game.Set<IPackageStore>(new Crowd(player));
        while (!isHome)
            stage.Frame();
        return (game, stage);
    }

    /// <summary>Gives each hero of the tables some twins.</summary>
    sealed class Crowd(IPackageStore store) : IPackageStore
    {
        /// <summary>
        /// Counts the hero himself: the loop adds four rows to each one.
        /// </summary>
        const int Twins = 5;

        public void SyncPackageManifestAndAssets(string packageName, Quorvel.ReqDel onLoad, Quorvel.ReqProgressDel? onProgress) =>
            store.SyncPackageManifestAndAssets(packageName, onLoad, onProgress);

        public Stream? ReadStream(string packageName, string assetName, int platformFlag)
        {
            var content = store.ReadStream(packageName, assetName, platformFlag);
            // Other assets, and missing ones, pass through untouched.
            if (content is null || assetName is not ("heroes" or "heroes_levels"))
                return content;
            var rows = MessagePackSerializer.Deserialize<Dictionary<string, object?>>(content);
            // Goes over a copy, because rows grows inside the loop.
            foreach (var (key, row) in rows.ToList())
            {
                var name = key.Split('_');
                // The number goes behind the first part of the key, so the rest stays as it was:
                // "a_7" becomes "a1_7" to "a4_7". Both tables are treated alike, so a twin's
                // levels are found under his name. A key that is already there would make Add
                // throw.
                for (var twin = 1; twin < Twins; twin++)
                    rows.Add(string.Join('_', [$"{name[0]}{twin}", .. name[1..]]), row);
            }
            return new MemoryStream(MessagePackSerializer.Serialize(rows));
        }
    }
}
