namespace Kelvarn;

using Quorvel;

/// <summary>
/// Does its tasks away from the main thread, once each. Their reports wait in a queue, and the main thread takes one a frame. The
/// report of the last task ends the run; until then the worker takes neither tasks nor another run.
/// </summary>
public abstract class ThreadWorkerBase(EachFrame eachFrame) : WorkerBase
{
    readonly Lock gate = new();
    readonly Queue<ProgressUpdate> updates = [];
    int done;
    int total;
    Errands? errands;

    public bool IsRunning { get; private set; }

    public override void AddTask(string taskId, Action task)
    {
        if (IsRunning)
            Write(LogLevel.Error, "ThreadedWorker: ", $"Worker already running! Cannot add task with id: {taskId}");
        else
            base.AddTask(taskId, task);
    }

    public override void Run(WorkerProgress onProgress)
    {
        if (IsRunning)
        {
            Write(LogLevel.Error, "ThreadedWorker: ", "Jobs already running!");
            onProgress("", 0, total, Error.REJECTED);
            return;
        }
        if (Tasks.Count == 0)
        {
            Write(LogLevel.Warning, "ThreadedWorker.", "Run called but no jobs to execute!");
            onProgress("", 0, 0, Error.NONE);
            return;
        }
        Task[] tasks = [.. Tasks];
        Tasks.Clear();
        (IsRunning, done, total) = (true, 0, tasks.Length);
        eachFrame(() => Deliver(onProgress));
        errands = Game.IsRunning ? Game.Current.Errands : null;
        foreach (var _ in tasks)
            errands?.Leave();
        OnProcessTaskQueue(tasks);
    }

    /// <summary>Has each task executed on some other thread.</summary>
    protected abstract void OnProcessTaskQueue(Task[] tasks);

    protected void Execute(Task task)
    {
        var result = TryExecute(task);
        // Counted and queued in one go, so the highest count is the last in the queue.
        lock (gate)
            updates.Enqueue(new ProgressUpdate(task.TaskId, ++done, result));
        // Not when it is reported, as nobody hears reports whose object is gone.
        errands?.Return();
    }

    bool Deliver(WorkerProgress onProgress)
    {
        ProgressUpdate update;
        lock (gate)
        {
            if (!updates.TryDequeue(out update))
                return true;
        }
        Report(onProgress, update.TaskId, update.CurrentProgress, total, update.Result);
        return IsRunning = update.CurrentProgress < total;
    }

    readonly record struct ProgressUpdate(string TaskId, int CurrentProgress, Error Result);
}
