/*
 * Shows a short notice on the map when the view comes to another zone: its name, campaigns,
 * recommended levels and, if need be, a warning sign. OnMapLocationChanged turns a coordinate into
 * a zone, and UpdateZoneInformation compares that with the remembered one, fills the texts and
 * starts FadeIn. From there each step starts the next by callback: fade in, wait, fade out, hide,
 * cool down. Until that chain is through, coolDownActive holds off a second one.
 */
namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Names the zone that the player comes to, and warns him of one that is too hard for him. Then it leaves again.</summary>
public sealed class LOD2ZoneInformationController : Element
{
    /// <summary>
    /// A whole run takes 1 + 3 + 1 + 1 = 6, as FadeTime counts twice.
    /// </summary>
    const float FadeTime = 1, VisibleTime = 3, CoolDownTime = 1;

    readonly Group canvasGroup;
    readonly VerticalLayout words;
    readonly Label zoneNameText;
    readonly Label campaignsAvailableText;
    readonly Label recommendedLevelsText;
    readonly Sign warning;
    /// <summary>
    /// True from the start of the fade-in until CoolDownTime after the words are hidden, not just
    /// in the pause at the end.
    /// </summary>
    bool coolDownActive;

    public LOD2ZoneInformationController()
    {
        (Name, Place, Position, Size) = ("Zone", Place.Top, new(0, -TopRows.Land), new(400, TopRows.LandHeight));
        canvasGroup = Object.Add(new Group { Opacity = 0 });
        AddChildren(words = new VerticalLayout { Place = Place.Fill, Align = Anchor.Center, Active = false });
        words.AddChildren(
            zoneNameText = new Label("", TextKind.Title)
            {
                FontSize = 44, Height = 54, Align = Anchor.Center, Colour = Colour.White, HasEdge = true, InCapitals = true,
            },
            new HorizontalLayout
            {
                Height = 28,
                Spacing = 8,
                Align = Anchor.Center,
                Children =
                [
                    warning = new Sign("warning", 24) { Colour = Palette.Red, Active = false },
                    recommendedLevelsText = new Label("", TextKind.Value) { Colour = Palette.Amber, HasEdge = true },
                ],
            },
            campaignsAvailableText = new Label("", TextKind.Value) { Height = 26, Align = Anchor.Center, HasEdge = true });
    }

    /// <summary>A name is seen, comes or goes.</summary>
    public bool IsShown => words.Active;

    static MapSystem Map => MapSystem.Instance;

    static Memory Known => Game.Current.GetOrCreate<Memory>();

    public void OnMapLocationChanged(Coord coord)
    {
        // A place without a zone changes nothing, so coming back from there to the remembered zone
        // brings no new notice.
        if (Map.GetZoneGroupFromCoord(coord) is { } zone)
            UpdateZoneInformation(zone);
    }

    /// <summary>Whoever passes through several zones quickly is told once. As long as a name is seen, it is that of the land in sight.</summary>
    public void UpdateZoneInformation(MapZoneGroupDefinition zone)
    {
        if (Known.Zone?.Key == zone.Key)
            return;
        // Stored before the cool-down is checked: a zone that comes up during a run replaces the
        // texts at once but starts no fade of its own.
        Known.Zone = zone;
        var player = PlayerSystem.Instance;
        var home = Map.GetZoneGroupFromCoord(player.PlayerLocation.HomeLocation);
        // The home zone gives no warning at any level. Elsewhere the level must be below the
        // minimum: if that is 10, level 9 sees the sign and level 10 does not.
        warning.Active = home?.Key != zone.Key && player.PlayerPower.PlayerLevel < zone.MinPlayerLevel;
        zoneNameText.Phrase = Phrase.Key(zone.ZoneLocalizationKey);
        campaignsAvailableText.Phrase = Phrase.Key(zone.CampaignsAvailableLocalizationKey);
        recommendedLevelsText.Phrase = Phrase.Key("ZONE_RECOMMENDED_LEVELS", zone.MinPlayerLevel, zone.MaxPlayerLevel);
        if (!coolDownActive)
            FadeIn();
    }

    protected override void Started()
    {
        HudRoom.Current.Add(words);
        CameraControllerLOD2.OnCameraUpdated.Subscribe(this, OnMapLocationChanged);
        Map.PlayerLocationChangedEvent.Subscribe(this, _ =>
        {
            if (Known.Zone is { } zone)
                UpdateZoneInformation(zone);
        });
        // Asks for the place already in focus, so that the first notice need not wait for a camera
        // update.
        if (LOD2Map.Existing?.CameraController.GetCurrentCoordInFocus() is { } coord)
            OnMapLocationChanged(coord);
    }

    void FadeIn()
    {
        coolDownActive = words.Active = true;
        Fade(0, 1, () => Tweens.After(this, VisibleTime, FadeOut));
    }

    /// <summary>
    /// The words stay active until the fade has completed, as hiding them earlier would cut it
    /// short.
    /// </summary>
    void FadeOut() => Fade(1, 0, () =>
    {
        // Signs in the world have its place again.
        words.Active = false;
        Tweens.After(this, CoolDownTime, () => coolDownActive = false);
    });

    void Fade(float from, float to, Action completed) =>
        Tweens.Value(this, from, to, FadeTime, opacity => canvasGroup.Opacity = opacity).Completed = completed;

    /// <summary>Outlives the map: whoever comes back to where he was knows the zone.</summary>
    sealed class Memory
    {
        public MapZoneGroupDefinition? Zone { get; set; }
    }
}
