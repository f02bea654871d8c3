namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Every size and way of writing.</summary>
sealed class TextsPage : Holder
{
    public TextsPage()
    {
        Place = Place.Fill;
        AddChildren(new Label("TODO"));
    }
}
