namespace Kelvarn.Service.Players.Profiles;

using Kelvarn.Convoys;
using Kelvarn.Documents;
using Kelvarn.Service.Map;

/// <summary>Whom and what a player has on his way, as everybody sees it from outside.</summary>
sealed class SeenMarches(TimeProvider time) : IProfile
{
    public string Type => "convoys";

    public IDocument Describe(Player player) => new SeenJourneys(Marches.Of(player)
        .Where(journey => !journey.Journey.IsOver(time.Now))
        .GroupBy(journey => journey.Area)
        .ToDictionary(area => area.Key, area => new JourneysInArea(area.ToDictionary(journey => journey.Id, journey => Seen(journey.Journey)))));

    static Journey Seen(Journey journey) => journey.Type is Journey.BattleReturn or Journey.BailedOut
        ? journey.Carrying(journey.GetCargo<BattleCargo>() with { Reward = null, Loot = null })
        : journey with { Cargo = null };
}
