namespace Kelvarn;

/// <summary>Does its tasks on the main thread, one a frame. It keeps them: each run does all of them again.</summary>
public class Worker(EachFrame eachFrame) : WorkerBase
{
    public override void Run(WorkerProgress onProgress) => Run([.. Tasks], onProgress);

    protected void Run(Task[] tasks, WorkerProgress onProgress)
    {
        var done = 0;
        eachFrame(() =>
        {
            if (done == tasks.Length)
                return false;
            var task = tasks[done++];
            Report(onProgress, task.TaskId, done, tasks.Length, TryExecute(task));
            return true;
        });
    }
}
