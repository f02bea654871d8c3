namespace Kelvarn.Definitions;

/// <summary>By what lessons multiply numbers of the rules, by the names of the numbers. Battles don't ask for it.</summary>
public sealed class TutorialBattleDefinition(Row row)
{
    public IReadOnlyDictionary<string, float> AttackerBuffs { get; } = Buffs(row, "attacker_buffs");

    public IReadOnlyDictionary<string, float> DefenderBuffs { get; } = Buffs(row, "defender_buffs");

    /// <summary>For some of the attackers, in place of those for all.</summary>
    public IReadOnlyDictionary<string, IReadOnlyDictionary<string, float>> FilterAttackerBuffs { get; } =
        row.Find("filter_attacker_buffs").EntriesOrNone
            .ToDictionary(filter => filter.Key, IReadOnlyDictionary<string, float> (filter) => filter.Floats());

    static Dictionary<string, float> Buffs(Row row, string field) =>
        row.Find(field) is { IsMap: true } buffs ? buffs.Floats() : [];
}

public sealed class TutorialBattleTable : ITuningTable
{
    /// <summary>Nothing before the load.</summary>
    public TutorialBattleDefinition? Definition { get; private set; }

    public void Load(TuningReader tuning, Tables tables)
    {
        if (tuning.Read("tutorial_battle_data") is { IsMap: true } asset)
            Definition = new TutorialBattleDefinition(asset);
    }
}
