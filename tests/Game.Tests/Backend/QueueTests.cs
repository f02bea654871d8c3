/*
 * Tests what brings work and news into the frames of the game: the queue for the main thread, the
 * hooks for pause and quit, and the notifier behind listeners. Everything that happens is written
 * into done, so the order of its entries is what the tests check. Nothing queued runs until Frames
 * is called.
 */
namespace Kelvarn.Tests;

using Quorvel;
using Quorvel.Utils;

public class QueueTests : GameFixture
{
    readonly List<string> done = [];

    [Fact]
    public void Work_from_elsewhere_is_done_in_the_next_frame_and_waiting_work_when_its_time_has_come()
    {
        var queue = ThreadQueue.Instance;
        queue.QueueOnMainThread(() => done.Add("first late"), 0.5f);
        queue.QueueOnMainThread(() => done.Add("second late"), 0.5f);
        var worker = new Thread(() =>
        {
            // Work queued by running work waits for the following frame, which is why its line is
            // missing after the first one.
            queue.QueueOnMainThread(() => queue.QueueOnMainThread(() => done.Add("from work")));
            // A negative delay counts as none.
            queue.QueueOnMainThread(() => done.Add("from elsewhere"), -1);
        });
        worker.Start();
        // Everything must be in the queue before the first frame runs, or the expected order would
        // depend on the thread.
        worker.Join();

        Frames(1, 0.2);
        Assert.Equal(["from elsewhere"], done);
        Frames(1, 0.2);
        Assert.Equal(["from elsewhere", "from work"], done);
        // After two frames 0.4 seconds have passed, less than the 0.5 asked for; the third makes
        // it 0.6. Both become due together, and the one queued last runs first.
        Frames(1, 0.2);
        Assert.Equal(["second late", "first late"], done[2..]);
    }

    [Fact]
    public void What_is_computed_beside_the_game_comes_back_also_when_it_failed()
    {
        using var log = Log.Capture();
        var queue = ThreadQueue.Instance;
        queue.RunFuncAsync(() => 7, (success, value) => done.Add($"{success} {value}"));
        Await(1);
        queue.RunFuncAsync<int>(() => throw new IOException("no disk"), (success, value) => done.Add($"{success} {value}"));
        Await(2);
        Assert.Equal(["True 7", "False 0"], done);

        void Await(int count)
        {
            // An errand counts as underway until its callback has run in a frame, so this holds
            // even if the computation has already finished.
            Assert.True(Game.Errands.AnyUnderway);
            Assert.True(SpinWait.SpinUntil(() =>
            {
                Frames(1);
                return done.Count == count;
            }, TimeSpan.FromMinutes(2)));
            Assert.False(Game.Errands.AnyUnderway);
        }
    }

    [Fact]
    public void A_pause_is_told_at_once_and_again_one_frame_later()
    {
        GamehostUtils.SubscribeOnPause(this, paused => done.Add($"pause {paused}"));
        GamehostUtils.SubscribeOnPauseDelayed(this, paused => done.Add($"later {paused}"));
        GamehostUtils.SubscribeOnQuit(this, _ => done.Add("quit"));
        Stage.Pause();
        Assert.Equal(["pause True"], done);
        Frames(1);
        Stage.Resume();
        Frames(1);
        Assert.Equal(["pause True", "later True", "pause False", "later False"], done);

        // Drops the subscriptions made so far, so the quit below is not told, while the update
        // hook added afterwards works.
        GamehostUtils.Release();
        GamehostUtils.SubscribeUpdate(this, _ => done.Add("frame"));
        Stage.Quit();
        Frames(1);
        Assert.Equal("frame", done[^1]);
        Assert.DoesNotContain("quit", done);
    }

    [Fact]
    public void Listeners_come_and_go_while_they_are_told()
    {
        var notifier = new Notifier<string>();
        foreach (var name in new[] { "a", "b", "c" })
            notifier.Register(name);
        // Registering a again adds no second entry, and RegisterHead moves c to the front: c, a,
        // b. During the first round b is removed before its turn and skipped, and d has to wait
        // for the second round: c, a, then c, a, d.
        notifier.Register("a");
        notifier.RegisterHead("c");
        notifier.Notify(name =>
        {
            done.Add(name);
            notifier.Unregister("b");
            notifier.Register("d");
        });
        notifier.Notify(done.Add);
        Assert.Equal(["c", "a", "c", "a", "d"], done);
    }
}
