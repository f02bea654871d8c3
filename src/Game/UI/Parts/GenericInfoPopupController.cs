namespace Kelvarn.UI;

using Lingrel;

/// <summary>A help page over the screen. What it is opened with is the key of the page.</summary>
public sealed class GenericInfoPopupController : Popup<string>
{
    readonly InformationSections sections = new();

    public GenericInfoPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("INFORMATION_TITLE"),
            Close = OnCloseClicked,
            Children = [new Scroller { Children = [sections] }],
        },
    ];

    public void OnCloseClicked() => Complete();

    protected override void Started() => sections.Load(Data);
}
