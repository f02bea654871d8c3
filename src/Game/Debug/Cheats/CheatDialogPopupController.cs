/*
 * Lists the keys of the story's dialogues in a popup and plays the one that is tapped. The
 * constructor builds an empty list, and Started fills it from the definitions. A tap goes to
 * DialogSystem and leaves the popup alone; closing the panel completes it.
 */
namespace Kelvarn.Debug;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Plays any dialogue of the story. It stays open for the next.</summary>
public sealed class CheatDialogPopupController : Popup
{
    readonly ScrollList<string> dialogs;

    public CheatDialogPopupController() => Children =
    [
        new Panel
        {
            Title = "Dialogues",
            Close = OnCloseClicked,
            Children =
            [
                new Holder
                {
                    Height = 700,
                    Children =
                    [
                        dialogs = new ScrollList<string>
                        {
                            Rows = { { () => new Row(), (row, key) => row.Text = key } },
                            Tapped = OnOptionSelected,
                        },
                    ],
                },
            ],
        },
    ];

    public static void OnOptionSelected(string optionKey) => DialogSystem.Instance.RunDialog(optionKey, null);

    public void OnCloseClicked() => Complete();

    /// <summary>
    /// Ordinal order compares character codes, so it is the same in every language setting and puts
    /// "Zoo" before "abc".
    /// </summary>
    protected override void Started() =>
        dialogs.Items = [.. DefinitionSystem.Instance.GetDialogDefinitionKeys().Order(StringComparer.Ordinal)];
}
