namespace Kelvarn;

using Quorvel;

/// <summary>Told on the main thread after each task: its id, how many are done, of how many, and how it went.</summary>
public delegate void WorkerProgress(string taskId, int currentProgress, int maxProgress, Error result);

/// <summary>
/// Does named tasks while the game goes on. One that fails is logged and reported as <see cref="Error.INVALID_DATA"/>; the others
/// are still done.
/// </summary>
public interface IWorkerBase
{
    void AddTask(string taskId, Action task);

    void Run(WorkerProgress onProgress);
}

/// <summary>Calls a step once a frame on the main thread until it answers false.</summary>
public delegate void EachFrame(Func<bool> step);
