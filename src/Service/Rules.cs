namespace Kelvarn.Service;

using Kelvarn.Definitions;
using Kelvarn.Service.Content;

/// <summary>The numbers that the world is played by, the same that its players' clients have.</summary>
public sealed class Rules(Tables tables)
{
    public Tables Tables { get; private set; } = tables;

    /// <summary>How items come back and how many players can hold. What isn't among them does neither.</summary>
    public IReadOnlyDictionary<string, ItemTuning> Items { get; set; } = new Dictionary<string, ItemTuning>();

    /// <summary>From now on the world is played by these. Only on its own thread.</summary>
    public void Change(Rules to) => (Tables, Items) = (to.Tables, to.Items);

    /// <summary>The rules in the content that players get. Without content there are none.</summary>
    public static Rules Load(string dataFolder)
    {
        using var content = new ContentStore(Path.Combine(dataFolder, "service"));
        if (content.Current is not { } catalogue)
            return new Rules(new Tables());
        var tables = Tables.Load(catalogue.OpenTables("tuning"));
        tables.Guild.Load(catalogue.OpenTables(GuildDefinitions.TuningGuildPackage));
        return new Rules(tables) { Items = ItemTuning.ReadAll(catalogue.OpenTables("inventory").Read("items").Fields) };
    }
}
