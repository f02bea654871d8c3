/*
 * Checks in which step the scheduler answers its searches when each step may explore only 20
 * nodes. Ask schedules a search along an open map and Step runs one update, returning the names
 * answered in it, in order. Since both share the list of answers, a test reads the schedule as a
 * series of strings. The distances are chosen so that the step of an answer shows whether a search
 * was continued, restarted or dropped.
 */
namespace Kelvarn.Tests.Navigation;

using System.Numerics;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;

public class SchedulerTests
{
    readonly AStarScheduler scheduler;
    readonly List<string> answered = [];
    /// <summary>
    /// Counts up from 100, so that questions without an owner of their own never replace each other
    /// or those of the owners 1 to 3.
    /// </summary>
    int lastOwner = 100;

    public SchedulerTests()
    {
        var map = new CostMap(60, 10);
        scheduler = new AStarScheduler(new AStarSimple(map), new AStarDirectional(map), maxNodesPerUpdate: 20);
    }

    /// <summary>
    /// The search starts at the origin, as no start is given, so a straight way has distance + 1
    /// points. The output is returned at once but holds a path only after a later Step.
    /// </summary>
    PathFindingOutput Ask(
        string name,
        int distance = 10,
        SearchPriorityLevel priority = SearchPriorityLevel.Normal,
        int? owner = null,
        Action? then = null)
    {
        var output = new PathFindingOutput();
        var input = new PathFindingInputTroop(BattleRole.Attacker)
        {
            TargetPosition = new Vector3(distance, 0, 0),
            OnComplete = () =>
            {
                answered.Add(name);
                then?.Invoke();
            },
        };
        scheduler.Schedule(input, output, priority, owner ?? ++lastOwner);
        return output;
    }

    string Step()
    {
        answered.Clear();
        scheduler.Update(0.02f);
        return string.Join(" ", answered);
    }

    [Fact]
    public void Searches_share_the_budget_of_a_step_and_are_answered_in_order()
    {
        var far = Ask("far", distance: 45);
        Ask("near");
        Ask("nearer", distance: 5);

        // At one node for each point of the path, the three searches need 46 + 11 + 6 = 63 nodes:
        // three full steps of 20, and 3 nodes in the fourth.
        Assert.Equal("", Step());
        Assert.Equal(20, scheduler.NodesExplored);
        Assert.Equal("", Step());
        Assert.Equal("far near", Step());
        Assert.Equal(46, far.Path.Count);
        Assert.Equal("nearer", Step());
        Assert.Equal(3, scheduler.NodesExplored);
    }

    [Fact]
    public void An_owner_gets_an_answer_only_to_the_last_question()
    {
        Ask("old", distance: 45, owner: 1);
        Ask("other");
        Step();
        Ask("new", owner: 1, priority: SearchPriorityLevel.Low);
        Ask("cancelled", owner: 2);
        scheduler.UnSchedule(2);
        // Owner 3 has asked nothing; calling off nothing must do no harm.
        scheduler.UnSchedule(3);

        Assert.Equal("other", Step());
        Assert.Equal("new", Step());
    }

    [Fact]
    public void What_is_urgent_comes_first_and_what_it_stopped_starts_afresh()
    {
        var patient = Ask("patient", distance: 35, priority: SearchPriorityLevel.Low);
        Step();
        Ask("urgent", priority: SearchPriorityLevel.Immediate);

        // The urgent search takes 11 of 20 nodes and leaves 9. Started afresh, the patient one
        // needs 36: 9 + 20 are too few, so the next step stays empty. Had it kept its first 20
        // nodes, it would be answered in that step.
        Assert.Equal("urgent", Step());
        Assert.Equal("", Step());
        Assert.Equal("patient", Step());
        Assert.Equal(36, patient.Path.Count);
    }

    [Fact]
    public void An_answer_may_lead_to_the_next_question_in_the_same_step()
    {
        // The second question comes from inside the callback of the first and has the same owner,
        // so finishing the first must not remove it. Together they need 6 + 7 = 13 nodes, within
        // one step.
        Ask("first", distance: 5, owner: 1, then: () => Ask("second", distance: 6, owner: 1));

        Assert.Equal("first second", Step());
    }

    [Fact]
    public void A_question_that_cannot_wait_interrupts_the_others_for_good()
    {
        var interrupted = Ask("interrupted", distance: 35);
        Step();
        var answer = new PathFindingOutput();
        var question = new PathFindingInputScout(BattleRole.Attacker) { TargetPosition = new Vector3(55, 0, 0) };

        Assert.True(scheduler.DoImmediate(question, answer));

        Assert.Equal(56, answer.Path.Count);
        // The interrupted search begins again and needs 36 nodes, hence two steps. Continued, it
        // would lack only 16 and be answered here.
        Assert.Equal("", Step());
        Assert.Equal("interrupted", Step());
        Assert.Equal(36, interrupted.Path.Count);
    }
}
