namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using MessagePack;

/// <summary>Brings a help page for the gallery that has something of everything.</summary>
static class SampleHelp
{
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
              {"type": "text", "text": "DAILY_MISSIONS_HELP_RESET_TEXT"}]}]}]}
        """;

    public static void Add()
    {
        var tables = DefinitionSystem.Instance.Tables;
        tables.Information.Load(new TuningReader(_ => new MemoryStream(MessagePackSerializer.ConvertFromJson(Page))), tables);
    }
}
