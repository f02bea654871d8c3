namespace Kelvarn.Heroes;

using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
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
            Picture = (image, show) => HeroAsset.GetCommanderHeroAvatarSprite(GetThumbnail(repair), image, show),
            Complete = () => RequestSystem.Instance.CompleteRepairHero(repair.HeroId, repair.BuildingId),
        });

    static string GetThumbnail(HeroRepair repair)
    {
        var hero = PlayerSystem.Instance.PlayerHeroes.AllHeroes.FirstOrDefault(hero => hero.InstanceId == repair.HeroId);
        return hero is null ? "" : DefinitionSystem.Instance.GetHeroDefinition(hero.DefinitionKey)?.Thumbnail ?? "";
    }
}
