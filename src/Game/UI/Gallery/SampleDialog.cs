/*
 * Loads a short sample dialogue into the dialogue table and runs it at once by its key.
 */
namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using MessagePack;

/// <summary>Two heroes who talk to each other in the gallery.</summary>
static class SampleDialog
{
    const string Key = "sample";

    /// <summary>
    /// The outer name has to equal Key, under which Run asks for the dialogue.
    /// </summary>
    const string Lines = """
        {"sample": [
          {"hero_name": "HERO_ANVIL", "position": "right", "localizationKey": "TIP_2", "character": {"Main": "Hero-Anvil"}, "effect": []},
          {"hero_name": "HERO_SPARROW", "position": "left", "localizationKey": "TIP_1", "character": {"Main": "Hero-Sparrow"}, "effect": []},
          {"hero_name": "HERO_ANVIL", "position": "right", "localizationKey": "TIP_3", "character": {"Main": "Hero-Anvil"}, "effect": []}]}
        """;

    public static void Run()
    {
        var tables = DefinitionSystem.Instance.Tables;
        // The rows are turned from JSON into MessagePack for the reader, and loaded before
        // RunDialog looks for them.
        tables.Dialogs.Load(new TuningReader(_ => new MemoryStream(MessagePackSerializer.ConvertFromJson(Lines))), tables);
        DialogSystem.Instance.RunDialog(Key, null);
    }
}
