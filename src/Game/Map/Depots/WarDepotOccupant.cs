namespace Kelvarn.Map;

using System.Globalization;
using Kelvarn.Battle;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>What a squad does in a depot.</summary>
public enum WarDepotOccupantState
{
    Reinforcing = 0,
    Mining = 1,
}

/// <summary>A squad in a war depot, of a player or of the computer.</summary>
public sealed class WarDepotOccupant
{
    static readonly Dictionary<string, PlatoonData> nobody = [];

    readonly List<State<WarDepotOccupantState>> occupantStates = [];
    readonly Dictionary<string, State<WarDepotOccupantState>> resourcesStates;

    WarDepotOccupant(long occupantId, int lane, int slot, DepotOccupant squad, BattleDefinition defence)
    {
        (OccupantId, Lane, Slot) = (occupantId, lane, slot);
        (SquadId, RetiredTime, OccupantType, PlayerKey) = (squad.SquadId, squad.Retired, squad.Type, squad.PlayerKey);
        Rewards = [.. squad.Rewards.Select(CrateRewardItem.Decode)];
        AttackerKeys = squad.Attackers;
        var resources = new OrderedDictionary<string, InventoryItem>();
        foreach (var (name, amount) in squad.Resources)
            resources.Add(name, new InventoryItem(name, amount, -1));
        Resources = resources;
        resourcesStates = squad.States.ToDictionary(state => state.Key, state => State<WarDepotOccupantState>.Decode(state.Value));
        ListStates();

        (PlayerName, PlayerGuildName, PlayerGuildTag) = (defence.Name, defence.GuildName, squad.AllianceTag);
        (CommanderKey, PlayerLevel, Arena) = (defence.CommanderKey, defence.Level, defence.Arena);
        (DefenseBuildings, DefenseSlots, DefenseBonuses) = (defence.DefenseBuildings, defence.DefenseSlots, defence.DefenseBonuses);
        var tables = DefinitionSystem.Instance.Tables;
        var army = tables.BattleArenas.Find(Arena) is { } arena
            ? LineUp.Place(OwnArmy.Rules, arena.DefenseSlots, DefenseSlots, DefenseBonuses)
            : null;
        (DefenseHeroes, DefenseTroops, DefensePower) = (army?.Heroes ?? nobody, army?.Platoons ?? nobody, army?.Power ?? 0);
    }

    /// <summary>The player's key.</summary>
    public long OccupantId { get; }

    /// <summary>Each squad that ever came has its own.</summary>
    public long SquadId { get; }

    public int Lane { get; private set; }

    /// <summary>Whoever stands in the first one digs.</summary>
    public int Slot { get; private set; }

    public long RetiredTime { get; }

    /// <summary><see cref="DepotOccupant.Player"/> or <see cref="DepotOccupant.Computer"/>.</summary>
    public string OccupantType { get; }

    /// <summary>What it found besides what it digs out.</summary>
    public IReadOnlyList<CrateRewardItem> Rewards { get; }

    /// <summary>The players who attack it now.</summary>
    public IReadOnlyList<long> AttackerKeys { get; }

    /// <summary>What it will have dug out in the end.</summary>
    public IReadOnlyDictionary<string, InventoryItem> Resources { get; }

    public long PlayerKey { get; }

    /// <summary>As the player typed it: no markup.</summary>
    public string PlayerName { get; }

    /// <summary>The id of his alliance.</summary>
    public string PlayerGuildName { get; }

    /// <inheritdoc cref="PlayerName"/>
    public string PlayerGuildTag { get; }

    public string CommanderKey { get; }

    public int PlayerLevel { get; }

    public string Arena { get; }

    public IReadOnlyDictionary<string, BattleArenaSlot> DefenseBuildings { get; }

    public IReadOnlyDictionary<string, BattleArenaSlot> DefenseSlots { get; }

    public IReadOnlyDictionary<string, float> DefenseBonuses { get; }

    public int DefensePower { get; }

    public IReadOnlyDictionary<string, PlatoonData> DefenseHeroes { get; }

    public IReadOnlyDictionary<string, PlatoonData> DefenseTroops { get; }

    public string OccupantKey => WarDepot.NameOfOccupant(OccupantId, Lane, Slot);

    /// <summary>What requests call its place.</summary>
    public string SlotKey => WarDepot.NameOfSlot(Lane, Slot);

    /// <summary>All squads of a depot by their keys. Whoever has nothing to do there is left out.</summary>
    public static OrderedDictionary<string, WarDepotOccupant> Decode(MsgPackMap rawData)
    {
        var occupants = new OrderedDictionary<string, WarDepotOccupant>();
        foreach (var (key, value) in rawData)
        {
            if (key.Split('_') is not [var id, var lane, var slot] || value is not MsgPackMap squad)
                continue;
            var occupant = Decode(
                long.Parse(id, CultureInfo.InvariantCulture),
                int.Parse(lane, CultureInfo.InvariantCulture),
                int.Parse(slot, CultureInfo.InvariantCulture),
                squad);
            if (occupant.occupantStates.Count > 0)
                occupants.Add(key, occupant);
        }
        return occupants;
    }

    public static WarDepotOccupant Decode(long occupantId, int lane, int slot, MsgPackMap rawData) =>
        new(occupantId, lane, slot, DepotOccupant.Read(rawData), BattleDefinition.ReadProfile(rawData));

    public void UpdateSlot(int lane, int slot) => (Lane, Slot) = (lane, slot);

    /// <summary>What it does now; nothing for whoever has nothing to do there.</summary>
    public State<WarDepotOccupantState>? GetCurrentState()
    {
        var now = Manager.ServerNowUtc;
        return occupantStates.LastOrDefault(state => state.InitialTime <= now) ?? occupantStates.FirstOrDefault();
    }

    /// <summary>When it digs one resource; nothing for one that it doesn't.</summary>
    public State<WarDepotOccupantState>? GetMiningResourceState(string resource) => resourcesStates.GetValueOrDefault(resource);

    /// <summary>The resource that takes longest says how long the squad stays. Until that begins, it stands by.</summary>
    void ListStates()
    {
        if (resourcesStates.Count == 0)
            return;
        var (longest, now) = (resourcesStates.Values.MaxBy(state => state.Duration)!, Manager.ServerNowUtc);
        if (now < longest.InitialTime)
        {
            occupantStates.Add(new State<WarDepotOccupantState>(
                Guid.NewGuid().ToString(), WarDepotOccupantState.Reinforcing, now, longest.InitialTime, longest.BonusTime, longest.Duration));
        }
        occupantStates.Add(longest);
    }
}
