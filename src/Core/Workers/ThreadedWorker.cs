namespace Kelvarn;

/// <summary>Does its tasks in order on a thread of its own.</summary>
public class ThreadedWorker(EachFrame eachFrame) : ThreadWorkerBase(eachFrame)
{
    protected override void OnProcessTaskQueue(Task[] tasks)
    {
        var thread = new Thread(() => Array.ForEach(tasks, Execute)) { IsBackground = true, Name = nameof(ThreadedWorker) };
        thread.Start();
    }
}
