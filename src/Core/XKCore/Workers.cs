namespace XKCore;

using Kelvarn;
using Quorvel;

/// <summary>Does its tasks on the main thread, one a frame. A run takes them; those added later wait for the next one.</summary>
public sealed class Worker(EachFrame eachFrame) : Kelvarn.Worker(eachFrame)
{
    public static readonly LogTag WorkerTag = new(nameof(Worker));

    public override void Run(WorkerProgress onProgress)
    {
        Task[] tasks = [.. Tasks];
        Tasks.Clear();
        if (tasks.Length == 0)
            onProgress("", 0, 0, Error.NONE);
        else
            Run(tasks, onProgress);
    }

    protected override void Write(LogLevel level, string speaker, string message) =>
        XKDebug.Write(level, WorkerTag, message);
}

public sealed class ThreadedWorker(EachFrame eachFrame) : Kelvarn.ThreadedWorker(eachFrame)
{
    protected override void Write(LogLevel level, string speaker, string message) =>
        XKDebug.Write(level, Worker.WorkerTag, message);
}

public sealed class ThreadPoolWorker(EachFrame eachFrame) : Kelvarn.ThreadPoolWorker(eachFrame)
{
    protected override void Write(LogLevel level, string speaker, string message) =>
        XKDebug.Write(level, Worker.WorkerTag, message);
}
