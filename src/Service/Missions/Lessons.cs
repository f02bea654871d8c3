namespace Kelvarn.Service.Missions;

using Kelvarn.Definitions;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>Remembers which lessons a player has been through. His client hears it before the answer, and won't begin them again.</summary>
sealed class Lessons : IScripts, IBeginning
{
    /// <summary>So it was noted that a player had been received in his base, before there were lessons.</summary>
    const string Received = "welcome";

    /// <summary>Whoever has played before there were lessons knows all that they tell.</summary>
    public void Begin(Turn turn)
    {
        if (turn.Player.Get<HeardLessons>().All is null && turn.Player.GetCount(Received) > 0)
            Complete(turn.Player, TutorialIds.All);
    }

    public Answer<string> Complete(Turn turn, CompleteTutorial order)
    {
        if (!TutorialIds.All.Contains(order.Tutorial))
            return new Refused("unknown_tutorial");
        Complete(turn.Player, [order.Tutorial]);
        return "ok";
    }

    public Answer<string> Complete(Turn turn, CompleteTutorials order)
    {
        Complete(turn.Player, TutorialIds.All);
        return "ok";
    }

    internal static void Complete(Player player, IEnumerable<string> lessons)
    {
        var heard = player.Get<HeardLessons>().All?.ToDictionary() ?? [];
        var known = heard.Count;
        foreach (var lesson in lessons)
            heard.TryAdd(lesson, new HeardLesson(true));
        if (heard.Count > known)
            player.Set(new HeardLessons(heard));
    }
}

/// <summary>A player knows what a lesson tells without having been through it.</summary>
sealed class LessonGift : IGift
{
    public string Type => "lesson";

    public void Give(Turn turn, Reward reward) => Lessons.Complete(turn.Player, [reward.Id]);
}
