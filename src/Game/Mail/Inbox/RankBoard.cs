namespace Kelvarn.Inbox;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.Profile;
using Kelvarn.Rankings;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Manager = Quorvel.App.Manager;

/// <summary>How a ranking has ended: the player's own place, or that of his alliance, and who stood before all others.</summary>
sealed class RankBoard : VerticalLayout
{
    const int Shown = 3;

    RankBoard(Phrase title, int? own, IEnumerable<(RankMailPlace Place, Action<Action<Phrase>> AskName)> ranked)
    {
        Spacing = 4;
        AddChildren(new Row
        {
            Icon = "ranking", Text = title, Value = own is { } rank ? rank.ToString("N0", CultureInfo.CurrentCulture) : "--", ValueColour = Palette.Amber,
        });
        foreach (var (place, askName) in ranked.Where(each => each.Place.Rank <= Shown).OrderBy(each => each.Place.Rank))
        {
            var row = new Row
            {
                Icon = "medal",
                IconColour = RankRewardItemController.GetMedalColour(place.Rank),
                Text = "--",
                Value = place.Score.ToString("N0", CultureInfo.CurrentCulture),
                IsQuiet = true,
            };
            AddChildren(row);
            askName(name =>
            {
                if (row.IsAlive)
                    row.Text = name;
            });
        }
    }

    /// <summary>One for each ranking that a mail tells of.</summary>
    public static IEnumerable<RankBoard> Make(RewardMailData.LeaderboardMailData data)
    {
        var player = Manager.LocalPlayer?.Key ?? 0;
        var guild = data.GuildName.Length > 0 ? data.GuildName : PlayerSystem.Instance.PlayerAlliance.GetPlayerGuildData()?.Id ?? "";
        if (data.TopPlayers.Count > 0)
            yield return new(
                Phrase.Key("MAIL_RANK_PLAYERS"),
                data.TopPlayers.GetValueOrDefault(player)?.Rank,
                data.TopPlayers.Select(ranked => NameOfPlayer(ranked, withAlliance: true)));
        if (data.TopGuilds.Count > 0)
            yield return new(Phrase.Key("MAIL_RANK_ALLIANCES"), data.TopGuilds.GetValueOrDefault(guild)?.Rank, data.TopGuilds.Select(NameOfAlliance));
        if (data.TopAllies.Count > 0)
            yield return new(
                Phrase.Key("MAIL_RANK_ALLIES"),
                data.TopAllies.GetValueOrDefault(player)?.Rank,
                data.TopAllies.Select(ranked => NameOfPlayer(ranked, withAlliance: false)));
    }

    static (RankMailPlace Place, Action<Action<Phrase>> AskName) NameOfPlayer(KeyValuePair<long, RankMailPlace> ranked, bool withAlliance) =>
        (ranked.Value, show => PlayerProfileData.GetPlayerProfile(ranked.Key, profile =>
        {
            if (profile is null)
                return;
            var name = People.TitleOf(profile.ProfileBasicInformation.PlayerName);
            show(withAlliance && profile.ProfileGuildInformation?.Name is { Length: > 0 } alliance
                ? $"{name}  <size=17>{Markup.Plain(alliance)}</size>"
                : name);
        }));

    static (RankMailPlace Place, Action<Action<Phrase>> AskName) NameOfAlliance(KeyValuePair<string, RankMailPlace> ranked) =>
        (ranked.Value, show => AllianceSystem.Instance.GetAllianceName(
            ranked.Key, name => show(Markup.Plain(name)), () => show(Phrase.Key("GUILD_NOT_FOUND_TEXT"))));
}
