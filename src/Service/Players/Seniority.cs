namespace Kelvarn.Service.Players;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;

/// <summary>Whoever reached a level while levels asked for less keeps it, and goes on from where it begins now.</summary>
sealed class Seniority : IBeginning
{
    public void Begin(Turn turn)
    {
        var progress = turn.Player.Get<Progress>();
        var floor = turn.Tables.ExperienceLevels.Find($"{ExperienceLevelDefinition.Player}{progress.Level - 1}")?.XP ?? 0;
        if (progress.Experience < floor)
            turn.Player.Set(progress with { Experience = floor });
    }
}
