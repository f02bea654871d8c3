/*
 * Tracks which building repairs which hero and offers these repairs as activities and timers.
 * UpdatePlayerRepairBays rebuilds both dictionaries from the local player's data, while the lesson
 * methods add and remove single repairs by hand. Both dictionaries hold the same HeroRepair
 * objects, one by building and one by hero, so they have to be changed together. Speeding up or
 * completing a repair goes through RequestSystem and doesn't touch the dictionaries here.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>A hero who is being repaired.</summary>
/// <param name="BuildingId">The building that does it.</param>
public sealed record HeroRepair(string HeroId, string BuildingId, State<HeroRepair.RepairState> State)
{
    public enum RepairState
    {
        Repairing = 0,
    }

    /// <summary>
    /// The hero's id also serves as the id of the timed state.
    /// </summary>
    public static HeroRepair DecodeQueuedHeroRepair(string buildingId, RepairBay bay) => new(
        bay.HeroId,
        buildingId,
        new State<RepairState>(bay.HeroId, RepairState.Repairing, bay.StartTime, bay.EndTime, 0, bay.Duration));

    /// <summary>None when the player doesn't have the hero.</summary>
    public PlayerHeroData? GetHeroData() => PlayerSystem.Instance.PlayerHeroes.GetHeroDataByInstanceId(HeroId);

    public override string ToString() => $"[RepairQueue: State={State}, HeroId={HeroId}]";
}

/// <summary>The heroes that are being repaired.</summary>
public sealed class PlayerHeroesRepair
{
    readonly OrderedDictionary<string, HeroRepair> repairBays = [];
    readonly Dictionary<string, HeroRepair> repairBaysByHeroId = [];

    /// <summary>By the id of the building. A repair stays here until the player has taken the hero back.</summary>
    public IReadOnlyDictionary<string, HeroRepair> RepairBays => repairBays;

    /// <summary>
    /// PlayerHeroes looks here by instance id to keep a healed hero out of its list while a bay
    /// still holds it, so the repairs have to be updated before the heroes.
    /// </summary>
    public IReadOnlyDictionary<string, HeroRepair> RepairBaysByHeroId => repairBaysByHeroId;

    /// <summary>The one that will be done last.</summary>
    public HeroRepair? LastHeroToRepair { get; private set; }

    /// <summary>
    /// Evaluated anew each time it is enumerated, so the activities are new objects with the hero's
    /// current data. Copy them to a list before anything that changes repairBays in the meantime.
    /// </summary>
    public IEnumerable<Activity> Activities => repairBays.Values.Select(repair =>
    {
        // A repair whose hero isn't known is still listed, with an empty title key and an empty
        // thumbnail.
        var hero = repair.GetHeroData() is { } owned ? DefinitionSystem.Instance.GetHeroDefinition(owned.DefinitionKey) : null;
        return new Activity(ActivityKind.HeroRepair, repair.HeroId, repair.State)
        {
            BuildingId = repair.BuildingId,
            Title = Phrase.Key(hero?.LocalizationKey ?? ""),
            Status = Phrase.Key("SPEEDUP_POPUP_REPAIRING_STATUS"),
            Picture = (image, show) => HeroAsset.GetCommanderHeroAvatarSprite(hero?.Thumbnail ?? "", image, show),
            SpeedUp = new SpeedUp(InventoryItemDefinition.Repair, "Hero Repair", (item, count, buy, done) =>
                RequestSystem.Instance.SpeedUpRepairHero(repair.HeroId, repair.BuildingId, item, count, buy, done)),
            Complete = () => RequestSystem.Instance.CompleteRepairHero(repair.HeroId, repair.BuildingId),
        };
    });

    public void UpdatePlayerRepairBays()
    {
        repairBays.Clear();
        repairBaysByHeroId.Clear();
        foreach (var (building, bay) in Manager.LocalPlayer.Read<RepairBays>().Bays)
        {
            var repair = HeroRepair.DecodeQueuedHeroRepair(building, bay);
            repairBays[building] = repairBaysByHeroId[repair.HeroId] = repair;
        }
        // With no repairs MaxBy gives null, which also clears the hero of an earlier update.
        LastHeroToRepair = repairBays.Values.MaxBy(repair => repair.State.FinalTime);
    }

    /// <summary>
    /// Copied into a list at once, unlike Activities, so later changes to repairBays don't disturb
    /// whoever goes through it.
    /// </summary>
    public IReadOnlyList<Tickable> GetTickableStates() =>
        [.. repairBays.Values.Select(repair => new Tickable("repairs", repair.State))];

    /// <summary>In a lesson repairs take two seconds.</summary>
    public void TutorialRepairHero(string heroInstanceId, string buildingInstanceId)
    {
        // In milliseconds, like the server time it is added to: a repair begun at 10000 ends at
        // 12000.
        const long duration = 2000;
        var now = Manager.ServerNowUtc;
        repairBays[buildingInstanceId] = repairBaysByHeroId[heroInstanceId] = HeroRepair.DecodeQueuedHeroRepair(
            buildingInstanceId, new RepairBay(heroInstanceId, now, now + duration, duration));
    }

    /// <summary>
    /// Takes both ids because each dictionary has its own key; ids that aren't there are ignored.
    /// The hero's health is left to TutorialCompleteRepairHero in PlayerHeroes.
    /// </summary>
    public void TutorialFinishHeroRepair(string heroInstanceId, string buildingInstanceId)
    {
        repairBays.Remove(buildingInstanceId);
        repairBaysByHeroId.Remove(heroInstanceId);
    }
}
