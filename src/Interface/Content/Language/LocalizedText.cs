namespace Lingrel;

using System.Numerics;
using Kelvarn;
using Kelvarn.Content;
using Kelvarn.Engine;

/// <summary>
/// A text that follows its key through every change of language, until it is given words of its own. Whatever it says, Arabic is
/// joined and reads from the right.
/// </summary>
public class LocalizedText : Text, ILocalize
{
    string rawValue = "";
    string key = "";
    bool isKeyInCapitals;
    Vector2 brokenFor;

    // Few texts have anybody who listens.
    Event<LocalizedText>? languageChanged;

    public LocalizedText(Phrase phrase = default) => Phrase = phrase;

    /// <summary>Words of its own, or the key that it follows with the values in its text.</summary>
    public Phrase Phrase
    {
        get
        {
            if (key.Length == 0)
                return rawValue;
            var phrase = Phrase.Key(key, [.. Parameters]);
            return isKeyInCapitals ? phrase.InCapitals : phrase;
        }

        set
        {
            if (!value.IsKey)
            {
                Value = value.ToString();
                return;
            }
            (key, isKeyInCapitals) = (value.Text, value.IsInCapitals);
            Parameters.Clear();
            Parameters.AddRange(value.Values ?? []);
            OnLocalize();
        }
    }

    /// <summary>The text as it was looked up or set, in the order in which it is read aloud.</summary>
    public override string Value
    {
        get => rawValue;
        set
        {
            if (value == rawValue)
                return;
            // From now on it says this, whatever the language.
            key = "";
            Show(value);
        }
    }

    /// <summary>The text in the order of its letters on the screen, to which <see cref="Text.PlaceOf"/> refers.</summary>
    public string Drawn => base.Value;

    /// <summary>Keeps its side of the box in languages read from the right.</summary>
    public bool IgnoreLocalizationAligment { get; init; }

    /// <summary>For titles, whatever their texts are elsewhere.</summary>
    public bool InCapitals
    {
        get;
        init
        {
            field = value;
            Show(rawValue);
        }
    }

    /// <summary>Another language was chosen; the text is about to be taken anew, with all that it names.</summary>
    public Event<LocalizedText> OnLanguageChanged => languageChanged ??= new();

    public void OnLocalizeLanguageChanged()
    {
        languageChanged?.Raise(this);
        OnLocalize();
    }

    public void OnLocalize()
    {
        if (key.Length > 0)
        {
            var text = Settings?.Fill(key, Parameters.ToArray()) ?? string.Format(LanguageSettings.KeyNotFound, key);
            Show(isKeyInCapitals ? Markup.ToUpper(text) : text);
        }
        IsMirrored = !IgnoreLocalizationAligment && Settings is { } settings && Mirrors(settings.SelectedLanguageDirection);
    }

    /// <summary>Whose languages it follows.</summary>
    protected virtual LanguageSettings? Settings => Localization.Instance;

    /// <summary>The values in the text of its key.</summary>
    protected List<object?> Parameters { get; } = [];

    /// <summary>Whether it changes sides in a language that is read this way.</summary>
    protected virtual bool Mirrors(LanguageDirection direction) => direction == LanguageDirection.RightToLeft;

    protected override void Created() => OnLocalize();

    protected override void SizeChanged()
    {
        base.SizeChanged();
        if (Wraps && brokenFor != Box.ActualSize && ArabicTextAdapter.ContainsArabic(rawValue))
            Show(rawValue);
    }

    void Show(string text)
    {
        rawValue = text;
        if (InCapitals)
            text = Markup.ToUpper(text);
        Unbroken = null;
        var isArabic = ArabicTextAdapter.ContainsArabic(text);
        // In a language read from the left, the pieces of a line keep its order.
        EndsLeft = isArabic && !(MixedLine.IsIn(text) && Settings?.SelectedLanguageDirection != LanguageDirection.RightToLeft);
        base.Value = EndsLeft ? TurnWhole(text) : isArabic ? TurnPieces(text) : text;
    }

    string TurnPieces(string text) => string.Concat(
        MixedLine.Split(text).Select(
            piece => piece.IsMarked && ArabicTextAdapter.ContainsArabic(piece.Text) ? TurnWhole(piece.Text) : piece.Text));

    string TurnWhole(string text)
    {
        List<PlacedTag> tags = [];
        var turned = ArabicMarkupAdapter.ContainsMarkupTags(text)
            ? ArabicMarkupAdapter.TransformTextWithMarkup(text, tags)
            : null;
        if (turned is null)
        {
            tags.Clear();
            turned = ArabicTextAdapter.Transform(text, alreadyChecked: true);
        }
        if (Wraps && Object.Stage is not null)
        {
            brokenFor = Box.ActualSize;
            Unbroken = EndsLeft ? ArabicTextAdapter.JoinLamAlef(turned) : null;
            turned = new RightToLeftLines(tags, line => CountLines(ArabicTextAdapter.JoinLamAlef(line), brokenFor)).Break(turned);
        }
        else if (turned.Contains('\n'))
        {
            // Turned as a whole, the last line would stand first.
            turned = new RightToLeftLines(tags, static line => line.AsSpan().Count('\n') + 1).Break(turned);
        }
        turned = ArabicTextAdapter.JoinLamAlef(turned);
        return string.Create(turned.Length, turned, static (mirrored, from) =>
        {
            for (var i = 0; i < from.Length; i++)
                mirrored[i] = from[i] switch { '[' => ']', ']' => '[', var other => other };
        });
    }
}
