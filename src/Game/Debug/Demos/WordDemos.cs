/*
 * Shows two text services: emoji set into paragraphs, and words masked in typed text. The emoji
 * panel adds its EmojiSystem and the empty paragraphs in the constructor and fills them in
 * Started. The mask panel does nothing until its button is tapped, then sends the field's value
 * through WordFilter and puts the result into a row.
 */
namespace Kelvarn.Debug;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Texts with emoji: alone, in a run, joined, and at the end of lines.</summary>
sealed class EmojiSystemTestController : DemoPart
{
    /// <summary>
    /// The third and fourth hold the same four people, but only the fourth binds them with
    /// zero-width joiners, which makes them one grapheme instead of four.
    /// </summary>
    static readonly string[] texts =
    [
        "1. This is a string with some normal 'dingbat' characters. ¥¥¥¥¥ <- those are Japanese Yen characters, señor!",
        "2. Emoji chars with 🍆👨👨👧👦 spaces.",
        "3. Run of single emoji: 👨👨👦👦",
        "4. Grapheme version: 👨‍👨‍👦‍👦",
        "5. This is a run-on text sentence with lots of emoji 😃 This text will just keep going and going ♾️ and going for a long "
            + "time 😃! Thanks for looking at this text. Here is a complex grapheme to wrap this up: 🕵️‍♀️ Thank you for your support.",
    ];

    readonly EmojiSystem emoji = new();
    /// <summary>
    /// One for each text and in the same order, since Zip in Started pairs them by position.
    /// </summary>
    readonly Paragraph[] labels = [.. texts.Select(_ => new Paragraph())];

    public EmojiSystemTestController() : base("EMOJI") => AddChildren([emoji, .. labels]);

    protected override void Started()
    {
        foreach (var (label, text) in labels.Zip(texts))
            emoji.SetText(text, label);
    }
}

/// <summary>Covers words that nobody shall read.</summary>
sealed class ProfanityTestController : DemoPart
{
    static readonly string[] profaneWords = ["Test1", "Test2", "Test3"];

    readonly TextField inputField = new("test1, Test2 and TEST3") { Name = "Words" };
    readonly Row outputField = new();

    public ProfanityTestController() : base("MASK") => AddChildren(inputField, Button("Process", OnProcess), outputField);

    /// <summary>
    /// Covering comes first, on the text as typed; Markup.Plain gets the masked text, and its
    /// result replaces what the row showed before.
    /// </summary>
    public void OnProcess() => outputField.Text = Markup.Plain(WordFilter.Cover(inputField.Value, profaneWords, '*'));
}
