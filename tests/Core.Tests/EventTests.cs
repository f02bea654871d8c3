/*
 * Pins down what Event does when its handlers change during a raise, when an owner dies and when a
 * handler throws. Handlers belong to an owner, and a mortal one is called only while it is alive.
 */
namespace Kelvarn.Tests;

public class EventTests
{
    [Fact]
    public void Handlers_may_come_and_go_while_an_event_is_raised()
    {
        var heard = new List<string>();
        var rang = new Event<int>();
        object first = new(), second = new();
        rang.Subscribe(first, _ =>
        {
            heard.Add("first");
            rang.Unsubscribe(second);
            rang.Subscribe(first, _ => heard.Add("late"));
        });
        rang.Subscribe(second, _ => heard.Add("second"));

        rang.Raise(1);
        Assert.Equal(["first"], heard);

        // The first handler adds another late one here too, yet only the one from the first raise
        // is heard, as a raise leaves out what is subscribed during it.
        rang.Raise(2);
        Assert.Equal(["first", "first", "late"], heard);
    }

    [Fact]
    public void A_dead_owner_hears_nothing_and_a_failing_handler_stops_nobody()
    {
        using var log = Log.Capture();
        var heard = 0;
        var rang = new Event<int>();
        var owner = new Owner { IsAlive = true };
        // Subscribed first, so that the owner's handler is reached only if the raise goes on after
        // the exception.
        rang.Subscribe(this, _ => throw new InvalidDataException("broken"));
        rang.Subscribe(owner, _ => heard++);

        rang.Raise(1);
        owner.IsAlive = false;
        rang.Raise(2);

        Assert.Equal(1, heard);
        Assert.Contains("broken", log.Lines[0].Message);
    }

    [Fact]
    public void An_event_that_is_never_raised_holds_on_to_nobody_who_is_gone()
    {
        var rang = new Event<int>();
        var gone = Enumerable.Range(0, 50).Select(_ => Visit(rang)).ToList();
        GC.Collect();
        Assert.InRange(gone.Count(owner => owner.IsAlive), 0, 3);

        // A method of its own, so that no local of the test still holds an owner when the
        // collector runs. The handler captures its owner, so an event that keeps the one keeps the
        // other.
        static WeakReference Visit(Event<int> rang)
        {
            var owner = new Owner { IsAlive = true };
            rang.Subscribe(owner, _ => owner.IsAlive = false);
            owner.IsAlive = false;
            return new WeakReference(owner);
        }
    }

    sealed class Owner : IMortal
    {
        public bool IsAlive { get; set; }
    }
}
