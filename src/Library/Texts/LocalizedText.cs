namespace XKCore;

using Kelvarn.Engine;
using Lingrel;

/// <summary>
/// A text that follows its key through every change of language. Where it stands at one side of its box, that is always the side
/// where reading begins, unless <see cref="Lingrel.LocalizedText.IgnoreLocalizationAligment"/> says otherwise.
/// </summary>
public class LocalizedText(Phrase phrase = default) : Lingrel.LocalizedText(phrase)
{
    /// <summary>Empty while it says words of its own.</summary>
    public string Key
    {
        get => Phrase.IsKey ? Phrase.Text : "";
        set => Phrase = Phrase.Key(value, [.. Parameters]);
    }

    protected override LanguageSettings? Settings => Localization.Instance;

    /// <summary>Puts one more value into the text.</summary>
    public void AddParameter(object? value)
    {
        Parameters.Add(value);
        OnLocalize();
    }

    /// <summary>For those that are added next: what can be read stays until then.</summary>
    public void ClearParameters() => Parameters.Clear();

    protected override bool Mirrors(LanguageDirection direction) =>
        Align is Anchor.TopRight or Anchor.Right or Anchor.BottomRight != (direction == LanguageDirection.RightToLeft);
}
