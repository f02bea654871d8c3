namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Where a player founds an alliance of his own. While he writes, it tells him whether name and tag will do.</summary>
public sealed class GuildCreateController : Content
{
    const int ShortestName = 4, LongestName = 20, TagLength = 3;

    /// <summary>Seconds without a new letter after which a name is asked for.</summary>
    const float Pause = 0.6f;

    readonly CheckedField name, tag;
    readonly GuildForm form;
    readonly ActionButton create;
    ComponentRoutine? typing;

    public GuildCreateController() => AddChildren(new ScreenFrame
    {
        Icon = "alliance",
        Title = Phrase.Key("GUILD_CREATE_TITLE"),
        Back = () => Object.FindAbove<Fullscreen>()?.LeavePage(),
        Close = () => FullscreenSystem.Instance?.DismissCurrentFullscreen(),
        Foot =
        [
            create = new ActionButton
            {
                Name = "Create", Grow = new(1, 0), Label = Phrase.Key("GUILD_FOUND_LABEL"), Clicked = CreateAlliance,
            },
        ],
        Children =
        [
            new VerticalLayout
            {
                Place = Place.Fill,
                Padding = new Edges(20, 0, 20, 12),
                Spacing = 8,
                Children =
                [
                    new GuildSign { Grow = new(0, 1) },
                    new ReadingLine
                    {
                        Spacing = 12,
                        Align = Anchor.Top,
                        Children =
                        [
                            name = new CheckedField("GuildName", "GUILD_NAME_LABEL", LongestName)
                            {
                                Grow = new(3, 0), Changed = OnNameChanged, Ended = OnNameEdited,
                            },
                            tag = new CheckedField("GuildTag", "GUILD_TAG_LABEL", TagLength)
                            {
                                Grow = new(1, 0), Changed = OnTagChanged, Ended = OnTagEdited,
                            },
                        ],
                    },
                    form = new GuildForm(),
                ],
            },
        ],
    });

    public override void Load()
    {
        var country = DefinitionSystem.Instance.Tables.GameConfig.Get<string>(GameConfigKey.guild_default_country);
        form.Load("", country, RecruitmentType.Open);
        UpdateButton();
    }

    void UpdateButton() => create.IsInteractable =
        name.IsValid && tag.IsValid && PlayerSystem.Instance.PlayerHomebase.GetCommandCenterLevel() >= GuildRules.LevelToFound;

    void OnNameChanged()
    {
        name.Value = EmojiSystem.SanitizeString(name.Value.TrimStart());
        UpdateButton();
        typing?.Stop();
        typing = StartRoutine(AwaitPause());
    }

    IEnumerator<Wait> AwaitPause()
    {
        yield return Wait.For(Pause);
        if (name.Value.Trim().Length >= ShortestName)
            OnNameEdited();
    }

    void OnNameEdited()
    {
        typing?.Stop();
        var wanted = name.Value.Trim();
        if (wanted.Length == 0)
            name.Reject("");
        else if (wanted.Length < ShortestName)
            name.Reject("GUILD_GUILD_NAME_ERROR_1");
        else if (Localization.CheckForBadWord(wanted))
            name.Reject("GUILD_GUILD_NAME_ERROR_3");
        else if (!name.IsValid)
            RequestSystem.Instance.CheckAllianceNameAvailability(wanted, _ => Decide(isFree: true), _ => Decide(isFree: false));
        UpdateButton();

        // He may have written on meanwhile: then it was about another name.
        void Decide(bool isFree)
        {
            if (!IsAlive || name.Value.Trim() != wanted)
                return;
            if (isFree)
                name.Accept();
            else
                name.Reject("GUILD_GUILD_NAME_ERROR_2");
            UpdateButton();
        }
    }

    void OnTagChanged()
    {
        tag.Value = EmojiSystem.SanitizeString(tag.Value.Trim());
        if (tag.Value.Length == TagLength)
            OnTagEdited();
        UpdateButton();
    }

    void OnTagEdited()
    {
        if (tag.Value.Length == 0)
            tag.Reject("");
        else if (Localization.CheckForBadWord(tag.Value))
            tag.Reject("GUILD_GUILD_TAG_ERROR_2");
        else if (tag.Value.Length != TagLength)
            tag.Reject("GUILD_GUILD_TAG_ERROR");
        else
            tag.Accept();
        UpdateButton();
    }

    void CreateAlliance() => AllianceSystem.Instance.CreateAlliance(
        GuildData.Create(name.Value.Trim(), tag.Value, form.Message, form.Country, form.RecruitmentType),
        (founded, reason) =>
        {
            if (founded)
                AnalyticsSystem.Existing?.GuildCreated();
            else
                Refusal.Show(reason);
        });
}

/// <summary>The sign under which all alliances march, in a light of its own.</summary>
sealed class GuildSign : Holder
{
    /// <param name="margin">The light goes beyond it, to the edges of what it stands on.</param>
    public GuildSign(float margin = 20)
    {
        var picture = new Photo { Inset = 16 };
        AddChildren(new Image(Rays.Blue) { Inset = new(-margin, 0), TakesPointer = false }, picture);
        Assets.Current.Load<Sprite>("Pictures/alliance_emblem", sprite => picture.Sprite = sprite);
    }
}
