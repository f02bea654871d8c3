namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Lingrel;
using Manager = Quorvel.App.Manager;

/// <summary>What holds for all alliances, as their screens need it.</summary>
static class GuildRules
{
    /// <summary>The levels of the command centre from which on a player can found and join alliances.</summary>
    public static int LevelToFound => Tables.GameConfig.Get<int>(GameConfigKey.cc_req_start_alliance);

    /// <inheritdoc cref="LevelToFound"/>
    public static int LevelToJoin => Tables.GameConfig.Get<int>(GameConfigKey.cc_req_join_alliance);

    public static int MaxSize => Tables.Guild.TuningGuild.MaxSize;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>"[IRN] IRON COMPACT"</summary>
    public static Phrase TitleOf(GuildData guild) => Markup.Plain(MixedLine.Join("[{0}] {1}", guild.Tag, guild.Name).ToUpperInvariant());

    /// <param name="country">Its key.</param>
    public static Sprite? FlagOf(string country) => Tables.Countries.Find(country) is { } row
        ? Game.Current.Find<EmojiSystem>()?.GetEmojiSpriteFromUnicode(row.EmojiUnicode)
        : null;

    /// <summary>Whether people there speak what the player reads.</summary>
    /// <param name="country">Its key.</param>
    public static bool SpeaksOwnLanguage(string country) => Tables.Countries.Find(country) is { } row
        && Localization.Instance?.SelectedLanguage.StartsWith(row.Language, StringComparison.OrdinalIgnoreCase) == true;

    /// <summary>"42/50", green while there is room.</summary>
    public static string SizeOf(int members) =>
        $"<color={(members < MaxSize ? "#8CC63F" : "#E0523C")}>{members}</color>/{MaxSize}";

    /// <summary>How long ago an application or an invitation was made.</summary>
    /// <param name="expiration">When it ends, in milliseconds since 1970.</param>
    public static string TimeSince(long expiration)
    {
        var lifetime = TimeUtility.DaysToMilliseconds(Tables.Guild.TuningGuild.ExpirationDays);
        return TimeUtility.TimeToDisplayStringConverter(Math.Max(Manager.ServerNowUtc + lifetime - expiration, 0), false);
    }

    public static Phrase RecruitmentOf(RecruitmentType type) =>
        Phrase.Key(type == RecruitmentType.Open ? "GUILD_RECRUITMENT_OPEN" : "GUILD_RECRUITMENT_CLOSE");
}
