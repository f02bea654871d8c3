namespace Kelvarn.Player;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Kelvarn.Server;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>Who defends the player's places.</summary>
public sealed class PlayerDefense
{
    readonly Dictionary<string, PlayerDefenseSquad> defenseSquads = [];

    /// <summary>By the names of the places.</summary>
    public IReadOnlyDictionary<string, PlayerDefenseSquad> DefenseSquads => defenseSquads;

    /// <summary>Looked up at every call, as attackers come and go without anything else changing.</summary>
    /// <remarks>Somebody who never came back from his attack isn't there for ever.</remarks>
    public bool IsBaseUnderAttack => Manager.LocalPlayer.Read<Attackers>().Players.Values.Any(end => end.AsInt64() > Manager.ServerNowUtc);

    /// <summary>Those at the gate are being repaired.</summary>
    public bool IsRepairing => !GetPlayerDefenseSquad().DefenseRepairState.IsExpired();

    public IEnumerable<Activity> Activities =>
        GetPlayerDefenseSquad().DefenseRepairState is { FinalTime: > 0 } repair
        && PlayerSystem.Instance.PlayerHomebase.PlayerBuildingsByType.GetValueOrDefault("Gate") is [var gate, ..]
            ?
            [
                new Activity(ActivityKind.GateRepair, gate.InstanceId, repair)
                {
                    BuildingId = gate.InstanceId,
                    Title = Phrase.Key(gate.TuningBuilding?.LocalizationKey ?? ""),
                    Status = Phrase.Key("SPEEDUP_POPUP_REPAIRING_STATUS"),
                    Picture = (image, show) => BuildingAsset.GetBuildingSprite(gate.TuningBuildingLevel.AssetNameThumbnail, image, show),
                    SpeedUp = new SpeedUp(InventoryItemDefinition.All, "Gate Repair", (item, count, buy, done) =>
                        RequestSystem.Instance.SpeedUpGateRepair(item, count, buy, done)),
                },
            ]
            : [];

    public IReadOnlyList<Tickable> GetTickableStates() =>
        [new Tickable("player_defenses", GetPlayerDefenseSquad().DefenseRepairState)];

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    static IReadOnlyDictionary<string, float> Bonuses => PlayerSystem.Instance.PlayerBonuses.Bonuses;

    /// <summary>Those who defend the home base; nobody, without health, until the service names some.</summary>
    public PlayerDefenseSquad GetPlayerDefenseSquad() =>
        defenseSquads.GetValueOrDefault(Defences.HomeBase) ?? PlayerDefenseSquad.Empty(DefenceSquad.HomeBaseType);

    public void UpdatePlayerDefenses()
    {
        defenseSquads.Clear();
        var squads = Manager.LocalPlayer.Read<Defences>().Squads;
        // All squads share those whom the gate provides, and they are as healthy as the squad of the home base.
        var garrison = new Queue<string>(GetDefenseHeroes());
        var health = squads.GetValueOrDefault(Defences.HomeBase)?.Health ?? 0;
        foreach (var (id, encoded) in squads)
            defenseSquads[id] = Decode(encoded, garrison, health);
    }

    /// <summary>The service tells who attacks the player.</summary>
    public void ProcessAttacker(object? data) => NotificationsSystem.Instance.ScheduleNotification("base_under_attack");

    /// <summary>A hero whom the gate provides. It is as strong as the gate, and nobody owns it.</summary>
    public PlayerHeroData CreateDefenseHero(string heroKey) =>
        CreateDefenseHero(heroKey, GetPlayerDefenseSquad().HealthPercent);

    /// <summary>The tier of a hero whom the gate provides.</summary>
    public int GetMaxUnlockedTierForDefenseHero(string heroKey) =>
        Definitions.GetHeroDefinition(heroKey) is { } hero ? Garrison.GetTier(Definitions.Tables, hero, Bonuses) : 0;

    /// <summary>The keys of the heroes whom gates provide.</summary>
    public List<string> GetDefenseHeroes() => [.. Garrison.GetHeroes(Definitions.Tables).Select(hero => hero.Key)];

    PlayerDefenseSquad Decode(DefenceSquad encoded, Queue<string> garrison, float health)
    {
        var heroes = new Dictionary<string, PlatoonData>();
        foreach (var (slot, id) in encoded.Heroes)
        {
            var hero = PlayerSystem.Instance.PlayerHeroes.GetHeroDataByInstanceId(id);
            if (hero is null && id == DefenceSquad.GarrisonHero && garrison.TryDequeue(out var key))
                hero = CreateDefenseHero(key, health);
            if (hero is not null)
                heroes.Add(slot, PlatoonData.FromHeroInstance(hero, 1));
        }
        // Only the home base can be damaged.
        var isHome = encoded.Type == DefenceSquad.HomeBaseType;
        var squad = PlayerDefenseSquad.Empty(encoded.Type);
        return squad with
        {
            DefenseHeroes = heroes,
            HealthPercent = isHome ? encoded.Health : 1,
            DefenseRepairState = isHome && encoded.Repair is { } repair
                ? State<DefenseState>.Decode(repair)
                : squad.DefenseRepairState,
        };
    }

    PlayerHeroData CreateDefenseHero(string heroKey, float health) => new(
        Guid.NewGuid().ToString(),
        heroKey,
        health,
        gasPoints: 0,
        GetMaxUnlockedTierForDefenseHero(heroKey),
        xp: 0,
        Math.Max(PlayerSystem.Instance.PlayerHomebase.GetGateLevel(), 1),
        HeroState.Idle,
        HeroCollection.GetDefaultHeroCollection(1));
}
