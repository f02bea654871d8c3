namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Every control in each of its states.</summary>
sealed class ControlsPage : Holder
{
    public ControlsPage()
    {
        Place = Place.Fill;
        AddChildren(new Label("TODO"));
    }
}
