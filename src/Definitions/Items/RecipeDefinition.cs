namespace Kelvarn.Definitions;

/// <summary>What goes in and what comes out: a cost, a craft or a reward.</summary>
public sealed class RecipeDefinition(Row row)
{
    public IReadOnlyList<RecipeComponent> Input { get; } = [.. row["input"].Items.Select(RecipeComponent.Read)];
    public IReadOnlyList<RecipeComponent> Output { get; } = [.. row["output"].Items.Select(RecipeComponent.Read)];
    public IReadOnlyDictionary<string, int> Requisites { get; } =
        row["reqs"].EntriesOrNone.ToDictionary(entry => entry.Key, entry => entry.Value.AsInt());

    /// <summary>What it costs in the currency that is bought with money.</summary>
    public long GetInputHardCurrencyCost(Tables tables) => Input
        .Where(component => tables.InventoryItems.Get(component.Id)?.IsHardCurrency() == true)
        .Sum(component => component.Count);
}

public static class RecipeDefinitionExtensions
{
    /// <summary>The first tank blueprint that comes out, which screens show before all else.</summary>
    public static RecipeComponent? GetPremierReward(this RecipeDefinition? recipe) =>
        recipe?.Output.FirstOrDefault(component => component.Id.Contains("BPTank"));
}

/// <summary>One thing that goes into a recipe or comes out.</summary>
public sealed record RecipeComponent(string Id, string Type, long Count)
{
    public const string Key_type_item = "item";
    public const string Key_type_hero_part = "hero_part";
    public const string Key_type_open_crate = "open_crate";
    public const string Key_type_crate = "crate";
    public const string Key_guild_gift = "guild_gift";
    public const string Key_type_troop = "troop_contract";

    /// <summary>Every type, with the table in which a thing of it has its row.</summary>
    static readonly Dictionary<string, string> tables = new()
    {
        [Key_type_item] = "inventoryItems",
        [Key_type_hero_part] = "heroes_parts",
        [Key_type_troop] = "troops",
        [Key_type_crate] = "rewardBundles",
        [Key_type_open_crate] = "rewardBundles",
        [Key_guild_gift] = "rewardBundles",
    };

    public bool IsCrate => Type is Key_type_open_crate or Key_type_crate;

    public static RecipeComponent Read(Row row) =>
        new(row.Link("id", TableOf(row.Text("type"))), TypeOf(row), row.Long("count"));

    /// <summary>What kind of thing a row brings.</summary>
    public static string TypeOf(Row row) => row.OneOf("type", tables.Keys);

    public static string TableOf(string type) => tables.GetValueOrDefault(type, tables[Key_type_item]);

    public InventoryItem AsInventoryItem() => new(Id, Count, 0);
}
