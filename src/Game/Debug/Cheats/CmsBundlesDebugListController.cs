/*
 * Lists the loaded content bundles in a closable frame. The rows are fetched in Started, not in
 * the constructor, and nothing here refreshes them afterwards.
 */
namespace Kelvarn.Debug;

using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>The bundles of content that are open, each with the number of its users.</summary>
public sealed class CmsBundlesDebugListController : Fullscreen
{
    readonly ScreenFrame frame;
    readonly ScrollList<string> bundles;

    public CmsBundlesDebugListController() => Children =
    [
        frame = new ScreenFrame
        {
            Icon = "code",
            Title = "Bundles",
            Close = OnCloseClicked,
            Children = [bundles = new ScrollList<string> { Rows = { { () => new Row(), (row, text) => row.Text = text } } }],
        },
    ];

    public void OnCloseClicked() => Close();

    protected override void Started()
    {
        bundles.Items = AssetSystem.Instance.GetLoadedCMSBundlesDebugData();
        // Counted only after Items is set, and appended to the title already there: twelve rows
        // turn "Bundles" into "Bundles:12".
        frame.Title = $"{frame.Title}:{bundles.Count}";
    }
}
