namespace Kelvarn.Definitions;

using Kelvarn.Store;

/// <summary>News of the game that is shown between two times.</summary>
public sealed class AnnouncementDefinition(Row row)
{
    /// <summary>What alliance members read at their first way to a war depot.</summary>
    public const string WardepotWelcomeAnnouncementKey = "WARDEPOT_WELCOME_ANNOUNCEMENT";

    public enum AnnouncementType
    {
        /// <summary>What a new version brings.</summary>
        Update = 1,

        /// <summary>A line that runs across the screen.</summary>
        Marquee = 2,
        Popup = 3,

        /// <summary>Shown by code alone: no row has it.</summary>
        Custom = 4,
    }

    public string AnnouncementKey { get; } = row.Key;

    // In milliseconds since 1970. News without times don't appear by themselves: their end has always passed.
    public long TimeStart { get; } = ReadTime(row, "Time_Start");
    public long TimeEnd { get; } = ReadTime(row, "Time_End");

    /// <summary>A word or two above the headline.</summary>
    public string SlugLocalizationKey { get; } = row.Text("Slug_Localization_Key");
    public string HeadlineLocalizationKey { get; } = row.Text("Headline_Localization_Key");
    public string StraplineLocalizationKey { get; } = row.Text("Strapline_Localization_Key");
    public string BodyLocalizationKey { get; } = row.Text("Body_Localization_Key");
    public string ButtonLocalizationKey { get; } = row.Text("Button_Localization_Key");

    /// <summary>What the button does.</summary>
    public string Action { get; } = row.Text("Action");

    /// <summary>After how long a player sees it again; 0 for once.</summary>
    public float ReappearHours { get; } = row.Float("Reappear_Hours");

    public AnnouncementType Type { get; } = GetType(row.Text("Type"));

    /// <summary>The key of its <see cref="AnnouncementTemplateDefinition"/>.</summary>
    public string Template { get; } = row.Link("Template", "announcements_templates");

    /// <summary>What it is called in the inbox.</summary>
    public string SubjectLineLocalizationKey { get; } = row.Text("Subject_Line_Localization_Key");

    public static AnnouncementType GetType(string value) => value switch
    {
        "Update" => AnnouncementType.Update,
        "Marquee" => AnnouncementType.Marquee,
        _ => AnnouncementType.Popup,
    };

    static long ReadTime(Row row, string field) => row.Text(field) is not { Length: > 0 } text ? 0
        : StoreTime.TryRead(text, out var time) ? time
        : throw new InvalidDataException($"'{row.Key}' has no time in '{field}': {text}");
}
