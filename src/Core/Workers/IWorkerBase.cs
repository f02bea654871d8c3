namespace Kelvarn;

using Quorvel;

/// <summary>Told on the main thread after each task: its id, how many are done, of how many, and how it went.</summary>
public delegate void WorkerProgress(string taskId, int currentProgress, int maxProgress, Error result);

/// <summary>
/// Does named tasks in the background of the game. A task that fails is logged and reported as <see cref="Error.INVALID_DATA"/>, and the others go on.
/// </summary>
public interface IWorkerBase
{
    void AddTask(string taskId, Action task);

    void Run(WorkerProgress onProgress);
}

/// <summary>Calls a step once a frame on the main thread until it answers false.</summary>
public delegate void EachFrame(Func<bool> step);
