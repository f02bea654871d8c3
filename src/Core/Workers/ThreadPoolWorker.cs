namespace Kelvarn;

/// <summary>Does its tasks side by side on the platform's thread pool, and reports them in the order in which they end.</summary>
public class ThreadPoolWorker(EachFrame eachFrame) : ThreadWorkerBase(eachFrame)
{
    protected override void OnProcessTaskQueue(Task[] tasks)
    {
        foreach (var task in tasks)
            ThreadPool.QueueUserWorkItem(Execute, task, preferLocal: false);
    }
}
