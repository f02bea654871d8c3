namespace Kelvarn.Map;

using Kelvarn.UI;
using Lingrel;

/// <summary>Stands in for something on the map that the player can't do yet. The tile stays marked until it closes.</summary>
public sealed class DroppingSoonPopup : Popup<TileOptionPayload>
{
    public DroppingSoonPopup() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("DROPPING_SOON_TITLE"),
            Close = OnCloseClicked,
            Children = [new Paragraph(Phrase.Key("OPENS_SOON"))],
        },
    ];

    public void OnCloseClicked() => Complete();

    protected override void Destroyed() => Data?.DeslectAction?.Invoke();
}
