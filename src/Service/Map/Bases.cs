namespace Kelvarn.Service.Map;

using System.Globalization;
using Kelvarn.Base;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;
using Quorvel;

/// <summary>Keeps the map in step with the players whose bases stand on it.</summary>
sealed class Bases(Land land, AllianceBook alliances) : IFollower
{
    public void Follow(Player player)
    {
        var (area, place) = player.Get<Places>().Locations.FirstOrDefault();
        if (place is not null)
        {
            var ground = new Point4i(place.X, place.Y, 1, 1);
            land.Put(new Landmark(AreaEntityType.PLAYER, player.Key, area, Region.Homes, ground, Document.ToBytes(Describe(player))));
        }
        else if (land.Find(AreaEntityType.PLAYER, player.Key) is { } gone)
            land.Remove(gone);
    }

    /// <summary>Nobody knows exactly when it began.</summary>
    AttackOnMap DescribeAttack(string attacker, long end)
    {
        var key = long.Parse(attacker, CultureInfo.InvariantCulture);
        var home = land.Find(AreaEntityType.PLAYER, key)?.Place;
        return new AttackOnMap(key, home?.X ?? 0, home?.Y ?? 0, 0, end);
    }

    BaseOnMap Describe(Player player)
    {
        var facts = alliances.Of(player)?.Facts;
        return new BaseOnMap(
            player.Info.Name,
            player.Get<Progress>().Level,
            player.Get<HomeBase>().CommandCenterLevel(),
            player.Get<Command>().Commander.CommanderId.Length > 0 ? player.GetFace() : null,
            player.Alliance ?? "",
            facts is null ? null : new AllianceOnMap(facts.Name, facts.Tag),
            player.Get<Protection>().Shield?.Expiration ?? 0,
            LastDamaged: player.Get<Damage>().Since,
            Attacks: player.Get<Attackers>().Players.ToDictionary(attack => attack.Key, attack => DescribeAttack(attack.Key, attack.Value.AsInt64())),
            Convoys: Marches.Of(player)
                .Where(journey => journey.Journey.Passed < journey.Journey.States.Count)
                .GroupBy(journey => journey.Journey.Type, journey => journey.Journey.NameOnMap(player.Key, journey.Id))
                .ToDictionary(kind => kind.Key, kind => (IReadOnlyList<string>)[.. kind]));
    }
}
