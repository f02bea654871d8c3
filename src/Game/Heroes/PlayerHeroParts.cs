namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>The parts that the player has for his heroes, and who could use them.</summary>
public sealed class PlayerHeroParts
{
    /// <summary>How many crafts may lie between a part and what it ends up in.</summary>
    const int MaxDepthLevel = 3;

    readonly Dictionary<string, long> heroParts = [];

    static Tables Tables => DefinitionSystem.Instance.Tables;

    static PlayerHeroes Heroes => PlayerSystem.Instance.PlayerHeroes;

    public void UpdateHeroParts()
    {
        heroParts.Clear();
        foreach (var (key, part) in Manager.LocalPlayer.Read<PartStock>().Parts)
            heroParts.Add(key, part.Count);
    }

    /// <summary>How many he has of each.</summary>
    public IReadOnlyDictionary<string, long> GetAllAvailableParts() => heroParts;

    public long GetAvailableHeroPartsCount(string partType) => heroParts.GetValueOrDefault(partType);

    /// <summary>How much he has of something that goes into parts: other parts, or items.</summary>
    public long CountMaterial(string key) => Tables.HeroParts.ContainsKey(key)
        ? GetAvailableHeroPartsCount(key)
        : PlayerSystem.Instance.PlayerInventory.GetItemCount(key);

    /// <summary>Whether he has all that it takes to make the part.</summary>
    public bool CheckCraftRequirements(string partKey) =>
        Tables.HeroParts.Find(partKey) is { Recipe.Length: > 0 } part && part.CheckCraftRequirements(Tables, CountMaterial);

    /// <summary>How often he could make it with what he has.</summary>
    public int CheckCraftCount(string partKey) =>
        Tables.HeroParts.Find(partKey) is { Recipe.Length: > 0 } part ? part.CheckCraftCount(Tables, CountMaterial) : 0;

    /// <summary>Whether one part goes into another, directly or by way of parts between them.</summary>
    /// <param name="depth">1 for whoever asks.</param>
    public bool IsRequiredToCraft(string partKey, string partToCraftKey, int depth) =>
        depth <= MaxDepthLevel
        && FindRecipe(partToCraftKey) is { } recipe
        && recipe.Input.Any(input => input.Id == partKey || IsRequiredToCraft(partKey, input.Id, depth + 1));

    /// <summary>The heroes with an empty slot for the part.</summary>
    public List<PlayerHeroData> GetEquippableHeroes(HeroPartDefinition heroPartDef) =>
        [.. Heroes.HeroesByDefinitionKey.Values.Where(hero => FindOpenSlots(hero).Any(slot => slot.Part == heroPartDef.Key))];

    /// <summary>The empty slots for the part of each hero who is at hand, by the key of the hero's definition.</summary>
    public Dictionary<string, List<int>> GetEquippableHeroSlots(HeroPartDefinition heroPartDef) => Heroes.Heroes
        .Select(hero => (hero.DefinitionKey, Slots: FindOpenSlots(hero)
            .Where(slot => slot.Part == heroPartDef.Key).Select(slot => slot.Index).ToList()))
        .Where(hero => hero.Slots.Count > 0)
        .ToDictionary();

    /// <summary>The heroes that lack the part, or something that is made of it.</summary>
    public List<PlayerHeroData> GetInterestedHeroes(HeroPartDefinition heroPartDef) =>
    [
        .. Heroes.HeroesByDefinitionKey.Values.Where(hero => FindOpenSlots(hero).Any(slot =>
            slot.Part == heroPartDef.Key || IsRequiredToCraft(heroPartDef.Key, slot.Part, 1))),
    ];

    /// <summary>A lesson begins with these.</summary>
    public void ApplyInventoryParts(IEnumerable<InventoryItem> inventory)
    {
        heroParts.Clear();
        foreach (var item in inventory)
        {
            Log.Info("Apply hero parts");
            heroParts[item.ItemName] = item.Count;
        }
    }

    public void RemovePart(string partKey)
    {
        if (heroParts.TryGetValue(partKey, out var count))
            heroParts[partKey] = Math.Max(count - 1, 0);
    }

    /// <summary>The slots that a hero has still to fill. Those who only defend the base wear nothing.</summary>
    internal static IEnumerable<(int Index, string Part)> FindOpenSlots(PlayerHeroData hero)
    {
        if (hero.IsDefenseOnly() || Tables.HeroCollections.Get(hero.CollectionDefinitionKey) is not { } collection)
            return [];
        var filled = hero.Collection.Parts;
        return collection.Parts.Index().Where(slot => slot.Index < filled.Count && !filled[slot.Index]);
    }

    static RecipeDefinition? FindRecipe(string partKey) =>
        Tables.HeroParts.Find(partKey) is { Recipe.Length: > 0 } part ? Tables.Recipes.Get(part.Recipe) : null;
}
