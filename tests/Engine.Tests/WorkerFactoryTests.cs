namespace Kelvarn.Tests;

using Kelvarn.Engine;

public sealed class WorkerFactoryTests : GameFixture
{
    [Fact]
    public void A_worker_reports_once_a_frame_until_its_object_is_destroyed()
    {
        var owner = new SceneObject("owner");
        Stage.Place(owner);
        var reports = new List<string>();
        foreach (var worker in new[]
        {
            WorkerFactory.CreateWorker(WorkerFactory.WorkerType.Routine, owner)!,
            XKCore.WorkerFactory.CreateWorker(XKCore.WorkerFactory.WorkerType.Routine, owner)!,
        })
        {
            worker.AddTask("a", () => { });
            worker.AddTask("b", () => { });
            worker.AddTask("c", () => { });
            worker.Run((task, done, total, _) => reports.Add($"{task} {done}/{total} @{Stage.Time.FrameCount}"));
        }

        Frames(2);
        owner.Destroy();
        Frames(2);

        Assert.Equal(["a 1/3 @1", "a 1/3 @1", "b 2/3 @2", "b 2/3 @2"], reports);
        Assert.Null(WorkerFactory.CreateWorker((WorkerFactory.WorkerType)3, owner));
    }
}
