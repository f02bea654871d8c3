namespace Kelvarn.Service.Players;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Storage;

/// <summary>How players become stronger and more experienced.</summary>
static class Growth
{
    /// <summary>Adds strength of one source, such as "building", and as much experience.</summary>
    public static void Grow(this Player player, Tables tables, string source, int power, int medals)
    {
        var strength = player.Get<Strength>();
        var bySource = strength.Power.With(source, strength.Power.GetValueOrDefault(source) + power);
        player.Set(new Strength(bySource, strength.Medals + medals));
        player.Learn(tables, power);
    }

    /// <summary>Adds experience, which brings him to higher levels.</summary>
    public static void Learn(this Player player, Tables tables, int more)
    {
        var progress = player.Get<Progress>();
        var experience = progress.Experience + more;
        var level = tables.ExperienceLevels.GetExperienceLevelDefinitionByExperience(
            ExperienceLevelDefinition.Player, experience, int.MaxValue)
            ?? tables.ExperienceLevels.Highest.Find(ExperienceLevelDefinition.Player);
        player.Set(new Progress(Math.Max(level?.Level ?? 1, progress.Level), experience));
    }
}
