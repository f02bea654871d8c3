namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>What heroes call the armies they come from.</summary>
public static class HeroFactions
{
    public const string DuneRaiders = "DuneRaiders";
    public const string NewMilitia = "NewMilitia";
    public const string ArdentLegion = "ArdentLegion";
    public const string IronOrder = "IronOrder";
}

/// <summary>The heroes that the player has.</summary>
public sealed partial class PlayerHeroes
{
    readonly OrderedDictionary<string, PlayerHeroData> heroesByInstanceId = [];
    readonly OrderedDictionary<string, PlayerHeroData> heroesByDefinitionKey = [];
    readonly List<PlayerHeroData> allHeroes = [];
    readonly List<PlayerHeroData> heroes = [];
    readonly List<PlayerHeroData> damagedHeroes = [];
    readonly List<PlayerHeroData> damagedTravellers = [];

    public IReadOnlyDictionary<string, PlayerHeroData> HeroesByInstanceId => heroesByInstanceId;

    /// <summary>He has at most one of each kind.</summary>
    public IReadOnlyDictionary<string, PlayerHeroData> HeroesByDefinitionKey => heroesByDefinitionKey;

    public IReadOnlyList<PlayerHeroData> AllHeroes => allHeroes;

    /// <summary>Those at full health, unless they still stand in the building that repaired them.</summary>
    public IReadOnlyList<PlayerHeroData> Heroes => heroes;

    /// <summary>Those that wait to be repaired.</summary>
    public IReadOnlyList<PlayerHeroData> DamagedHeroes => damagedHeroes;

    /// <summary>Those that will have to be repaired when they are home.</summary>
    public IReadOnlyList<PlayerHeroData> DamagedTravellers => damagedTravellers;

    /// <summary>The hero that stands for the player.</summary>
    public HeroDefinition? CommanderHero { get; private set; }

    /// <summary>The key of the one that does so until the player chooses another.</summary>
    public string DefaultCommanderHero { get; private set; } = "";

    static Tables Tables => DefinitionSystem.Instance.Tables;

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>Those under repair have to be known already.</summary>
    public void UpdateHeroes()
    {
        allHeroes.Clear();
        Clear();
        foreach (var owned in Manager.LocalPlayer.Read<HeroCamp>().Heroes.Values)
        {
            if (!Tables.Heroes.ContainsKey(owned.Type))
            {
                Log.Error($"[PlayerHeroes] the tables know no hero {owned.Type}");
                continue;
            }
            var hero = new PlayerHeroData(owned);
            allHeroes.Add(hero);
            Add(hero);
            if (hero.IsDefenseOnly())
                ApplyDefenseProgress(hero);
        }
        UpdateCommanderHero();
    }

    public void UpdateCommanderHero()
    {
        DefaultCommanderHero = Tables.GameConfig.Get<string>(GameConfigKey.default_commander_hero) ?? "";
        var chosen = GetHeroDataByInstanceId(Manager.LocalPlayer.Read<HeroCamp>().Commander)?.DefinitionKey;
        CommanderHero = Tables.Heroes.Get(string.IsNullOrEmpty(chosen) ? DefaultCommanderHero : chosen);
    }

    public PlayerHeroData? GetHeroDataByInstanceId(string instanceId) => heroesByInstanceId.GetValueOrDefault(instanceId);

    /// <summary>Those that he could have and doesn't.</summary>
    public HeroDefinition[] GetLockedHeroes() =>
    [
        .. Tables.Heroes.Collectible.Values.Where(hero => !hero.DefenseOnly && !heroesByDefinitionKey.ContainsKey(hero.Key)),
    ];

    /// <summary>What a player with few heroes waits of a time, from 0 to 1.</summary>
    /// <param name="limitHeroes">With so many he waits all of it.</param>
    public float GetAdjustedTimePercent(float limitHeroes, float curveScalar) =>
        HeroRepairRules.GetRosterShare(heroesByInstanceId.Count, limitHeroes, curveScalar);

    public float GetAdjustedTimeForScouting() => GetAdjustedTimePercent(
        GameConfigKey.hero_limit_for_scouting_time_bonus, GameConfigKey.curve_scalar_for_scouting_time_bonus);

    public float GetAdjustedTimeForRepair() => GetAdjustedTimePercent(
        GameConfigKey.hero_limit_for_repair_time_bonus, GameConfigKey.curve_scalar_for_repair_time_bonus);

    public float GetAdjustedTimeForTraveling() => GetAdjustedTimePercent(
        GameConfigKey.hero_limit_for_travel_time_bonus, GameConfigKey.curve_scalar_for_travel_time_bonus);

    /// <summary>Those who stand at the gate are as good as it is.</summary>
    public void ApplyDefenseProgress(PlayerHeroData hero) => hero.UpdateHeroData(
        hero.NormalizedHP, hero.GasPoints, hero.Tier, hero.XP, Math.Max(1, Player.PlayerHomebase.GetGateLevel()), hero.State);

    float GetAdjustedTimePercent(GameConfigKey limit, GameConfigKey curve) =>
        GetAdjustedTimePercent(Tables.GameConfig.Get<float>(limit), Tables.GameConfig.Get<float>(curve));

    void Add(PlayerHeroData hero)
    {
        heroesByInstanceId[hero.InstanceId] = hero;
        heroesByDefinitionKey[hero.DefinitionKey] = hero;
        if (!hero.IsHeroRepairRequired())
        {
            if (!Player.PlayerRepairQueue.RepairBaysByHeroId.ContainsKey(hero.InstanceId))
                heroes.Add(hero);
        }
        else if (hero.State == HeroState.Idle)
        {
            damagedHeroes.Add(hero);
        }
        else if (hero.State == HeroState.Traveling)
        {
            damagedTravellers.Add(hero);
        }
    }

    void Clear()
    {
        heroesByInstanceId.Clear();
        heroesByDefinitionKey.Clear();
        heroes.Clear();
        damagedHeroes.Clear();
        damagedTravellers.Clear();
    }
}
