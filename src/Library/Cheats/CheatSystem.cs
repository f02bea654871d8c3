/*
 * Holds the registered categories with their options and builds the menu from them. StartSystem
 * empties the registry and lets the driver fill it, first with categories and then with options.
 * ShowCheatsFullscreen opens the popup, which calls back into GenerateCheatCategoryControllers to
 * make a heading per category and a row per option. The headings made are remembered in a list
 * until ClearGeneratedControllers removes those of the menu that is going. The registry itself
 * outlives the menus.
 */
namespace XKCore;

using Kelvarn.Cheats;
using Kelvarn.Engine;

/// <summary>
/// Supplies what the menu offers. StartSystem calls AddCheatCategories first, then AddCheatOptions.
/// </summary>
public interface ICheatSystemDriver
{
    void AddCheatCategories(CheatSystem system);

    void AddCheatOptions(CheatSystem system);
}

/// <summary>
/// Registers nothing and only logs the calls.
/// </summary>
public sealed class CheatSystemDriverDefault : ICheatSystemDriver
{
    public void AddCheatCategories(CheatSystem system) => XKDebug.Log(CheatSystem.CheatSystemTag, "AddCheatCategories");

    public void AddCheatOptions(CheatSystem system) => XKDebug.Log(CheatSystem.CheatSystemTag, "AddCheatOptions");
}

/// <summary>Knows what developers can try out, and shows it in a menu.</summary>
public sealed partial class CheatSystem : StudioSystem<CheatSystem, ICheatSystemDriver>
{
    public static readonly LogTag CheatSystemTag = new(nameof(CheatSystem));

    /// <summary>The library's own.</summary>
    public static readonly CheatCategory BuiltIn = new("BuiltIn");

    /// <summary>
    /// Keeps the order of registration, which is also the order of the headings in the menu. Keys
    /// compare by name, so two CheatCategory values with the same name are one category.
    /// </summary>
    readonly OrderedDictionary<CheatCategory, CheatCategoryModel> cheatCategories = [];
    /// <summary>
    /// The headings of whichever menus exist, told apart by their parent.
    /// </summary>
    readonly List<CheatCategoryController> cheatCategoryControllers = [];

    public static CheatSystem Instance => Kelvarn.Game.Current.Get<CheatSystem>();

    /// <summary>The menu.</summary>
    public Func<CheatOptionsFullscreenController> CheatsFullscreen { get; init; } = () => new CheatOptionsFullscreenController();

    public override void StartSystem()
    {
        // Without this, the options of an earlier start would still be there, and the driver's
        // would be refused as duplicates.
        ClearCheatLists();
        Driver.AddCheatCategories(this);
        Driver.AddCheatOptions(this);
    }

    public void ClearCheatLists() => cheatCategories.Clear();

    /// <summary>
    /// Does nothing for a category that is already there, so its description and options are kept.
    /// </summary>
    public void CreateCategory(CheatCategory category) =>
        cheatCategories.TryAdd(category, new CheatCategoryModel(category));

    /// <summary>Titles are unique within a category.</summary>
    public bool VerifyIsValidCheat(CheatCategory category, string title)
    {
        // An unknown category has no options, so it passes too; AddCheatOption creates it later.
        if (Find(category, title) is null)
            return true;
        XKDebug.LogErrorFormat(
            CheatSystemTag, "Tried to add cheat option that already exists (category: {0} title: {1})", category, title);
        return false;
    }

    /// <summary>
    /// Doesn't look for duplicates itself; call VerifyIsValidCheat first, as Add does. The category
    /// is made if need be, with an empty description.
    /// </summary>
    public void AddCheatOption(CheatOption option, CheatCategory category)
    {
        CreateCategory(category);
        option.Category = category;
        cheatCategories[category].CheatOptions.Add(option);
    }

    public void ShowCheatsFullscreen() => PopupSystem.Instance.ShowPopup(CheatsFullscreen);

    /// <summary>Makes a heading for each category, with the rows of its options below.</summary>
    public void GenerateCheatCategoryControllers(SceneObject parent)
    {
        foreach (var category in cheatCategories.Values)
        {
            var heading = category.GenerateCategoryInstance(parent);
            // Has to precede the rows: AddCheatOptionToCategory searches this list for the heading
            // and would otherwise find none.
            cheatCategoryControllers.Add(heading);
            GenerateCheatControllers(heading.CheatListContainer, category.Category);
        }
    }

    /// <summary>
    /// The category must be registered, or the lookup throws.
    /// </summary>
    public void GenerateCheatControllers(SceneObject parent, CheatCategory category)
    {
        foreach (var option in cheatCategories[category].CheatOptions)
            AddCheatOptionToCategory(category, option.GenerateCheatInstance(parent, true));
    }

    /// <summary>
    /// Only notes the row with its heading; GenerateCheatInstance has already placed it under its
    /// parent.
    /// </summary>
    public void AddCheatOptionToCategory(CheatCategory category, CheatOptionController option)
    {
        foreach (var heading in cheatCategoryControllers.Where(heading => heading.Category == category))
            heading.CheatOptions.Add(option);
    }

    /// <summary>Takes away the headings of one menu: the next may be open before it has gone.</summary>
    public void ClearGeneratedControllers(SceneObject parent)
    {
        // Copied with ToList, because the loop removes from the list that it would otherwise be
        // walking through.
        foreach (var heading in cheatCategoryControllers.Where(heading => heading.Object.Parent == parent).ToList())
        {
            heading.Object.Destroy();
            cheatCategoryControllers.Remove(heading);
        }
    }

    /// <summary>
    /// Null when either the category or the title is unknown. Titles must match exactly, so "Jump"
    /// and "jump" are two options.
    /// </summary>
    CheatOption? Find(CheatCategory category, string title) =>
        cheatCategories.GetValueOrDefault(category)?.CheatOptions.Find(option => option.Title == title);
}
