namespace Kelvarn.Store;

using Kelvarn.Definitions;

/// <summary>Something that a player needs before he is offered a pack.</summary>
public sealed record StorePacksRequirement(string Type, string Id)
{
    public static List<StorePacksRequirement> ParseRequirementsList(Row list) =>
        [.. list.Items.Select(row => new StorePacksRequirement(row.Text("type"), row.Text("id")))];
}
