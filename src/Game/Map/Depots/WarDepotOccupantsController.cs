namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The lanes of a depot, with who holds each. One of them is chosen.</summary>
public sealed class WarDepotOccupantsController : Content
{
    readonly OccupyingForceItemController[] nodes =
        [.. Enumerable.Range(0, WarDepotData.WarDepotNodes).Select(lane => new OccupyingForceItemController { Name = $"Lane{lane}" })];

    readonly ActionButton next;
    Action<int>? nodeClicked;
    bool hiddenArrows;
    WarDepotData warDepotData = null!;
    int selectedNode = -1;

    public WarDepotOccupantsController() => AddChildren(new VerticalLayout
    {
        Place = Engine.Place.Fill,
        Spacing = 10,
        Children =
        [
            new HorizontalLayout { Spacing = 6, Height = OccupyingForceItemController.Tall, Children = nodes },
            next = new ActionButton(Tone.Grey)
            {
                Name = "OwnSquad", Label = Phrase.Key("WAR_DEPOT_OWN_SQUAD"), Icon = "forward", Clicked = () => NextClicked?.Invoke(), Active = false,
            },
        ],
    });

    /// <summary>Leads to the player's squad, when he has one here.</summary>
    public Action? NextClicked { get; set; }

    public override void Load() { }

    /// <param name="nodeClickedAction">Told the chosen lane. Without it the lanes are only shown.</param>
    /// <param name="hideArrows">Nobody sees which one is chosen.</param>
    public void Load(WarDepotData warDepot, Action<int>? nodeClickedAction, bool hideArrows)
    {
        (warDepotData, nodeClicked, hiddenArrows) = (warDepot, nodeClickedAction, hideArrows);
        Refresh(select: true);
    }

    /// <returns>Whether somebody else holds the chosen lane now.</returns>
    public bool UpdateWarDepot(WarDepotData? updatedWarDepot)
    {
        if (updatedWarDepot is null)
            return false;
        var before = FindHolder();
        warDepotData = updatedWarDepot;
        var isChanged = before != FindHolder();
        Refresh(isChanged);
        ShowArrow();
        return isChanged;

        long? FindHolder() => warDepotData.TryGetOccupant(selectedNode, 0, out var holder) ? holder.PlayerKey : null;
    }

    /// <summary>Shows the latest without leaving the chosen lane.</summary>
    public void Follow(WarDepotData updatedWarDepot)
    {
        warDepotData = updatedWarDepot;
        Refresh(select: false);
        ShowArrow();
    }

    public void NodeClicked(int nodeId)
    {
        if (nodeId == selectedNode)
            return;
        selectedNode = nodeId;
        ShowArrow();
        nodeClicked?.Invoke(nodeId);
    }

    /// <summary>The lane was tapped where it lies in the picture.</summary>
    public void Tap(int lane) => nodes[lane].Clicked?.Invoke();

    static void ShowExplanationPopup() => PopupSystem.Instance.ShowStandardPopup(
        "WARDEPOT_INTERACTION_NOT_ALLOWED_TITLE", "WARDEPOT_INTERACTION_NOT_ALLOWED_BODY", dualAction: false);

    /// <summary>A player with a squad here can't open another lane.</summary>
    void Refresh(bool select)
    {
        var isHere = warDepotData.HasOwnSquad();
        int? first = null;
        for (var lane = 0; lane < nodes.Length; lane++)
        {
            var node = lane;
            if (!warDepotData.TryGetOccupant(lane, 0, out var holder) && isHere)
            {
                nodes[lane].Load(null, warDepotData, lane, nodeClicked is null ? null : ShowExplanationPopup);
                continue;
            }
            nodes[lane].Load(holder, warDepotData, lane, () => NodeClicked(node));
            first ??= lane;
        }
        next.Active = NextClicked is not null && isHere;
        if (!select)
            return;
        NodeClicked(first ?? 0);
        ShowArrow();
    }

    void ShowArrow()
    {
        foreach (var (lane, node) in nodes.Index())
            node.ShowArrow(!hiddenArrows && lane == selectedNode);
    }
}
