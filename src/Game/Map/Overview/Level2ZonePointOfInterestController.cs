/*
 * Draws a bar with a zone's name, its range of levels and a line on its campaigns: the constructor
 * builds the labels once, UpdateInformation fills them from a zone's definition, and the fades
 * change only the opacity of the group on the element.
 */
namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The zone in the middle of the overview: its name, for whom it is right, and what there is to do.</summary>
public sealed class Level2ZonePointOfInterestController : Element
{
    const float FadeTime = 0.5f;

    readonly Group canvasGroup;
    readonly Label zoneNameText;
    readonly Label recommendedLevelsText;
    readonly Label campaignsAvailableText;

    public Level2ZonePointOfInterestController()
    {
        Height = 74;
        canvasGroup = Object.Add(new Group());
        Object.Add(new Image(Plates.Panel));
        AddChildren(new ReadingLine
        {
            Inset = new(18, 0),
            Spacing = 12,
            Children =
            [
                zoneNameText = new Label("", TextKind.Title) { Grow = new(1, 0), InCapitals = true },
                new Sign("level", 24) { Colour = Palette.Amber },
                recommendedLevelsText = new Label(),
                new Sign("missions") { Colour = Palette.Amber },
                campaignsAvailableText = new Label(),
            ],
        });
    }

    public void UpdateInformation(MapZoneGroupDefinition? zone)
    {
        // Null changes nothing, so the texts of the last zone stay.
        if (zone is null)
            return;
        zoneNameText.Phrase = Phrase.Key(zone.ZoneLocalizationKey);
        campaignsAvailableText.Phrase = Phrase.Key(zone.CampaignsAvailableLocalizationKey);
        recommendedLevelsText.Value = $"{zone.MinPlayerLevel}-{zone.MaxPlayerLevel}";
    }

    public void FadeIn() => Fade(0, 1, FadeTime);

    public void FadeOut() => Fade(1, 0, FadeTime);

    public void Fade(float startFloat, float targetFloat, float time, Action? onComplete = null)
    {
        // Fades share this element as their owner. Without the cancel, a fade begun during another
        // would leave two tweens writing the same opacity. The new one starts at startFloat,
        // whatever the opacity is by then.
        Tweens.Cancel(this);
        Tweens.Value(this, startFloat, targetFloat, time, opacity => canvasGroup.Opacity = opacity).Completed = onComplete;
    }
}
