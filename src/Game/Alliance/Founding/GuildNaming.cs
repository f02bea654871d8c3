namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Name and tag of an alliance. While the player writes, they tell him whether they will do.</summary>
sealed class GuildNaming : ReadingLine
{
    const int ShortestName = 4, LongestName = 20, TagLength = 3;

    /// <summary>Seconds without a new letter after which a name is asked for.</summary>
    const float Pause = 0.6f;

    readonly CheckedField name, tag;
    ComponentRoutine? typing;

    public GuildNaming()
    {
        (Spacing, Align) = (12, Anchor.Top);
        AddChildren(
            name = new CheckedField("GuildName", "GUILD_NAME_LABEL", LongestName)
            {
                Grow = new(3, 0), Changed = OnNameChanged, Ended = OnNameEdited,
            },
            tag = new CheckedField("GuildTag", "GUILD_TAG_LABEL", TagLength)
            {
                Grow = new(1, 0), Changed = OnTagChanged, Ended = OnTagEdited,
            });
    }

    /// <summary>Something else stands there, or more is known about it.</summary>
    public Action? Changed { get; init; }

    public string GuildName => name.Value.Trim();

    public string Tag => tag.Value;

    public bool IsValid => name.IsValid && tag.IsValid;

    /// <summary>Founds an alliance. Whoever can't is told why.</summary>
    public static void Found(GuildData guild) => AllianceSystem.Instance.CreateAlliance(guild, (founded, reason) =>
    {
        if (founded)
            AnalyticsSystem.Existing?.GuildCreated();
        else
            Refusal.Show(reason);
    });

    /// <summary>Shows those of an alliance that has them already.</summary>
    public void Fix(string ownName, string ownTag)
    {
        name.Fix(ownName);
        tag.Fix(ownTag);
    }

    void OnNameChanged()
    {
        name.Value = EmojiSystem.SanitizeString(name.Value.TrimStart());
        Changed?.Invoke();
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
        Changed?.Invoke();

        // He may have written on meanwhile: then it was about another name.
        void Decide(bool isFree)
        {
            if (!IsAlive || name.Value.Trim() != wanted)
                return;
            if (isFree)
                name.Accept();
            else
                name.Reject("GUILD_GUILD_NAME_ERROR_2");
            Changed?.Invoke();
        }
    }

    void OnTagChanged()
    {
        tag.Value = EmojiSystem.SanitizeString(tag.Value.Trim());
        if (tag.Value.Length == TagLength)
            OnTagEdited();
        Changed?.Invoke();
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
        Changed?.Invoke();
    }
}
