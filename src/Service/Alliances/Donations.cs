namespace Kelvarn.Service.Alliances;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Base;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Kelvarn.Service.Troops;

/// <summary>
/// Allies give each other dog tags and troops, one each for a request. What is asked for once a day stays open until it is there, or
/// the day ends.
/// </summary>
sealed class Donations(AllianceBook alliances, Roster players) : IScripts
{
    /// <summary>So many are asked for; of troops never more than were lost.</summary>
    const int WantedTags = 5, WantedTroops = 3;

    static Refused NoAlliance => new("not_in_an_alliance");

    public Answer<string> Ask(Turn turn, RequestBlueprints order)
    {
        var (player, tables, now) = turn;
        if (alliances.Of(player) is not { } alliance)
            return NoAlliance;
        if (tables.Heroes.ByBlueprint.All.GetValueOrDefault(order.Blueprint) is not { } hero || player.FindHeroOfKind(hero.Key) is not { } owned)
            return new Refused("unknown_hero");
        if (HeroPromotion.GetNextTier(tables, hero, owned.Tier) is null)
            return new Refused("highest_tier");
        var diary = DiaryOf(player);
        if (now < DonationRecord.GetResetTime(diary.LastBlueprintRequest))
            return new Refused("already_asked");
        player.Set(new DonationDiary(diary with { LastBlueprintRequest = now }));
        AskForTags(alliance, player, order.Blueprint, owned.Tier, now);
        return "ok";
    }

    public Answer<string> Give(Turn turn, DonateBlueprints order)
    {
        var (player, _, now) = turn;
        if (alliances.Of(player) is not { } alliance)
            return NoAlliance;
        var (request, diary) = (alliance.Get<GuildDonations>().Blueprints.GetValueOrDefault($"{order.RequesterKey}"), DiaryOf(player));
        if (FindFault(turn, alliance, request?.BlueprintId == order.Blueprint ? request : null, diary.BlueprintsOn(now)) is { } fault)
            return fault;
        if (!player.Inventory.TryTake(new InventoryItem(order.Blueprint, 1, 0)))
            return new Refused("not_enough_dog_tags");
        player.Set(new DonationDiary(diary with { BlueprintCount = diary.BlueprintsOn(now) + 1, LastBlueprints = now }));
        Hand(alliance, request!, player.Key);
        Help.Reward(turn);
        return "ok";
    }

    public Answer<string> Give(Turn turn, DonateTroops order)
    {
        var (player, tables, now) = turn;
        if (alliances.Of(player) is not { } alliance)
            return NoAlliance;
        var (request, diary) = (alliance.Get<GuildDonations>().Troops.GetValueOrDefault($"{order.RequesterKey}"), DiaryOf(player));
        if (FindFault(turn, alliance, request?.UnitName == order.Unit ? request : null, diary.TroopsOn(now)) is { } fault)
            return fault;
        if (FindSpare(turn, request!.UnitName) is not { } troop)
            return new Refused("not_enough_troops");
        if (!HasRoom(request, tables, now))
            return new Refused("ally_full");
        turn.Spend([$"{troop}"]);
        player.Set(new DonationDiary(diary with { TroopCount = diary.TroopsOn(now) + 1, LastTroops = now }));
        Hand(alliance, request, player.Key, troop, tables, now);
        Help.Reward(turn);
        return "ok";
    }

    /// <summary>Whoever has lost an attack on somebody's base needs others like those whom he lost there. The service asks for him.</summary>
    /// <param name="lost">Each with its level and tier.</param>
    public void AskForTroops(Turn turn, IEnumerable<string> lost, Player enemy)
    {
        var (player, _, now) = turn;
        var diary = DiaryOf(player);
        if (alliances.Of(player) is not { } alliance || now < DonationRecord.GetResetTime(diary.LastTroopRequest)
            || lost.CountBy(troop => troop).OrderByDescending(troop => troop.Value).FirstOrDefault() is not { Key: { } troop, Value: var count })
            return;
        player.Set(new DonationDiary(diary with { LastTroopRequest = now }));
        AskForTroops(alliance, player, troop, enemy, now, Math.Min(count, WantedTroops));
    }

    internal void AskForTroops(Alliance alliance, Player asker, string troop, Player enemy, long now, int count = WantedTroops)
    {
        var donations = alliance.Get<GuildDonations>();
        alliance.Set(donations with
        {
            Troops = donations.Troops.Where(IsOpen).ToDictionary().With(Name(asker.Key), new TroopDonationRequest(
                asker.Key, troop, count, enemy.Info.Name, alliances.Of(enemy)?.Facts.Tag ?? "", enemy.Get<HomeBase>().CommandCenterLevel(), [],
                now)),
        });

        bool IsOpen(KeyValuePair<string, TroopDonationRequest> other) => ((IDonationRequest)other.Value).IsOpen(now);
    }

    internal static void AskForTags(Alliance alliance, Player asker, string tag, int tier, long now)
    {
        var donations = alliance.Get<GuildDonations>();
        var center = TuningBuildingLevel.GetKey("CommandCenter", asker.Get<HomeBase>().CommandCenterLevel());
        alliance.Set(donations with
        {
            Blueprints = donations.Blueprints.Where(IsOpen).ToDictionary().With(Name(asker.Key), new BlueprintDonationRequest(
                asker.Key, tag, tier, WantedTags, DonationMax: 1, center, new Dictionary<string, int>(), now)),
        });

        bool IsOpen(KeyValuePair<string, BlueprintDonationRequest> other) => ((IDonationRequest)other.Value).IsOpen(now);
    }

    /// <summary>Somebody gives whom nobody plays. He has no stock: what he could have trained comes out of the air.</summary>
    internal void Give(Alliance alliance, IDonationRequest request, long giver, Tables tables, long now)
    {
        if (request is BlueprintDonationRequest tags)
            Hand(alliance, tags, giver);
        else if (request is TroopDonationRequest troops)
            Hand(alliance, troops, giver, Warbands.FindTroop(players.Get(giver), TroopKey.Parse(troops.UnitName)), tables, now);
    }

    /// <summary>Whether there is room for what was asked for.</summary>
    internal bool HasRoom(IDonationRequest request, Tables tables, long now) =>
        request is not TroopDonationRequest || !players.IsPlayed(request.RequesterId)
        || new Turn(players.Get(request.RequesterId), tables, now).HasRoomForTroops();

    static Refused? FindFault(Turn turn, Alliance alliance, IDonationRequest? request, int given)
    {
        var (player, tables, now) = turn;
        if (!new MemberTurn(player, alliance, tables, now).May(TuningGuildPermission.DonatePermission))
            return MemberTurn.Forbidden;
        if (request?.HasGiven(player.Key) == true)
            return new Refused("already_given");
        if (request?.Needs(player.Key, now) != true)
            return new Refused("not_asked_for");
        return given >= DonationRecord.DailyGifts ? new Refused("gave_enough") : null;
    }

    /// <summary>The least that the player has of a kind of troop, besides those who are in a battle.</summary>
    static TroopKey? FindSpare(Turn turn, string wanted)
    {
        var fighting = turn.Player.Get<OpenBattles>().Battles.Values.SelectMany(battle => battle.Platoons.Values).ToList();
        return turn.Muster().Troops
            .Where(troop => troop.Value > fighting.Count(other => other == troop.Key))
            .Select(troop => TroopKey.Parse(troop.Key))
            .Where(troop => troop.Name == TroopKey.Parse(wanted).Name)
            .OrderBy(troop => troop.Tier).ThenBy(troop => troop.Level)
            .Select(troop => (TroopKey?)troop)
            .FirstOrDefault();
    }

    void Hand(Alliance alliance, BlueprintDonationRequest request, long giver)
    {
        var (donations, asker) = (alliance.Get<GuildDonations>(), Name(request.RequesterId));
        request = request with { Donations = request.Donations.With(Name(giver), 1) };
        alliance.Set(donations with
        {
            Blueprints = request.Given < request.RequestMax ? donations.Blueprints.With(asker, request) : donations.Blueprints.Without(asker),
        });
        if (players.IsPlayed(request.RequesterId))
            players.Get(request.RequesterId).Inventory.Add(request.BlueprintId, 1);
    }

    void Hand(Alliance alliance, TroopDonationRequest request, long giver, TroopKey troop, Tables tables, long now)
    {
        var (donations, asker) = (alliance.Get<GuildDonations>(), Name(request.RequesterId));
        request = request with { Donations = [.. request.Donations, new Donation(giver, troop.Level, 1)] };
        alliance.Set(donations with
        {
            Troops = request.Given < request.RequestMax ? donations.Troops.With(asker, request) : donations.Troops.Without(asker),
        });
        if (players.IsPlayed(request.RequesterId))
            new Turn(players.Get(request.RequesterId), tables, now).Recruit($"{troop}", 1);
    }

    static DonationRecord DiaryOf(Player player) => player.Get<DonationDiary>().Record ?? new DonationRecord();

    static string Name(long player) => player.ToString(CultureInfo.InvariantCulture);
}
