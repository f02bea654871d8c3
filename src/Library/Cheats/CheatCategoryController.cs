/*
 * Keeps a category's options as data and builds the foldable heading that shows them.
 * CheatCategoryModel holds what was registered with CheatSystem, and GenerateCategoryInstance
 * turns it into a CheatCategoryController under a given parent. The rows come afterwards:
 * CheatSystem puts them below CheatListContainer and notes them in the heading's CheatOptions.
 * Folding only switches which parts are active, so the rows needn't be made again.
 */
namespace XKCore;

using Kelvarn.Cheats;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A heading in the menu, and the options under it.</summary>
public sealed class CheatCategoryModel(CheatCategory category)
{
    public string Title => Category.Name;

    public string Description { get; set; } = "";

    public CheatCategory Category => category;

    public List<CheatOption> CheatOptions { get; } = [];

    /// <summary>Makes the heading.</summary>
    public Func<CheatCategoryController> CheatCategoryController { get; init; } = () => new CheatCategoryController();

    /// <summary>
    /// Copies the texts as they stand now; a description set on the model later doesn't reach a
    /// heading already made.
    /// </summary>
    public CheatCategoryController GenerateCategoryInstance(SceneObject parent)
    {
        var heading = Stage.Current.Instantiate(CheatCategoryController, parent);
        (heading.Category, heading.Title, heading.Description) = (Category, Title, Description);
        return heading;
    }
}

/// <summary>A heading that folds its options out and away again.</summary>
public sealed class CheatCategoryController : VerticalLayout
{
    readonly ActionButton maximize;
    readonly ActionButton minimize;
    readonly VerticalLayout cheatList;
    readonly Paragraph description;
    readonly VerticalLayout container;

    /// <summary>
    /// Starts folded: the list is inactive and only the button that opens it shows.
    /// </summary>
    public CheatCategoryController()
    {
        Spacing = 6;
        AddChildren(
            maximize = new ActionButton(Tone.Grey) { Name = "Maximize", Icon = "more", Clicked = OnMaximize },
            cheatList = new VerticalLayout
            {
                Name = "Cheats",
                Active = false,
                Spacing = 6,
                Children =
                [
                    minimize = new ActionButton(Tone.Grey) { Name = "Minimize", Icon = "less", Clicked = OnMinimize },
                    description = new Paragraph("", TextKind.Caption) { IsQuiet = true, Active = false },
                    container = new VerticalLayout { Spacing = 6 },
                ],
            });
    }

    public CheatCategory Category { get; set; }

    public string Title
    {
        get => maximize.Label.Text;
        // Either button can be the one on show, so both carry the title.
        set => maximize.Label = minimize.Label = value;
    }

    public string Description
    {
        get => description.Phrase.Text;
        set
        {
            description.Phrase = value;
            // An empty description is switched off, not shown as a blank line.
            description.Active = value.Length > 0;
        }
    }

    /// <summary>
    /// Only a record: a row's place on the screen comes from the parent it was instantiated under.
    /// </summary>
    public List<CheatOptionController> CheatOptions { get; } = [];

    public SceneObject CheatListContainer => container.Object;

    public void OnMaximize() => (cheatList.Active, maximize.Active) = (true, false);

    public void OnMinimize() => (cheatList.Active, maximize.Active) = (false, true);
}
