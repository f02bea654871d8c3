namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <param name="InfoType">The key of a help page.</param>
/// <param name="OnBackClicked">Leads to where the question came up.</param>
public sealed record GenericInfoGuildContentPayload(string InfoType, Phrase Header, Action? OnBackClicked);

/// <summary>Explains something about alliances.</summary>
public sealed class GenericInfoGuildContentController : Content<GenericInfoGuildContentPayload>
{
    readonly ScreenFrame frame;
    readonly InformationSections sections = new();

    public GenericInfoGuildContentController() => AddChildren(frame = new ScreenFrame
    {
        Close = () => FullscreenSystem.Instance?.DismissCurrentFullscreen(),
        Children = [new ScrollView { Place = Place.Fill, Children = [sections] }],
    });

    public override void Load(GenericInfoGuildContentPayload payload)
    {
        (frame.Title, frame.Back) = (payload.Header, payload.OnBackClicked);
        sections.Load(payload.InfoType);
    }
}
