namespace Kelvarn.UI;

using Kelvarn.Crates.Serialization;
using Kelvarn.Engine;

/// <summary>A list whose tiles come in one after the other, each with its sound. Until all are there it can't be scrolled.</summary>
public sealed class RewardsListController : Element
{
    const string ItemPool = "item";

    readonly InfinityVerticalScrollRect troopScrollRect;
    readonly Dictionary<int, RewardsItem> visibleItems = [];
    readonly InfinityScrollHandlerDelegate handler;
    IReadOnlyList<CrateRewardItem> stackedRewards = [];
    bool animationComplete;

    public RewardsListController()
    {
        handler = new InfinityScrollHandlerDelegate { OnItemAddedEvent = OnItemAdded, OnItemRemovedEvent = OnItemRemoved };
        AddChildren(troopScrollRect = new InfinityVerticalScrollRect(
            new GridLayout { Columns = 3, Cell = new(0, 172), Spacing = 8, Padding = new Edges(0, 0, 14, 0) })
        {
            Place = Place.Fill,
            Scrollbar = new ListBar(),
            handler = handler,
            poolsDefinitions = [new(ItemPool, () => new RewardsItem())],
        });
    }

    /// <summary>Comes when all that can be seen has come in.</summary>
    public required Action OnCompleteAnimationItems { get; init; }

    public void Load(CrateRewards rewards)
    {
        (stackedRewards, animationComplete) = (rewards.Stack(), false);
        troopScrollRect.totalCount = stackedRewards.Count;
        troopScrollRect.RefillCells();
    }

    /// <summary>Begins to show them.</summary>
    public void Reveal()
    {
        troopScrollRect.Enabled = false;
        Reveal(0);
    }

    InfinityPoolObject OnItemAdded(Func<string, InfinityPoolObject> getObjectFromPool, int index)
    {
        var cell = getObjectFromPool(ItemPool);
        var tile = cell.Object.Find<RewardsItem>()!;
        tile.Index = index;
        tile.Load(stackedRewards[index]);
        if (animationComplete)
            tile.SetVisible();
        else
            tile.Hide();
        visibleItems[index] = tile;
        return cell;
    }

    void OnItemRemoved(SceneObject cell)
    {
        if (cell.Find<RewardsItem>() is { } tile)
            visibleItems.Remove(tile.Index);
    }

    void Reveal(int index)
    {
        if (!IsAlive)
            return;
        if (!visibleItems.TryGetValue(index, out var tile) || !tile.IsAlive)
        {
            (troopScrollRect.Enabled, animationComplete) = (true, true);
            OnCompleteAnimationItems();
            return;
        }
        tile.ShowAnimation(() => Reveal(index + 1));
        stackedRewards[index].PlaySound();
    }
}
