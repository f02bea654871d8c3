namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;

/// <summary>A hero who is being repaired.</summary>
/// <param name="BuildingId">The building that does it.</param>
public sealed record HeroRepair(string HeroId, string BuildingId, State<HeroRepair.RepairState> State)
{
    public enum RepairState
    {
        Repairing,
    }
}

/// <summary>The heroes that are being repaired.</summary>
public sealed class PlayerHeroesRepair
{
    /// <summary>By the id of the building. A repair stays here until the player has taken the hero back.</summary>
    public IReadOnlyDictionary<string, HeroRepair> RepairBays { get; } = new Dictionary<string, HeroRepair>();

    public void UpdatePlayerRepairBays() { }

    public IReadOnlyList<Tickable> GetTickableStates() => [];

    public IEnumerable<Activity> Activities => RepairBays.Values.Select(repair =>
        new Activity(ActivityKind.HeroRepair, repair.HeroId, repair.State)
        {
            BuildingId = repair.BuildingId,
            Title = Phrase.Key(GetHero(repair)?.LocalizationKey ?? "").InCapitals,
            Status = Phrase.Key("SPEEDUP_POPUP_REPAIRING_STATUS"),
            Picture = (image, show) => HeroAsset.GetCommanderHeroAvatarSprite(GetHero(repair)?.Thumbnail ?? "", image, show),
            SpeedUp = new SpeedUp(InventoryItemDefinition.Repair, "Hero Repair", (item, count, buy, done) =>
                RequestSystem.Instance.SpeedUpRepairHero(repair.HeroId, repair.BuildingId, item, count, buy, done)),
            Complete = () => RequestSystem.Instance.CompleteRepairHero(repair.HeroId, repair.BuildingId),
        });

    static HeroDefinition? GetHero(HeroRepair repair)
    {
        var hero = PlayerSystem.Instance.PlayerHeroes.AllHeroes.FirstOrDefault(hero => hero.InstanceId == repair.HeroId);
        return hero is null ? null : DefinitionSystem.Instance.GetHeroDefinition(hero.DefinitionKey);
    }
}
