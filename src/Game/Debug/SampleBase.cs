namespace Kelvarn.Debug;

using System.IO.Compression;
using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Quorvel;
using Quorvel.App;

/// <summary>
/// A player who exists only here, with a base as it looks at some level of the command centre. Scenes can be looked at with him
/// and without a service.
/// </summary>
public sealed class SampleBase : Component, IPackageStore
{
    const long Minute = 60_000;
    const int HeroesPerLevel = 2;

    /// <summary>Some that his heroes lack, and some from which those are made.</summary>
    static readonly string[] parts = ["charge_nm_1", "sight_nm_1", "barrel_nm_1", "plating_nm_2", "engine_nm_1", "engine_dr_1"];

    readonly Action arrived;

    /// <param name="arrived">Called once all about him is known.</param>
    public SampleBase(Action arrived)
    {
        this.arrived = arrived;
        Children = [new DefinitionSystem(), new PlayerSystem()];
    }

    public int CommandCenterLevel { get; set; } = 12;

    /// <summary>What else he has.</summary>
    public IReadOnlyList<Documents.IDocument> Possessions { get; init; } = [];

    /// <summary>How many heroes he has; as many as fit his base, unless told otherwise.</summary>
    public int? HeroCount { get; init; }

    /// <summary>
    /// Builds and raises all that a command centre of this level allows; at the first it is the base of a new player.
    /// </summary>
    public void Show(int level)
    {
        CommandCenterLevel = level;
        var now = Manager.ServerNowUtc;
        Dictionary<string, Building> buildings = [];
        foreach (var (id, plot) in DefinitionSystem.Instance.Lod1Definitions.TuningBaseProgression)
        {
            // Nobody keeps all of his buildings at one level.
            var own = plot.BuildingType == "CommandCenter" ? level : Math.Max(1, level - (id.Length + id[^1]) % 4);
            if (plot.CommandCenterLevelRequired <= level && (level > 1 || plot.IsStarterBuilding))
                buildings.Add(id, new Building(id, plot.BuildingType, own, id));
        }
        Dictionary<string, BuildingUpgrade> upgrades = [];
        foreach (var (id, minutes) in new[] { ("SteelMill_0", 20), ("SilverVault_0", 3) })
        {
            if (level > 1 && buildings.ContainsKey(id))
            {
                var (start, end) = (now - 8 * Minute, now + minutes * Minute);
                upgrades.Add(id, new BuildingUpgrade(new TimedState(id, "Upgrading", start, end, 0, end - start)));
            }
        }
        var generators = buildings.Values.Where(building => building.Type is "OilRefinery" or "SteelMill" or "SilverMine")
            .ToDictionary(building => building.InstanceId, _ => new Generator(400, now - 60 * Minute));
        Manager.Instance.PlayAlone(
            new InfoPlayer(1, "1", "Ashdown", 1),
            [
                new HomeBase(buildings, upgrades, generators),
                new Progress(level),
                new HeroCamp(Hire(HeroCount ?? HeroesPerLevel * (level - 1) + 1)),
                ResearchOf(level, now),
                new PartStock(parts.ToDictionary(part => part, part => new OwnedPart(part.Length % 4 + 1))),
                .. SampleArmy.Gather(buildings.Values, level, now),
                .. Possessions,
            ]);
        PlayerSystem.Instance.ReloadLocalData();
    }

    /// <summary>The first heroes of the table, each with another level, some of them hurt.</summary>
    static Dictionary<string, OwnedHero> Hire(int count) => DefinitionSystem.Instance.GetCollectibleHeroesDefinitions().Keys
        .Take(count)
        .Select((key, place) => new OwnedHero(
            key,
            key,
            place % 3 == 1 ? 0.15f + place % 7 * 0.12f : 1,
            GasPoints: 0,
            Tier: 1 + (count - place) / 6 % 7,
            XP: (count - place) * (count - place) * 40,
            new HeroCollection(
                1 + place % 3, true, place % 2 == 0, place % 4 == 0, place % 3 != 1, place % 5 < 2)))
        .ToDictionary(hero => hero.InstanceId);

    /// <summary>Brings one who is hurt to the garage.</summary>
    public static void RepairHero()
    {
        const long duration = 20 * Minute;
        var (player, now) = (PlayerSystem.Instance, Manager.ServerNowUtc);
        if (player.PlayerHomebase.PlayerBuildingsByType.GetValueOrDefault("Garage") is not [var garage, ..]
            || player.PlayerHeroes.AllHeroes.LastOrDefault(hero => hero.IsHeroRepairRequired()) is not { } hurt)
            return;
        var bay = new RepairBay(hurt.InstanceId, now - duration / 3, now + duration * 2 / 3, duration);
        var bays = new RepairBays(new Dictionary<string, RepairBay> { [garage.InstanceId] = bay });
        Manager.LocalPlayer!.OnPlayerUpdate(null, Documents.Document.ToBytes(bays), null, null, null);
        player.PlayerRepairQueue.UpdatePlayerRepairBays();
    }

    /// <summary>His squad is on its way back from the battle that he has just fought.</summary>
    public static void SendSquadHome()
    {
        const long duration = 25 * Minute;
        var (player, now) = (PlayerSystem.Instance, Manager.ServerNowUtc);
        var leader = player.PlayerHeroes.AllHeroes.First().DefinitionKey;
        var way = new TimedState("1", Journey.ToHome, now - duration / 5, now + duration * 4 / 5, 0, duration);
        var squad = new Journey(Journey.BattleReturn, 0, 1, 0, 0, 0, 0, [way]).Carrying(new BattleCargo(
            "", OpenBattle.Base, "Marguerite", Heroes: new Dictionary<string, SquadUnit> { ["slot_0"] = new(leader) }));
        var squads = new Journeys(
            new Dictionary<string, IReadOnlyDictionary<string, Journey>> { [""] = new Dictionary<string, Journey> { ["1"] = squad } });
        Manager.LocalPlayer!.OnPlayerUpdate(null, Documents.Document.ToBytes(squads), null, null, null);
        player.PlayerConvoys.UpdateConvoys();
    }

    public void SyncPackageManifestAndAssets(string packageName, ReqDel onLoad, ReqProgressDel? onProgress) => onLoad(Error.NONE);

    public Stream? ReadStream(string packageName, string assetName, int platformFlag)
    {
        using var archive = ZipFile.OpenRead(PackageArchive.Shipped);
        if (archive.GetEntry($"{PackageArchive.Root}{packageName}/{assetName}") is not { } entry)
            return null;
        using var packed = entry.Open();
        var content = new MemoryStream();
        packed.CopyTo(content);
        content.Position = StoredFile.Head;
        return content;
    }

    /// <summary>The higher a research stands in its tree, the further he has come with it.</summary>
    static Studies ResearchOf(int level, long now)
    {
        var definitions = DefinitionSystem.Instance;
        Dictionary<string, IReadOnlyDictionary<string, StudiedSkill>> trees = [];
        foreach (var tree in level > 1 ? definitions.GetAllResearchTreeDefinition().Values : [])
        {
            trees.Add(tree.Key, tree.Slots.Values
                .Select(slot => (slot.slotId, Key: $"{slot.researchGroup}_{Math.Min(level - slot.xPos, 10) - (slot.yPos - 1) * 3}"))
                .Where(slot => definitions.GetResearchDefinitions().ContainsKey(slot.Key))
                .ToDictionary(slot => slot.slotId, slot => new StudiedSkill(slot.Key)));
        }
        Dictionary<string, Study> queue = [];
        if (trees.GetValueOrDefault("battle")?.Values.FirstOrDefault() is { } skill)
        {
            var (start, end) = (now - 40 * Minute, now + 95 * Minute);
            queue.Add("Armory_0", new Study("battle", skill.SkillKey, new TimedState("", "Researching", start, end, 0, end - start)));
        }
        return new(trees, queue);
    }

    protected override void Created() => Kelvarn.Game.Current.Set<IPackageStore>(this);

    protected override void Started() =>
        DefinitionSystem.Instance.LoadGameConfig(_ => DefinitionSystem.Instance.LoadDefinitions(ShowOnceLoaded));

    void ShowOnceLoaded(string table, int done, int total, Error result)
    {
        if (done < total)
            return;
        Show(CommandCenterLevel);
        arrived();
    }
}
