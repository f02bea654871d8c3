/*
 * Drives the workers by hand instead of through a game loop. Each worker gets routines.Add as its
 * scheduler, so a run puts a step function into the list, and Frame calls the steps once and drops
 * those that return false. Report collects what the worker tells its listener, and Frames repeats
 * Frame until no step is left. xUnit makes a new instance for each test, so both lists start
 * empty.
 */
namespace Kelvarn.Tests;

using Quorvel;

public class WorkerTests
{
    readonly List<Func<bool>> routines = [];
    readonly List<(string Task, int Done, int Total, Error Result)> reports = [];

    [Fact]
    public void The_main_thread_does_one_task_a_frame_and_all_again_in_the_next_run()
    {
        using var log = Log.Capture();
        var done = new List<string>();
        var worker = new Worker(routines.Add);
        worker.AddTask("units", () => done.Add("units"));
        worker.AddTask("heroes", () => throw new InvalidDataException("no heroes"));

        worker.Run(Report);
        worker.AddTask("late", () => done.Add("late"));
        // Run only schedules the work, so nothing is reported before the first frame. The task
        // "late" comes after Run and is not counted in this run's total of 2.
        Assert.Empty(reports);
        Frame();
        Assert.Equal([("units", 1, 2, Error.NONE)], reports);
        Frames();
        Assert.Equal(("heroes", 2, 2, Error.INVALID_DATA), reports[^1]);
        Assert.Contains("no heroes", Assert.Single(log.Lines).Message);

        // This worker keeps its tasks: the second run does "units" again and now also "late",
        // which gives units, units, late.
        worker.Run(Report);
        Frames();
        Assert.Equal(["units", "units", "late"], done);
    }

    [Fact]
    public void The_librarys_worker_does_each_task_once()
    {
        var worker = new XKCore.Worker(routines.Add);
        // "more" is added while "units" runs, so the first run still counts 1 of 1 and the second
        // does "more". The third has no tasks left and reports an empty name with 0 of 0.
        worker.AddTask("units", () => worker.AddTask("more", () => { }));

        worker.Run(Report);
        Frames();
        worker.Run(Report);
        Frames();
        worker.Run(Report);
        Frames();

        Assert.Equal([("units", 1, 1, Error.NONE), ("more", 1, 1, Error.NONE), ("", 0, 0, Error.NONE)], reports);
    }

    [Fact]
    public void A_thread_does_its_tasks_in_order_and_the_main_thread_hears_of_one_a_frame()
    {
        using var log = Log.Capture();
        var worker = new ThreadedWorker(routines.Add);
        using var started = new ManualResetEventSlim();
        // This holds the thread in its first task until started is set, so the second Run and the
        // late AddTask surely meet a running worker.
        worker.AddTask("units", started.Wait);
        worker.AddTask("heroes", () => throw new InvalidDataException("no heroes"));
        worker.AddTask("map", () => { });

        worker.Run(Report);
        worker.Run(Report);
        worker.AddTask("late", () => { });
        // The refusal is reported at once, without a frame, with an empty name and the 3 tasks of
        // the run under way.
        Assert.Equal([("", 0, 3, Error.REJECTED)], reports);
        Assert.Equal(
            ["ThreadedWorker: Jobs already running!", "ThreadedWorker: Worker already running! Cannot add task with id: late"],
            log.Lines.Select(line => line.Message));

        started.Set();
        Frames();
        Assert.Equal(
            [("units", 1, 3, Error.NONE), ("heroes", 2, 3, Error.INVALID_DATA), ("map", 3, 3, Error.NONE)], reports.Skip(1));

        Assert.False(worker.IsRunning);
        worker.Run(Report);
        Assert.Equal(("", 0, 0, Error.NONE), reports[^1]);
    }

    [Fact]
    public void Tasks_side_by_side_are_counted_up_to_the_last_in_every_run()
    {
        var worker = new XKCore.ThreadPoolWorker(routines.Add);
        for (var run = 0; run < 20; run++)
        {
            reports.Clear();
            for (var i = 0; i < 50; i++)
                worker.AddTask($"{run}.{i}", () => { });
            worker.Run(Report);
            Frames();

            // Tasks may end in any order, but the count that is heard must still rise from 1 to 50
            // without gaps or repeats.
            Assert.Equal(Enumerable.Range(1, 50), reports.Select(report => report.Done));
            Assert.Equal(50, reports.Select(report => report.Task).Where(task => task.StartsWith($"{run}.", StringComparison.Ordinal)).Distinct().Count());
        }
    }

    [Fact]
    public void A_listener_that_fails_does_not_stop_the_rest()
    {
        using var log = Log.Capture();
        var worker = new ThreadedWorker(routines.Add);
        var heard = 0;
        worker.AddTask("a", () => { });
        worker.AddTask("b", () => { });

        worker.Run((_, _, _, _) =>
        {
            heard++;
            throw new InvalidOperationException("closed");
        });
        Frames();

        Assert.Equal((2, false), (heard, worker.IsRunning));
    }

    void Report(string task, int done, int total, Error result) => reports.Add((task, done, total, result));

    void Frame()
    {
        var heard = reports.Count;
        // A step returns true to be called again in the next frame. RemoveAll calls each step once
        // and takes out the finished ones.
        routines.RemoveAll(step => !step());
        Assert.InRange(reports.Count - heard, 0, 1);
    }

    void Frames()
    {
        // Threads need real time, so the loop gives up after 120 seconds rather than hang the test
        // run.
        var deadline = Environment.TickCount64 + 120_000;
        while (routines.Count > 0)
        {
            Assert.True(Environment.TickCount64 < deadline, "The worker never ends.");
            Frame();
        }
    }
}
