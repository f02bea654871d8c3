namespace Kelvarn.UI;

using System.Globalization;
using Kelvarn.Content;
using Kelvarn.Engine;
using QVCore;

/// <summary>Asks the player before it has the device unlocked, and takes Arabic digits where numbers belong.</summary>
public class KelvInputField(Text? hint = null) : QVInputField(hint)
{
    /// <summary>Makes the question; without one the standard message asks.</summary>
    public Func<KeyboardWorkaroundPopupController>? KeyboardWorkaroundPopupTemplate { get; init; }

    public static bool IsArabicDigit(char character) => character is >= '\u0660' and <= '\u0669';

    /// <summary>The digits of any script as 0 to 9, without whatever stands between them.</summary>
    public static string ToEnglishNumber(string value) => string.Concat(WithEnglishDigits(value).Where(char.IsAsciiDigit));

    /// <summary>The same text with the digits of any script as 0 to 9.</summary>
    public static string WithEnglishDigits(string value) =>
        string.Concat(value.Select(letter => char.IsDigit(letter) ? (char)('0' + char.GetNumericValue(letter)) : letter));

    /// <summary>The number in it, in the digits of whatever script; nothing while there is none.</summary>
    public int? Number
    {
        get => int.TryParse(ToEnglishNumber(Value), CultureInfo.InvariantCulture, out var number) ? number : null;
        set => Value = value?.ToString(CultureInfo.InvariantCulture) ?? "";
    }

    protected override void BeginSoftKeyboardWorkaround()
    {
        if (KeyboardWorkaroundPopupTemplate is { } template)
            PopupSystem.Instance.ShowSystemPopup(template()).OkCallback += base.BeginSoftKeyboardWorkaround;
        else
            PopupSystem.Instance.ShowStandardPopup(
                "UNLOCK_HOMESCREEN_PROMPT_TITLE",
                "UNLOCK_HOMESCREEN_PROMPT_BODY",
                false,
                okCallback: base.BeginSoftKeyboardWorkaround);
    }

    /// <summary>Arabic is joined and read from the right while it is typed, too.</summary>
    protected override (string Text, bool IsTurned) Draw(string text) =>
        ArabicTextAdapter.ContainsArabic(text) ? (ArabicTextAdapter.Transform(text, alreadyChecked: true), true) : (text, false);

    /// <summary>No digit goes before a minus.</summary>
    protected override char Accept(string text, int at, char typed) =>
        IsNumeric && IsArabicDigit(typed) && (at > 0 || !text.StartsWith('-')) ? typed : base.Accept(text, at, typed);
}
