namespace Kelvarn.Service.Missions;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;

/// <summary>Remembers which conversations a player has heard, so that nobody says the same to him twice, and where he has been.</summary>
sealed class Conversations : IScripts
{
    static readonly string[] visits = ["SceneChanged_LOD1Scene", "SceneChanged_LOD2Scene", "SceneChanged_Battle_B"];

    /// <summary>What the player did is counted beside them, and rewards follow from that: nothing else may be told here.</summary>
    public Answer<string> Hear(Turn turn, TrackPlayerEvents order)
    {
        foreach (var heard in order.Events?.Keys ?? [])
        {
            if (visits.Contains(heard))
                turn.Player.Count(heard);
            else if (IsConversation(turn.Tables, heard))
                turn.Player.Reach(heard, 1);
        }
        return "ok";
    }

    /// <param name="name">A dialogue, or a mission and the moment of it.</param>
    static bool IsConversation(Tables tables, string name) => tables.Dialogs.Find(name) is not null
        || name.Split('*') is [var mission, var moment]
        && tables.CampaignMissions.Find(mission)?.Bookmarks.GetValueOrDefault(moment) is { Length: > 0 };
}
