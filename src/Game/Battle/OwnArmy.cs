namespace Kelvarn.Battle;

using Kelvarn.Systems;

static class OwnArmy
{
    /// <summary>By what fighters fight in the player's battles, after all that he has achieved.</summary>
    public static ArmyRules Rules
    {
        get
        {
            var tables = DefinitionSystem.Instance.Tables;
            return PlayerSystem.Existing?.PlayerObjectives is { } achieved
                ? ArmyRules.For(tables, achieved.GetObjectiveProgress, achieved.IsZoneMasterySetCollected)
                : new ArmyRules(tables);
        }
    }
}
