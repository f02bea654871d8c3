namespace Kelv.Systems;

using System.Globalization;
using System.Text;
using Kelvarn;
using Kelvarn.Alliance;
using Kelvarn.Engine;

/// <summary>Shows emoji in texts as pictures, each over a wide gap that is left for it.</summary>
public sealed class EmojiSystem : Component
{
    /// <summary>The gap in the place of an emoji.</summary>
    public const char emQuad = '\u2001';

    /// <summary>Makes one emoji of several.</summary>
    public const char zwjChar = '\u200D';

    /// <summary>From here on there may be emoji.</summary>
    public const char asciiCharMin = EmojiPicture.FirstUnit;

    /// <summary>Stands behind an emoji and shows nothing itself.</summary>
    public const char variationSelector = '\uFE0F';

    /// <summary>Lists show the same texts again and again.</summary>
    const int MostKnown = 500;

    readonly StringBuilder emojiStringBuilder = new(), strEmojiRun = new();
    readonly Dictionary<string, EmojiText?> known = [];

    /// <param name="idxEmoji">Where its gap stands in the processed text.</param>
    /// <param name="strEmoji">The emoji as it was written.</param>
    public readonly record struct EmojiPositionData(int idxEmoji, string strEmoji);

    /// <summary>A text with gaps for its emoji.</summary>
    sealed record EmojiText(string Text, IReadOnlyList<EmojiPositionData> Emoji);

    public static EmojiSystem Instance => Game.Current.Find<EmojiSystem>()
        ?? throw new InvalidOperationException("[EmojiSystem] object does not exist in the current scene.");

    /// <summary>Those that it can draw.</summary>
    public EmojiData EmojiData
    {
        get => field ??= EmojiData.Shipped;
        init;
    }

    public bool HasEmoji(string text) => GatherEmoji(text) is not null;

    /// <summary>For names: without emoji, whether or not they can be drawn, and without marks that nobody sees.</summary>
    public static string SanitizeString(string text) => string.Concat(text.EnumerateRunes().Where(IsText));

    /// <summary>A country's flag, for instance, by the code in its row.</summary>
    public Sprite? GetEmojiSpriteFromUnicode(string code) => EmojiData.GetSpriteFromUnicode(code.ToLowerInvariant());

    public Sprite? GetEmojiSpriteFromUTF16(string emoji) => EmojiData.GetSpriteFromUTF16(emoji);

    /// <summary>Has a label show a text, its emoji as pictures.</summary>
    /// <param name="mark">Adds tags to the text before it is shown.</param>
    public void SetText(string text, Text label, Func<string, string>? mark = null)
    {
        if (!known.TryGetValue(text, out var found))
        {
            if (known.Count == MostKnown)
                known.Clear();
            known[text] = found = GatherEmoji(text) is { } emoji ? new EmojiText(emojiStringBuilder.ToString(), emoji) : null;
        }
        var places = label.Object.Find<EmojiPlaces>();
        var shown = found?.Text ?? text;
        label.Value = mark?.Invoke(shown) ?? shown;
        if (found is not null)
            (places ?? label.Object.Add(new EmojiPlaces(label))).Show(found.Emoji, EmojiData);
        else
            places?.Show([], EmojiData);
    }

    /// <summary>Finds the emoji in a text; nothing when there are none.</summary>
    public List<EmojiPositionData>? GatherEmoji(string text)
    {
        emojiStringBuilder.Clear();
        strEmojiRun.Clear();
        List<EmojiPositionData>? found = null;
        foreach (var unit in text)
        {
            if (unit is zwjChar or >= asciiCharMin and not variationSelector)
            {
                strEmojiRun.Append(unit);
                continue;
            }
            EndRun(ref found);
            emojiStringBuilder.Append(unit);
        }
        EndRun(ref found);
        return found;
    }

    protected override void Created() => Game.Current.Set(this);

    protected override void Destroyed() => Game.Current.Remove(this);

    /// <summary>Quotes, dashes and the letters of all languages are text. What no table of characters knows yet is a newer emoji.</summary>
    static bool IsText(Rune character) => character.Value < asciiCharMin
        ? character.Value != zwjChar
        : character.Value != variationSelector && Rune.GetUnicodeCategory(character) is not (
            UnicodeCategory.OtherSymbol or UnicodeCategory.ModifierSymbol or UnicodeCategory.EnclosingMark
            or UnicodeCategory.Format or UnicodeCategory.OtherNotAssigned);

    /// <summary>Takes the longest emoji each time. Whatever begins none is text: dashes, quotes, the letters of Asia.</summary>
    void EndRun(ref List<EmojiPositionData>? found)
    {
        if (strEmojiRun.Length == 0)
            return;
        var run = strEmojiRun.ToString();
        strEmojiRun.Clear();
        for (var at = 0; at < run.Length;)
        {
            var length = Math.Min(run.Length - at, EmojiData.LongestEmoji);
            while (length > 0 && !EmojiData.UTF16Exists(run.Substring(at, length)))
                length--;
            if (length == 0)
            {
                emojiStringBuilder.Append(run[at++]);
                continue;
            }
            (found ??= []).Add(new(emojiStringBuilder.Length, run.Substring(at, length)));
            emojiStringBuilder.Append(emQuad);
            at += length;
        }
    }
}
