namespace Kelvarn.Service.Battles;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;

/// <summary>One kind of battle: who defends what players attack, and what they and others get or lose by it.</summary>
interface IBattleKind : IPart
{
    /// <summary>As <see cref="OpenBattle"/> names it.</summary>
    string Type { get; }

    /// <summary>What is counted when the attacker loses.</summary>
    string Defeat { get; }

    /// <summary>Whom a battle is against; nobody when he is gone from the world.</summary>
    Target? Find(Turn turn, OpenBattle battle);

    /// <summary>Hands out what only battles of this kind bring. What all bring is the same for all.</summary>
    Spoils End(Turn turn, Fight fight);
}

/// <summary>What players attack: who defends it, and what its fall brings.</summary>
/// <param name="Key">The mission, or the kind of camp.</param>
/// <param name="Level">How strong it is.</param>
/// <param name="Reward">The crate for whoever takes it.</param>
/// <param name="Points">What it adds to his fame.</param>
sealed record Target(
    string Key,
    string Arena,
    IReadOnlyDictionary<string, BattleArenaSlot> Defenders,
    IReadOnlyDictionary<string, float> Bonuses,
    int Level,
    string Reward,
    int Points)
{
    /// <summary>What stands on the field, by its places.</summary>
    public IReadOnlyDictionary<string, BattleArenaSlot> Buildings { get; init; } = new Dictionary<string, BattleArenaSlot>();

    /// <summary>What the field adds to whoever attacks there, besides his own bonuses.</summary>
    public IReadOnlyDictionary<string, float> FieldBonuses { get; init; } = new Dictionary<string, float>();
}

/// <summary>A battle that is over.</summary>
/// <param name="Target">Nothing when it is gone from the world.</param>
/// <param name="Fought">As the attacker's diary has it.</param>
/// <param name="Army">The attacker's, by the places in which they stood.</param>
sealed record Fight(OpenBattle Battle, Target? Target, bool Wins, FoughtBattle Fought, IReadOnlyDictionary<string, SquadUnit> Army)
{
    public Armies Armies => new(Army.ToArmy(), Target?.Defenders ?? new Dictionary<string, BattleArenaSlot>());

    /// <summary>What all battles against the computer bring.</summary>
    public Spoils EndAgainstComputer(Turn turn)
    {
        turn.Player.Note(Fought);
        turn.Player.Count(Wins ? "successful_pve_attack" : "failed_pve_attack");
        return new Spoils(Fought)
        {
            Crate = Wins && Target is not null ? Claims.Fill(turn.Tables, Target.Reward) : null,
            Points = Target?.Points ?? 0,
        };
    }

    /// <summary>The same for what has a row in the tables: its name, and a good name among allies.</summary>
    public Spoils EndAgainstHold(Turn turn) => EndAgainstComputer(turn) with
    {
        Enemy = Battle.Target,
        Reputation = turn.Tables.GameConfig.Get(GameConfigKey.pve_victory_reputation, absent: 0),
    };
}

/// <summary>What a battle brings the attacker. What he gets for a victory, only a victory gives him.</summary>
/// <param name="Battle">As his diary has it.</param>
sealed record Spoils(FoughtBattle Battle)
{
    /// <summary>Whom his squad comes home from.</summary>
    public string Enemy { get; init; } = Battle.EnemyName;

    public Crate? Crate { get; init; }

    public Loot? Loot { get; init; }

    /// <summary>What it adds to his fame.</summary>
    public int Points { get; init; }

    /// <summary>What it is worth among his allies.</summary>
    public int Reputation { get; init; }

    /// <summary>He has been told already how it went.</summary>
    public bool IsTold { get; init; }
}
