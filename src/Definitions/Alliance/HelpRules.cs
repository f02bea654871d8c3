namespace Kelvarn.Definitions;

/// <summary>What members of an alliance may ask each other to make faster.</summary>
public static class HelpRules
{
    /// <summary>How many milliseconds must be left at least. Nobody is asked for what can be finished for nothing.</summary>
    public static long GetLeastTime(Tables tables, IReadOnlyDictionary<string, float> bonuses)
    {
        var free = HomeRules.GetFreeCompletionSeconds(tables, bonuses) * 1000L;
        return Math.Max(free + 1, (tables.Guild.TuningGuildHelp?.MinRemainingTimeMinutes ?? 0) * 60_000L);
    }

    /// <summary>How many things of a kind the player may have others help with at a time.</summary>
    /// <param name="helpType">Such as "construction".</param>
    public static int GetSlots(Tables tables, string helpType, IReadOnlyDictionary<string, float> bonuses) =>
        ResearchBonusDefinition.ApplyBuff(
            1,
            helpType switch
            {
                "research" => "Research_Slot",
                "construction" => "Construction_Slot",
                "scouting" => "Scouting_Slot",
                _ => "",
            },
            ResearchBonusDefinition.GetBonuses(tables, "Help", bonuses));
}
