namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>What an alliance tells everybody: a description, its country, and whether anybody can come in.</summary>
sealed class GuildForm : VerticalLayout
{
    const int LongestMessage = 185;

    readonly TextField message;
    readonly Label counter;
    readonly Choice countryDropdown;
    readonly ActionButton recruitment;
    readonly IReadOnlyList<CountryDefinition> countries = DefinitionSystem.Instance.Tables.Countries.Sorted;

    public GuildForm()
    {
        Spacing = 8;
        AddChildren(
            new ReadingLine
            {
                Height = 28,
                Children =
                [
                    new SectionTitle(Phrase.Key("GUILD_DESCRIPTION_LABEL")) { Grow = new(1, 0) },
                    counter = new Label("", TextKind.Caption) { IsQuiet = true },
                ],
            },
            message = new TextField(Phrase.Key("GUILD_DESCRIPTION_HINT"))
            {
                Name = "Description",
                Limit = LongestMessage,
                Changed = _ => OnMessageChanged(),
                Ended = _ => Message = Localization.FilterBadWords(Message),
            },
            new SectionTitle(Phrase.Key("GUILD_COUNTRY_LABEL")) { Height = 28 },
            countryDropdown = new Choice { Name = "Country", Chosen = _ => Edited?.Invoke() },
            new SectionTitle(Phrase.Key("GUILD_RECRUITMENT_LABEL")) { Height = 28 },
            recruitment = new ActionButton(Tone.Grey) { Name = "Recruitment", Clicked = ChangeRecruitmentTypeClicked });
        countryDropdown.Words = [.. countries.Select(country => Phrase.Key(country.CountryLocalizationKey))];
        countryDropdown.Pictures = [.. countries.Select(country => GuildRules.FlagOf(country.CountryKey))];
    }

    /// <summary>The player has changed something.</summary>
    public Action? Edited { get; init; }

    public string Message
    {
        get => message.Value;
        private set => message.Value = value;
    }

    /// <summary>Whether the player's rank lets him describe the alliance.</summary>
    public bool MayDescribe
    {
        set => message.IsInteractable = value;
    }

    public RecruitmentType RecruitmentType { get; private set; }

    /// <summary>The key of the country.</summary>
    public string Country => countries.ElementAtOrDefault(countryDropdown.Value)?.CountryKey ?? "";

    public void Load(string text, string country, RecruitmentType recruitmentType)
    {
        (Message, RecruitmentType) = (text, recruitmentType);
        countryDropdown.Value = Math.Max(countries.Index().FirstOrDefault(one => one.Item.CountryKey == country).Index, 0);
        recruitment.Label = GuildRules.RecruitmentOf(recruitmentType);
        OnMessageChanged();
    }

    void OnMessageChanged()
    {
        if (EmojiSystem.SanitizeString(Message) is var plain && plain != Message)
        {
            Message = plain;
            return;
        }
        counter.Value = $"{Message.Length} / {LongestMessage}";
        Edited?.Invoke();
    }

    void ChangeRecruitmentTypeClicked()
    {
        RecruitmentType = RecruitmentType == RecruitmentType.Open ? RecruitmentType.Closed : RecruitmentType.Open;
        recruitment.Label = GuildRules.RecruitmentOf(RecruitmentType);
        Edited?.Invoke();
    }
}
