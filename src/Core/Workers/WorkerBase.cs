namespace Kelvarn;

using Quorvel;

/// <summary>What all workers do alike: try a task, and tell how it went.</summary>
public abstract class WorkerBase : IWorkerBase
{
    protected readonly record struct Task(string TaskId, Action Job);

    protected List<Task> Tasks { get; } = [];

    public virtual void AddTask(string taskId, Action task) => Tasks.Add(new Task(taskId, task));

    public abstract void Run(WorkerProgress onProgress);

    protected Error TryExecute(Task task)
    {
        try
        {
            task.Job();
            return Error.NONE;
        }
        catch (Exception error)
        {
            Write(LogLevel.Error, "Worker: ", $"TaskId: {task.TaskId}\nException: {error.Message}\n{error.StackTrace}");
            return Error.INVALID_DATA;
        }
    }

    /// <summary>A listener that fails doesn't keep the rest of the tasks from being done.</summary>
    protected void Report(WorkerProgress onProgress, string taskId, int currentProgress, int maxProgress, Error result)
    {
        try
        {
            onProgress(taskId, currentProgress, maxProgress, result);
        }
        catch (Exception error)
        {
            Write(LogLevel.Error, "Worker: ", $"TaskId: {taskId}, its listener failed: {error}");
        }
    }

    protected virtual void Write(LogLevel level, string speaker, string message) => Log.Write(level, speaker + message);
}
