namespace Kelvarn.Rankings;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel;
using Quorvel.App;

/// <summary>Says whose rewards follow.</summary>
public sealed class RankRewardHeaderController : Holder
{
    readonly Label title;

    public RankRewardHeaderController()
    {
        Height = 44;
        AddChildren(title = new Label("", TextKind.Button) { Inset = new(8, 0), Colour = Palette.Amber, InCapitals = true });
    }

    public void Load(LeaderboardType type) => title.Phrase = Phrase.Key(type switch
    {
        LeaderboardType.Guild => "GUILD_RANK_REWARDS_TEXT",
        LeaderboardType.Ally => "GUILD_ALLY_RANK_REWARDS_TEXT",
        _ => "RANK_REWARDS_TEXT",
    });
}

/// <summary>The player's place in a ranking, and what it would bring now.</summary>
public sealed class RankRewardInformationItemController : Element
{
    const float Head = 80;

    /// <summary>What is said of the player's own place, and how he gets one.</summary>
    static readonly (string Title, string Body, string EventBody)[] words =
    [
        (
            "LEADERBOARD_RANK_INFORMATION_SOLO_TITLE", "LEADERBOARD_RANK_INFORMATION_SOLO_BODY",
            "LEADERBOARD_EVENT_RANK_INFORMATION_SOLO_BODY"
        ),
        (
            "LEADERBOARD_RANK_INFORMATION_ALLIES_TITLE", "LEADERBOARD_RANK_INFORMATION_ALLIES_BODY",
            "LEADERBOARD_EVENT_RANK_INFORMATION_ALLIES_BODY"
        ),
        (
            "LEADERBOARD_RANK_INFORMATION_GUILDS_TITLE", "LEADERBOARD_RANK_INFORMATION_GUILDS_BODY",
            "LEADERBOARD_EVENT_RANK_INFORMATION_GUILDS_BODY"
        ),
    ];

    readonly Label title, information, rankText;
    readonly RewardTiles rewards;
    string leaderboardsTiersKey = "";

    // Answers about what the row showed before are void.
    int loads;

    public RankRewardInformationItemController()
    {
        Height = Head + 84;
        Object.Add(new Image(LeaderboardMemberController.Own) { TakesPointer = false });
        AddChildren(
            title = new Label { Place = Place.FillTop, Position = new(0, -12), Size = new(-40, 30) },
            rankText = new Label
            {
                Place = Place.BottomLeft, Position = new(16, 22), Size = new(130, 90), Align = Anchor.Center, FontSize = 60,
                Colour = Palette.Amber,
            },
            information = new Label
            {
                Place = Place.FillBottom, Position = new(72, 18), Size = new(-176, 104), Wraps = true, Overflow = Overflow.Shrink, Active = false,
            },
            rewards = new RewardTiles { Place = Place.FillBottom, Position = new(72, 24), Size = new(-176, 92) });
    }

    public void LoadPowerLeaderboardInformation(LeaderboardDefinition definition)
    {
        var home = PlayerSystem.Instance.PlayerLocation.HomeAreaId;
        var board = LeaderboardFullscreenController.NameOf(definition, home);
        var asked = Begin(definition.TierType, LeaderboardFullscreenController.TypeOf(definition), isEvent: false);
        if (board is not var (key, type))
            LeaderboardEntity(null, Error.NOT_FOUND);
        else
            Leaderboard.GetEntityInfo(
                key, LeaderboardFullscreenController.OwnKey(type), ascOrder: false, includeProfile: true, (entity, error) =>
                {
                    if (IsAlive && asked == loads)
                        LeaderboardEntity(entity, error);
                });
    }

    public void Load(EventRewardInformation information)
    {
        var (contest, type, tiers) = information;
        var asked = Begin(tiers, type, isEvent: true);
        // Nobody can earn a place any more.
        if (contest.GetEventStatus() == EventDefinition.EventStatus.Ended)
            this.information.Phrase = Phrase.Key("FINAL_RANK_NONE");
        LeaderboardFullscreenController.GetLeaderboardEventEntityInfo(type, contest, (entity, error) =>
        {
            if (!IsAlive || asked != loads)
                return;
            LeaderboardEntity(entity, error);
            // His alliance's rank pays him only if he has done something for it.
            if (!rewards.Active || contest.FindStanding() is { Points: > 0 })
                return;
            this.information.Phrase = Phrase.Key("EVENTS_NO_OWN_POINTS");
            (this.information.Active, rewards.Active, Height) = (true, false, Head + 84);
        });
    }

    /// <summary>The player's place has come, or that he has none.</summary>
    public void LeaderboardEntity(LeaderboardEntity? entity, Error error)
    {
        var isRanked = error == Error.NONE && entity is not null;
        (information.Active, rewards.Active) = (!isRanked, isRanked);
        rankText.Value = isRanked ? StringUtility.FancyFormat(entity!.Rank ?? 0) : "000";
        if (isRanked && DefinitionSystem.Instance.Tables.LeaderboardsTiers.Find(leaderboardsTiersKey)?.Find(entity!.Rank ?? 0) is { } tier)
            Height = Head + rewards.LoadRank(tier.Reward, int.MaxValue);
    }

    int Begin(string tiersKey, LeaderboardType type, bool isEvent)
    {
        leaderboardsTiersKey = tiersKey;
        (information.Active, rewards.Active) = (false, false);
        rewards.Clear();
        Height = Head + 84;
        rankText.Value = "000";
        var (titleKey, body, eventBody) = words[(int)type];
        (title.Phrase, information.Phrase) = (Phrase.Key(titleKey), Phrase.Key(isEvent ? eventBody : body));
        return ++loads;
    }
}

/// <summary>Some ranks, and what they bring. The first three have medals.</summary>
public sealed class RankRewardItemController : Element
{
    const int Most = 12;
    const float Margin = 28;

    static readonly Colour[] topRankColors = [Colour.Hex("FFD76A"), Colour.Hex("E4EAED"), Colour.Hex("E8A06A")];

    readonly Label rankText;
    readonly Sign rankImage;
    readonly RewardTiles rewards;

    public RankRewardItemController()
    {
        Height = Margin + 84;
        Object.Add(new Image(Plates.Card) { TakesPointer = false });
        AddChildren(
            rankImage = new Sign("medal", 70) { Place = Place.Left, Position = new(36, 0) },
            rankText = new Label { Place = Place.Left, Position = new(10, 0), Size = new(126, 60), Align = Anchor.Center, FontSize = 30, HasEdge = true },
            rewards = new RewardTiles { Place = Place.FillMiddle, Position = new(68, 0), Size = new(-156, 90) });
    }

    /// <summary>Gold, silver or bronze, for one of the first three.</summary>
    public static Colour GetMedalColour(int rank) => topRankColors[rank - 1];

    public void Load(LeaderboardsTier tier)
    {
        Name = $"Tier{tier.RankMin}";
        var medal = tier.RankMin == tier.RankMax && tier.RankMin <= topRankColors.Length;
        rankImage.Active = medal;
        if (medal)
            rankImage.Colour = GetMedalColour(tier.RankMin);
        rankText.Value = tier.IsOpen ? $"{tier.RankMin}+" : tier.RankMin == tier.RankMax ? $"{tier.RankMin}" : $"{tier.RankMin} - {tier.RankMax}";
        Height = Margin + rewards.LoadRank(tier.Reward, Most);
    }
}

/// <summary>What a reward holds, four things side by side.</summary>
sealed class RewardTiles : Holder
{
    const int InLine = 4;
    const float Side = 84, Gap = 8;

    public RewardTiles() => Layout = new GridLayout { Columns = InLine, Cell = new(Side), Spacing = Gap, Align = Anchor.Left };

    public void Clear()
    {
        foreach (var old in Object.Children.ToArray())
            old.Destroy();
    }

    /// <summary>Shows what a rank brings, which is more on a higher level of the player.</summary>
    /// <inheritdoc cref="Load"/>
    public float LoadRank(string recipe, int most) => Load(recipe, most, PlayerSystem.Instance.PlayerPower.RewardScaling);

    /// <param name="times">So many times the player gets it.</param>
    /// <returns>How high all of it is.</returns>
    public float Load(string recipe, int most, long times)
    {
        Clear();
        var output = DefinitionSystem.Instance.Tables.Recipes.Find(recipe)?.Output.Take(most).ToList() ?? [];
        foreach (var component in output)
        {
            var tile = new RewardItemUI { Size = new(Side), CountSize = 23 };
            AddChildren(tile);
            tile.Load(component, times);
        }
        return Height = Math.Max((output.Count + InLine - 1) / InLine, 1) * (Side + Gap) - Gap;
    }
}
