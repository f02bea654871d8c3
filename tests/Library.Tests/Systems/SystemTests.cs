/*
 * Checks that the bootstrap creates its systems, starts them and takes them down in the order of
 * its prefab list. Each system notes its steps in a static log, because the prefab functions
 * create the systems without handing them a list. Init comes first, then the drivers are set, then
 * FinalizeSystemsInitialization starts the systems, which by then need their driver.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using XKCore;

public sealed class SystemTests : GameFixture
{
    static readonly List<string> log = [];

    /// <summary>
    /// The log is shared by all instances, so it is emptied before each test.
    /// </summary>
    public SystemTests() => log.Clear();

    [Fact]
    public void Systems_start_and_end_in_their_order_and_what_is_none_is_passed_over()
    {
        var bootstrap = Stage.Instantiate(() => new PersistSystem
        {
            PersistentPrefabs = [() => new First(), () => new Stranger(), () => new Second()],
        });
        bootstrap.Init();
        First.Existing!.SetDriver("one");
        Second.Existing!.SetDriver("two");
        bootstrap.FinalizeSystemsInitialization();
        bootstrap.Teardown();
        Frames(1);

        Assert.Equal(["made First", "made Second", "First starts with one", "Second starts with two", "First leaves", "Second leaves"], log);
        Assert.Null(First.Existing);
        Assert.Null(PersistSystem.Instance);
    }

    sealed class Stranger : Component;

    sealed class First : Noted<First>;

    sealed class Second : Noted<Second>;

    /// <summary>
    /// Taking its own type as the argument gives First and Second each an Existing of their own.
    /// </summary>
    abstract class Noted<T> : StudioSystem<T, string> where T : Noted<T>
    {
        public override void InitSystem()
        {
            base.InitSystem();
            log.Add($"made {typeof(T).Name}");
        }

        public override void StartSystem() => log.Add($"{typeof(T).Name} starts with {Driver}");

        public override void UnregisterWithQuorvel() => log.Add($"{typeof(T).Name} leaves");
    }
}
