namespace Sonnvik
{
    /// <summary>
    /// Tells one start of a slot from every other: a routine that ended leaves its id behind, and nobody who still holds it can
    /// touch the slot's next routine.
    /// </summary>
    public readonly record struct SRId(int index, int qualifier);

    /// <summary>The game's routines.</summary>
    public sealed class SonnRoutine : Kelvarn.Engine.ScheduledRoutines<SonnRoutine>, Kelvarn.Engine.IRoutineTableName
    {
        public static string OverflowText => "RoutineSystem.StartRoutine : Number of simultaneous routines exceeded max value : ";
    }
}

namespace XKCore
{
    /// <summary>The studio library's routines: the same scheduler with a table of its own.</summary>
    public sealed class SonnRoutine : Kelvarn.Engine.ScheduledRoutines<SonnRoutine>, Kelvarn.Engine.IRoutineTableName
    {
        public static string OverflowText => "[SonnRoutine]: Number of simultaneous routines exceeded max value : ";
    }
}

namespace Kelvarn.Engine
{
    using Sonnvik;

    public interface IRoutineTableName
    {
        static abstract string OverflowText { get; }
    }

    /// <summary>
    /// Cooperative work that goes on while its object is inactive, and ends when that is destroyed. First step at the next pass;
    /// waits are in real time. Each heir has a table of its own in every game.
    /// </summary>
    public abstract class ScheduledRoutines<T> where T : ScheduledRoutines<T>, IRoutineTableName
    {
        const int MostRoutines = 10000;

        /// <summary>Whether there is a table; the first routine makes one.</summary>
        public static bool isInit => Table is not null;

        public static int activeRoutineCount => Table?.VisitedCount ?? 0;

        public static int maxRoutineCount => Table?.Size ?? MostRoutines;

        public static string Status => Table?.ToString() ?? RoutineTable.Describe(null, MostRoutines);

        static RoutineTable? Table => Game.Current.Find<Own>()?.Table;

        public static void Init() => Init(MostRoutines);

        /// <param name="routineMax">How many there can be at once. A table that exists keeps its size.</param>
        public static void Init(int routineMax) => Game.Current.GetOrCreate<Own>().Begin(routineMax);

        /// <summary>Ends all routines, and the table with them.</summary>
        public static void Reset() => Game.Current.Find<Own>()?.End();

        public static SRId StartRoutine(IEnumerator<Wait> routine)
        {
            Init();
            return Table!.Start(routine);
        }

        public static SRId StartRoutine(SceneObject? owner, IEnumerator<Wait> routine)
        {
            Init();
            return Table!.Start(owner, routine);
        }

        public static void PauseRoutine(SRId id) => Table?.SetPaused(id, true);

        public static void ResumeRoutine(SRId id) => Table?.SetPaused(id, false);

        public static void StopRoutine(SRId id) => Table?.Stop(id);

        public static bool IsRoutineActive(SRId id) => Table?.IsActive(id) == true;

        public static bool IsRoutinePaused(SRId id) => Table?.IsPaused(id) == true;

        /// <summary>All routines of one owner, or simply all.</summary>
        public static void PauseRoutines(SceneObject? owner = null) => Table?.SetPaused(owner, true);

        public static void ResumeRoutines(SceneObject? owner = null) => Table?.SetPaused(owner, false);

        public static void StopRoutines(SceneObject? owner = null) => Table?.StopAll(owner);

        sealed class Own
        {
            readonly Stage stage = Stage.Current;
            SceneObject? everlasting;

            public Own()
            {
                stage.OnEach(Phase.Routines, () => Table?.Update());
                stage.OnEach(Phase.LateRoutines, () => Table?.LateUpdate());
            }

            public RoutineTable? Table { get; private set; }

            public void Begin(int size)
            {
                if (Table is not null)
                    return;
                everlasting = new SceneObject("~SonnRoutine") { IsPersistent = true };
                stage.Place(everlasting);
                Table = new RoutineTable(everlasting, stage.Time, size, T.OverflowText);
            }

            public void End()
            {
                Table?.StopAll();
                Table = null;
                everlasting?.Destroy();
            }
        }
    }
}
