namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A lane of a depot as it lies in the picture: a tap on it chooses it.</summary>
public sealed class WarDepotNodeController : Button
{
    readonly Sign arrow = new("down", 44) { Place = Place.Top, Colour = Palette.Amber, Active = false };
    Action<int>? action;

    public WarDepotNodeController()
    {
        (Grow, Clicked) = (new(1, 0), OnWarDepotNodeClicked);
        Object.Add(new Image { Colour = Colour.Clear });
        AddChildren(arrow);
    }

    public required int Index { get; init; }

    public void Load(Action<int> nodeAction)
    {
        action = nodeAction;
        ShowArrow(false);
    }

    public void ShowArrow(bool show) => arrow.Active = show;

    public void OnWarDepotNodeClicked() => action?.Invoke(Index);
}
