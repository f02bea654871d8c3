namespace Kelvarn.Play;

using System.Diagnostics;
using System.Numerics;
using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.News;
using Kelvarn.Systems;
using Kelvarn.UI;
using Kelvarn.Wire;
using SkiaSharp;

/// <summary>
/// Plays the real game: opens it, looks at it, and does what a script says, with the hands and eyes of a player.
/// </summary>
sealed class Player(PlayWindow window, PlayClock clock, string dataFolder, string outFolder) : IDisposable
{
    /// <summary>Seconds of the game for which a player waits for something to slide in.</summary>
    const double Patience = 2;

    /// <summary>Real seconds that it takes at least to give up, as a machine may be busy with much else.</summary>
    const double RealPatience = 120;

    /// <summary>Seconds for which a thing must not have moved before it is tapped.</summary>
    const double StandingStill = 0.1;

    /// <summary>Seconds in which a second tap at the same place would belong to the first.</summary>
    const double DoubleTap = 0.35;

    readonly FolderLock folder = Application.Claim(dataFolder);
    Application? application;
    ServiceProcess? service;
    SlowLine? line;
    IReadOnlyList<string> arguments = [];
    DateTime opened;
    (Vector2 Place, DateTimeOffset Time) lastTap;

    public void Start(IReadOnlyList<string> newArguments)
    {
        arguments = newArguments;
        opened = opened == default ? Process.GetCurrentProcess().StartTime : DateTime.Now;
        var options = Options.Parse(["--data", dataFolder, .. arguments]);
        if (service is null && options.NeedsService)
            StartService();
        application = new Application(line is null ? options : Options.Parse([.. WayOver(line), .. arguments]), window, clock);
        Frame();
    }

    /// <summary>From the next start on, the service's answers come so much later.</summary>
    public void SlowDown(double seconds)
    {
        StartService();
        var address = default(ServiceAddress);
        var file = Path.Combine(dataFolder, ServiceAddress.FileName);
        if (!SpinWait.SpinUntil(
            () => File.Exists(file) && ServiceAddress.TryParse(File.ReadAllText(file), out address), TimeSpan.FromSeconds(RealPatience)))
            throw new StepException("the service doesn't say where it is");
        line = new SlowLine(address!.Port, TimeSpan.FromSeconds(seconds));
    }

    /// <summary>As to a service elsewhere.</summary>
    string[] WayOver(SlowLine slow)
    {
        _ = ServiceAddress.TryParse(File.ReadAllText(Path.Combine(dataFolder, ServiceAddress.FileName)), out var address);
        return
        [
            "--data", dataFolder, "--server", $"{address!.Host}:{slow.Port}#{address.Fingerprint}",
            "--invitation", Path.Combine(dataFolder, "service", "invitation"),
        ];
    }

    /// <summary>However long a busy machine takes to end the game, the game itself doesn't wait for anything then.</summary>
    public void Stop()
    {
        var glance = TimeSpan.FromMilliseconds(20);
        var game = Thread.CurrentThread;
        var waits = 0;
        using (new Timer(_ => Look(), null, glance, glance))
            application?.Dispose();
        application = null;
        if (Volatile.Read(ref waits) * glance > TimeSpan.FromSeconds(1))
            throw new StepException("the game waited for something before it ended");

        // A thread that computes, writes to a slow disk or has no processor doesn't count as a waiting one.
        void Look()
        {
            if (game.ThreadState.HasFlag(System.Threading.ThreadState.WaitSleepJoin))
                Interlocked.Increment(ref waits);
        }
    }

    /// <summary>Real seconds since the player started the program, or opened the game once more.</summary>
    public double SecondsPlayed => (DateTime.Now - opened).TotalSeconds;

    public void Restart()
    {
        Stop();
        Start(arguments);
    }

    public void StartService()
    {
        service = new ServiceProcess(dataFolder) { ClockIsDriven = true, IsForDevelopers = arguments.Contains("--developer") };
        service.Start();
        service.Say(clock.Line);
    }

    public void KillService()
    {
        LetArrive();
        service?.Kill();
        service = null;
    }

    public void SayToService(string line)
    {
        if (service is null)
            throw new StepException("the service is down");
        if (!Order(line))
            throw new StepException("the service doesn't do it");
        // What it gives the player is told before this is answered, however slow the line is.
        var isHeard = false;
        if (Game.IsRunning && Quorvel.App.Manager.LocalPlayer is not null)
            Quorvel.App.Manager.Instance.ProtoSys.RequestSysClockSync(0, (_, _) => isHeard = true);
        else
            isHeard = true;
        Await(() => isHeard);
    }

    /// <summary>False when the service is down or doesn't do it.</summary>
    bool Order(string line) => service?.Order(line, TimeSpan.FromSeconds(RealPatience)) == true;

    public void AwaitService()
    {
        var asked = Stopwatch.GetTimestamp();
        while (service?.Order("alive") != true)
        {
            if (Stopwatch.GetElapsedTime(asked).TotalSeconds > 2 * RealPatience)
                throw new StepException("the service doesn't come back");
        }
    }

    public void Hurt(string heroKey, float health)
    {
        if (!PlayerSystem.Instance.PlayerHeroes.HeroesByDefinitionKey.TryGetValue(heroKey, out var hero))
            throw new StepException($"the player has no {heroKey}");
        string? answer = null;
        RequestSystem.Instance.SetHeroHealth(hero.InstanceId, health, 0, done => answer = done, failed => answer = failed);
        Await(() => answer is not null);
        if (answer != "ok")
            throw new StepException($"the service says {answer}");
    }

    /// <summary>Does to a file of the game what a bad disk or a careless hand may do.</summary>
    public void Meddle(string verb, string name)
    {
        var file = Path.Combine(dataFolder, name);
        var elsewhere = file + ".elsewhere";
        if (verb == "lose")
            File.Move(file, elsewhere, overwrite: true);
        else if (verb == "find")
            File.Move(elsewhere, file, overwrite: true);
        else if (verb == "block")
            Directory.CreateDirectory(file);
        else if (verb == "free")
            Directory.Delete(file);
        else
            File.WriteAllBytes(file, File.ReadAllBytes(file)[..(int)(new FileInfo(file).Length / 2)]);
    }

    public void Sleep(TimeSpan time)
    {
        LetArrive();
        Running.Pause();
        clock.Skip(time);
        Order(clock.Line);
        Running.Stage.Resume();
        Frame();
    }

    public void Skip(TimeSpan time)
    {
        LetArrive();
        // Whoever has just closed the game would otherwise have been there until the end of that time.
        if (application is null)
            Order("left");
        clock.Skip(time);
        Order(clock.Line);
        if (application is not null)
            Frame();
    }

    public void Wait(double seconds)
    {
        var end = clock.GetUtcNow().AddSeconds(seconds);
        do
            Frame();
        while (clock.GetUtcNow() < end);
    }

    public void WaitUntil(Word what, double seconds)
    {
        // To look takes longer than to go on, and nobody looks thirty times a second.
        var frame = 0;
        if (!Await(() => ++frame % 8 == 0 && HasCome(what), seconds))
            throw new StepException($"no {Name(what)} came in {seconds} seconds");
    }

    /// <summary>From the map, where the game begins, to the base.</summary>
    public void GoHome()
    {
        var toggle = new Word("@MapBase", IsQuoted: false);
        WaitUntil(toggle, 60);
        if (StateSystem.Instance.CurrentSceneState != SceneState.LOD1)
            Tap(Aim(toggle));
        if (!Await(() => StateSystem.Instance is { CurrentSceneState: SceneState.LOD1, Loading: false }, 60))
            throw new StepException("the way doesn't lead to the base");
    }

    /// <summary>Closes what comes up by itself, in whatever order, and what that leads to, until nothing more does.</summary>
    /// <param name="expected">What has to be among it.</param>
    public void Dismiss(IEnumerable<Word> expected)
    {
        List<Word> missing = [.. expected];
        var (last, quiet) = (clock.GetUtcNow(), TimeSpan.Zero);
        var isOver = Await(() =>
        {
            // What the game has asked for may bring the next one.
            if (!Running.Game.Errands.AnyUnderway)
                quiet += clock.GetUtcNow() - last;
            last = clock.GetUtcNow();
            if (PopupSystem.Existing is { } popups && (popups.IsShowingPopup(PopupType.Generic) || popups.IsShowingPopup(PopupType.Tutorial)
                || FullscreenSystem.Instance?.IsShowingFullscreen == true))
            {
                Wait(0.5);
                missing.RemoveAll(each => Look(each) is not null);
                Press(Key.Escape);
                Wait(1);
                (last, quiet) = (clock.GetUtcNow(), TimeSpan.Zero);
            }
            // What comes up waits until the game has begun and a line of news has crossed the screen.
            if (StateSystem.Existing is { CurrentSceneState: SceneState.STARTUP }
                || Stage.Current.Roots.Any(root => root.Find<AnnouncementMarqueeController>() is not null))
                quiet = TimeSpan.Zero;
            return missing.Count == 0 && quiet.TotalSeconds > 4;
        }, 120);
        if (missing.Count > 0)
            throw new StepException($"{string.Join(" and ", missing.Select(Name))} didn't come");
        if (!isOver)
            throw new StepException("something on the screen doesn't close");
    }

    /// <summary>Taps each of them as it comes: the service's answers may arrive in any order.</summary>
    public void Take(IEnumerable<Word> buttons)
    {
        List<Word> left = [.. buttons];
        while (left.Count > 0)
        {
            var next = -1;
            var frame = 0;
            if (!Await(() => ++frame % 8 == 0 && (next = left.FindIndex(each => Look(each) is not null)) >= 0, 10))
                throw new StepException($"no {string.Join(" or ", left.Select(Name))} came in 10 seconds");
            Tap(Aim(left[next]));
            left.RemoveAt(next);
        }
    }

    /// <summary>Listens to whoever talks and taps what lessons point at.</summary>
    public void Follow(Word until, double seconds)
    {
        if (!FollowUntil(() => HasCome(until), seconds))
            throw new StepException($"no {Name(until)} came in {seconds} seconds");
    }

    /// <summary>Does what lessons show for some time, wherever that ends.</summary>
    public void FollowFor(double seconds) => FollowUntil(() => false, seconds, realSeconds: 0);

    /// <summary>Does what lessons show until none has gone on for a while.</summary>
    public void FollowToTheEnd(double seconds)
    {
        var last = clock.GetUtcNow();
        bool IsOver()
        {
            // None begins before the game has, however fast its clock runs until then.
            if (TutorialSystem.Existing?.IsActive != false || StateSystem.Existing is not { CurrentSceneState: not SceneState.STARTUP, Loading: false })
                last = clock.GetUtcNow();
            return (clock.GetUtcNow() - last).TotalSeconds > 5;
        }
        if (!FollowUntil(IsOver, seconds))
            throw new StepException($"the lessons weren't over in {seconds} seconds");
    }

    /// <summary>Does what a lesson shows that begins now. The player must not have been through it before.</summary>
    public void Learn(string lesson)
    {
        var name = $"contextual_tutorial_{lesson}";
        bool IsThrough() => PlayerSystem.Instance.PlayerTutorial.IsTutorialCompleted(name);
        if (IsThrough())
            throw new StepException("the player has been through it before");
        if (!FollowUntil(IsThrough, 30))
            throw new StepException(TutorialSystem.Existing?.HasLesson == true ? "it doesn't come to an end" : "it doesn't begin");
    }

    bool FollowUntil(Func<bool> isOver, double seconds, double realSeconds = RealPatience)
    {
        Word[] shown = [new("@Listen", IsQuoted: false), new("@Pointed", IsQuoted: false), new("@Next", IsQuoted: false)];
        var frame = 0;
        Vector2? last = null;
        return Await(IsThere, seconds, realSeconds);

        bool IsThere()
        {
            if (++frame % 8 != 0)
                return false;
            if (isOver())
                return true;
            // Nobody hits what still moves.
            var next = shown.Select(Look).FirstOrDefault(place => place is not null);
            var isStill = next is not null && next == last;
            last = isStill ? null : next;
            if (isStill)
                Tap(next!.Value);
            return false;
        }
    }

    /// <summary>
    /// Whether something is, or soon becomes, true. Files are read in real time, which a busy machine needs more of than the
    /// game's hurried clock leaves it.
    /// </summary>
    bool Await(Func<bool> holds, double seconds = Patience, double realSeconds = RealPatience)
    {
        var end = clock.GetUtcNow().AddSeconds(seconds);
        var begun = Stopwatch.GetTimestamp();
        while (!holds())
        {
            if (clock.GetUtcNow() >= end && Stopwatch.GetElapsedTime(begun).TotalSeconds > realSeconds)
                return false;
            Frame();
        }
        return true;
    }

    /// <summary>Finds what a step names: a quoted text, or an object's name after @.</summary>
    public Vector2 Find(Word what)
    {
        Vector2? place = null;
        if (Await(() => (place = Look(what)) is not null))
            return place!.Value;
        var isHidden = Sight.Look(coveredToo: true).Exists(part => Matches(part.Graphic, what));
        throw new StepException(isHidden ? $"{Name(what)} is covered by something else" : $"there is no {Name(what)} in sight");
    }

    /// <summary>
    /// Finds it and waits until it stands still: nobody hits what still slides in. What slides away was the last screen's, and the
    /// next one has it, too.
    /// </summary>
    public Vector2 Aim(Word what)
    {
        Vector2? place = Find(what);
        // A button that waits for an answer can't be pressed before that comes.
        Await(() => !Running.Game.Errands.AnyUnderway || !IsGrey(what));
        var since = clock.GetUtcNow();
        Await(() =>
        {
            var last = place;
            place = Look(what);
            if (place is null || place != last)
                since = clock.GetUtcNow();
            // While the game loads, many frames share a moment, and nothing moves between them.
            return (clock.GetUtcNow() - since).TotalSeconds >= StandingStill
                && (place != lastTap.Place || (clock.GetUtcNow() - lastTap.Time).TotalSeconds >= DoubleTap)
                && !IsUnread(what);
        }, realSeconds: 0);
        return place ?? Aim(what);
    }

    /// <summary>It has come up by itself, and one looks at it before one taps.</summary>
    static bool IsUnread(Word what) =>
        Sight.Look().Exists(part => Matches(part.Graphic, what) && part.Graphic.Object.FindAbove<Overlay>() is { IsUnread: true });

    static bool IsGrey(Word what) =>
        Sight.Look().Exists(part => Matches(part.Graphic, what) && part.Graphic.Object.FindAbove<Control>() is { IsInteractable: false });

    /// <summary>Drags the land until the nearest thing of its kind is where it can be tapped.</summary>
    public void Seek(Word what)
    {
        const int tries = 10;
        // A newcomer's land fills while he looks at it: what he needs comes beside his base, and isn't sought far away before.
        Await(() => LOD2Map.Existing is null || IsBesideBase(what), 10, realSeconds: 30);
        var middle = Middle;
        for (var i = 0; i < tries; i++)
        {
            Vector2? found = null;
            if (!Await(() => (found = PlacesInWorld(what).Select(each => (Vector2?)each).MinBy(each => Vector2.Distance(each!.Value, middle))) is not null))
                throw new StepException($"there is no {Name(what)} in the world");
            var place = found!.Value;
            var way = middle - place;
            if (way.Length() < middle.X / 2 && Look(what) is not null)
                return;
            var reach = middle.X * 0.6f;
            Drag(middle, middle + (way.Length() > reach ? Vector2.Normalize(way) * reach : way), 0.3f, pause: 0.2f);
            Wait(0.5);
        }
        throw new StepException($"{Name(what)} can't be reached");
    }

    static bool IsBesideBase(Word what)
    {
        const int sight = 7;
        var home = PlayerSystem.Instance.PlayerLocation.HomeLocation;
        return Stage.Current.Roots.SelectMany(root => root.FindAll<MapLabel>(inactiveToo: true)).Any(label =>
            IsNamed(label.Object, what.Value) && label.Owner is MapTileView view && Coord.Distance(view.Entity.Origin, home) <= sight);
    }

    /// <summary>Of the land that bars and buttons leave free.</summary>
    static Vector2 Middle => Stage.Current.Window.Size * new Vector2(0.5f, 0.45f);

    public void MissOut(Word what)
    {
        if (!Await(() => Look(what) is null))
            throw new StepException($"{Name(what)} is in sight");
    }

    static string Name(Word what) => what.IsQuoted ? $"\"{what.Value}\"" : what.Value;

    /// <summary>Parts of the interface before the world, and of many camps there the one nearest to the middle.</summary>
    static Vector2? Look(Word what)
    {
        var seen = Sight.Look().Where(part => Matches(part.Graphic, what)).ToLookup(
            part => !what.IsQuoted && part.Graphic.Object.FindAbove<MapLabel>() is not null, part => (Vector2?)part.Place);
        return seen[false].FirstOrDefault() ?? seen[true].Concat(PlacesInWorld(what).Where(IsFree).Select(place => (Vector2?)place))
            .MinBy(place => Vector2.Distance(place!.Value, Middle));
    }

    /// <summary>What somebody says lies under the whole screen that one taps to listen on, and is read all the same.</summary>
    static bool HasCome(Word what) => Look(what) is not null
        || (DialogSystem.Existing?.ActiveDialog == true
            && Sight.Look(coveredToo: true).Exists(part => IsNamed(part.Graphic.Object, "@Dialog") && Matches(part.Graphic, what)));

    /// <summary>Things of the world are found by name where their touchable box is, also outside the window.</summary>
    static IEnumerable<Vector2> PlacesInWorld(Word what)
    {
        if (what.IsQuoted || Camera.Main is not { } camera)
            yield break;
        foreach (var collider in Stage.Current.Roots.SelectMany(root => root.FindAll<BoxCollider>()))
        {
            if (!IsNamed(collider.Object, what.Value))
                continue;
            var point = camera.PointOf(Vector3.Transform(collider.Center, collider.Object.World));
            if (point.Z > 0)
                yield return new Vector2(point.X, Stage.Current.Window.Size.Y - point.Y);
        }
        // A place on the map is there also while its name has no room.
        foreach (var label in Stage.Current.Roots.SelectMany(root => root.FindAll<MapLabel>(inactiveToo: true)))
        {
            if (!IsNamed(label.Object, what.Value) || label.Owner is not Component { IsAlive: true } named)
                continue;
            // A finger means a building by its walls, not by the ground below it.
            var point = camera.PointOf(named.Object.Position + new Vector3(0, 2, 0));
            if (point.Z > 0)
                yield return new Vector2(point.X, Stage.Current.Window.Size.Y - point.Y);
        }
    }

    /// <summary>Inside the window, under no part of the interface and behind no truck.</summary>
    static bool IsFree(Vector2 place)
    {
        var window = Stage.Current.Window.Size;
        var point = place with { Y = window.Y - place.Y };
        return place.X >= 0 && place.Y >= 0 && place.X < window.X && place.Y < window.Y && !Pointers.Current.IsOverInterface(point)
            && Colliders.Cast(Camera.Main!.RayThrough(point), Pointers.Current.TouchedLayers)?.Object.FindAbove<ConvoyVehicleController>() is null;
    }

    static bool Matches(Graphic graphic, Word what) => what.IsQuoted
        ? graphic is Text text && Markup.Read(text.Value).Contains(what.Value, StringComparison.Ordinal)
        : IsNamed(graphic.Object, what.Value);

    static bool IsNamed(SceneObject each, string name)
    {
        for (SceneObject? found = each; found is not null; found = found.Parent)
        {
            if (found.Name == name[1..])
                return true;
        }
        return false;
    }

    /// <summary>
    /// From interface units, counted from the lower left as the game does, to points of the window from the top left.
    /// </summary>
    public Vector2 ToWindow(float x, float y)
    {
        var size = window.Size;
        var unit = Canvas.ScaleIn(size);
        return new Vector2(x, Canvas.Reference.Y - y) * unit + (size - Canvas.Reference * unit) / 2;
    }

    public void Tap(Vector2 place)
    {
        window.Do(new InputEvent(InputKind.Move, place));
        window.Do(new InputEvent(InputKind.Press, place));
        window.Do(new InputEvent(InputKind.Release, place));
        Finish();
        lastTap = (place, clock.GetUtcNow());
    }

    /// <param name="pause">Seconds for which it is held in the end: then it stays where it is, and doesn't fly on.</param>
    public void Drag(Vector2 from, Vector2 to, float seconds, float pause = 0)
    {
        var steps = Math.Max(2, (int)(seconds * 30));
        window.Do(new InputEvent(InputKind.Move, from));
        window.Do(new InputEvent(InputKind.Press, from));
        for (var i = 1; i <= steps; i++)
            window.Do(new InputEvent(InputKind.Move, Vector2.Lerp(from, to, (float)i / steps)));
        for (var i = 0; i < pause * 30; i++)
            window.Do(new InputEvent(InputKind.Move, to));
        window.Do(new InputEvent(InputKind.Release, to));
        Finish();
    }

    public void Wheel(float amount, Vector2 place)
    {
        window.Do(new InputEvent(InputKind.Move, place));
        window.Do(new InputEvent(InputKind.Wheel, place, Amount: amount));
        Finish();
    }

    public void Type(string text)
    {
        foreach (var character in text.EnumerateRunes())
            window.Do(new InputEvent(InputKind.Character, Character: character.Value));
        Finish();
    }

    public void Press(Key key)
    {
        window.Do(new InputEvent(InputKind.KeyDown, Key: key));
        window.Do(new InputEvent(InputKind.KeyUp, Key: key));
        Finish();
    }

    /// <summary>False when there is no display to take a picture of.</summary>
    public bool Shoot(string name)
    {
        Frame();
        if (window.Capture() is not { } picture)
            return false;
        Directory.CreateDirectory(outFolder);
        var info = new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var image = SKImage.FromPixelCopy(info, picture.Pixels);
        using var file = File.Create(Path.Combine(outFolder, name));
        image.Encode(SKEncodedImageFormat.Png, 100).SaveTo(file);
        return true;
    }

    public static IEnumerable<string> TextsInSight =>
        !Game.IsRunning ? [] : Sight.Look().Select(part => part.Graphic).OfType<Text>()
            .Select(text => Markup.Read(text.Value)).Where(text => text.Length > 0).Reverse();

    public void Dispose()
    {
        Stop();
        service?.Dispose();
        line?.Dispose();
        folder.Dispose();
    }

    /// <summary>
    /// What the game has asked the service for comes back first: else it depends on the machine whether a request meets its end here.
    /// </summary>
    void LetArrive()
    {
        if (application is not null)
            Await(() => !application.Game.Errands.AnyUnderway, 10, realSeconds: 10);
    }

    Application Running => application ?? throw new StepException("the game is not open; the script needs a start");

    void Finish()
    {
        do
            Frame();
        while (window.IsBusy);
        Frame();
    }

    void Frame()
    {
        var game = Running;
        clock.Advance(game.Game.Errands.AnyUnderway);
        service?.Say(clock.Line);
        if (!game.Step())
            throw new StepException("the window was closed");
    }
}
