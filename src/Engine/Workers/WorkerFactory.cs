namespace Kelvarn.Engine
{
    /// <summary>Makes workers whose reports end with a scene object.</summary>
    // Not static, so that the studio library's factory can inherit the kinds.
    public abstract class WorkerFactory
    {
        public enum WorkerType
        {
            Routine,
            Threaded,
            ThreadPool,
        }

        public static IWorkerBase? CreateWorker(WorkerType wt, SceneObject go)
        {
            return wt switch
            {
                WorkerType.Routine => new Worker(EachFrame),
                WorkerType.Threaded => new ThreadedWorker(EachFrame),
                WorkerType.ThreadPool => new ThreadPoolWorker(EachFrame),
                _ => null,
            };

            void EachFrame(Func<bool> step) => Sonnvik.SonnRoutine.StartRoutine(go, Steps(step));
        }

        internal static IEnumerator<Wait> Steps(Func<bool> step)
        {
            while (step())
                yield return Wait.Frame;
        }
    }
}

namespace XKCore
{
    using Kelvarn;
    using Kelvarn.Engine;

    /// <summary>Makes the studio library's workers, which run on its own routines.</summary>
    public abstract class WorkerFactory : Kelvarn.Engine.WorkerFactory
    {
        public static new IWorkerBase? CreateWorker(WorkerType wt, SceneObject go)
        {
            return wt switch
            {
                WorkerType.Routine => new Worker(EachFrame),
                WorkerType.Threaded => new ThreadedWorker(EachFrame),
                WorkerType.ThreadPool => new ThreadPoolWorker(EachFrame),
                _ => null,
            };

            void EachFrame(Func<bool> step) => SonnRoutine.StartRoutine(go, Steps(step));
        }
    }
}
