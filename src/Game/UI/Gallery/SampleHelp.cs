/*
 * Adds a sample help page and a letter that refers to it to the game's definition tables, and
 * opens that letter in the inbox. Add has to run before ShowLetter or anything that asks for Key,
 * since both find their content in those tables by name.
 */
namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Inbox;
using Kelvarn.Systems;
using MessagePack;
using Quorvel.App;
using Mail = Kelvarn.Player.Mail;

/// <summary>Brings a help page for the gallery that has something of everything, and a letter that shows it.</summary>
static class SampleHelp
{
    /// <summary>
    /// The same word is the outer name in Page and the information_template in Letter; all three
    /// have to change together.
    /// </summary>
    public const string Key = "sample_help";

    const string Page = """
        {"sample_help": [
          {"section_title": "DAILY_MISSIONS_HELP_POINTS", "section": [
            {"type": "text", "text": "DAILY_MISSIONS_HELP_POINTS_TEXT"},
            {"type": "table", "rows": [
              ["DAILY_MISSIONS_HELP_CRATE", "DAILY_MISSIONS_HELP_NEEDED"],
              ["DAILY_MISSIONS_HELP_SUPPLY", "DAILY_MISSIONS_HELP_SUPPLY_POINTS"],
              ["DAILY_MISSIONS_HELP_WEAPON", "DAILY_MISSIONS_HELP_WEAPON_POINTS"]]}]},
          {"section_title": "DAILY_MISSIONS_HELP_RESET", "section": [
            {"type": "text", "text": "DAILY_MISSIONS_HELP_RESET_TEXT", "color": "orange"},
            {"type": "bullets", "items": [
              {"type": "text", "text": "DAILY_MISSIONS_HELP_POINTS"},
              {"type": "text", "text": "DAILY_MISSIONS_HELP_RESET_TEXT"}]},
            {"type": "image", "image_type": "hero", "image_name": "Hero-Drummer", "width": 240, "height": 240}]}]}
        """;

    const string Letter = """
        {"sample_letter": {"title_localization_key": "DAILY_MISSIONS_HELP_POINTS", "type": "info", "information_template": "sample_help"}}
        """;

    public static void Add()
    {
        var tables = DefinitionSystem.Instance.Tables;
        tables.Information.Load(Read(Page), tables);
        tables.Mails.Load(Read(Letter), tables);
    }

    public static void ShowLetter()
    {
        var inbox = new InboxFullscreenController();
        FullscreenSystem.Instance?.ShowFullscreen(inbox);
        // The map and the list are empty because the letter's type leads to its content:
        // "sample_letter" is the name that Letter defines.
        inbox.Show(
            new Mail(0, "0", MailDefinition.InfoMailType, "sample_letter", Manager.ServerNowUtc, -1, true, []),
            new MsgPackMap(),
            [],
            InboxFullscreenController.InboxType.Info);
    }

    /// <summary>
    /// The reader ignores what it is asked for and gives a fresh stream of the same rows, turned
    /// from JSON into MessagePack.
    /// </summary>
    static TuningReader Read(string rows) => new(_ => new MemoryStream(MessagePackSerializer.ConvertFromJson(rows)));
}
