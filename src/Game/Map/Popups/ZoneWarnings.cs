namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>What a zone doesn't let the player do.</summary>
/// <param name="Type">One of the names in <see cref="MapZoneGroupDefinition"/>.</param>
/// <param name="Zone">The one that the text names, for texts that name one.</param>
/// <param name="DeslectAction">Run when the player has read it.</param>
public sealed record ZoneWarningPopupData(string Type, MapZoneGroupDefinition? Zone = null, Action? DeslectAction = null);

/// <summary>Tells the player that a zone forbids what he wants to do.</summary>
public sealed class ZoneMasteryWarningPopupController : Popup<ZoneWarningPopupData>
{
    readonly Paragraph bodyText;

    public ZoneMasteryWarningPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("ZONE_RESTRICTION_POPUP_TITLE"),
            Close = OnCloseClicked,
            Children =
            [
                bodyText = new Paragraph(),
                new ActionButton { Name = "Ok", Label = Phrase.Key("GENERIC_OK_CAPS"), Clicked = OnCloseClicked },
            ],
        },
    ];

    /// <summary>Warns the player when the zone of his home forbids something.</summary>
    /// <returns>Whether it does.</returns>
    public static bool Forbids(string action)
    {
        if (GetHomeZone() is not { } home || home.CanPerform(action))
            return false;
        PopupSystem.Instance.ShowCustomPopup(new ZoneMasteryWarningPopupController(), new ZoneWarningPopupData(action, home));
        return true;
    }

    public static MapZoneGroupDefinition? GetHomeZone() =>
        MapSystem.Existing?.GetZoneGroupFromCoord(PlayerSystem.Instance.PlayerLocation.HomeLocation);

    public void OnCloseClicked() => Complete();

    protected override void Started()
    {
        Phrase zone = Data.Zone is { ZoneLocalizationKey: { Length: > 0 } name } ? Phrase.Key(name) : "";
        bodyText.Phrase = Data.Type switch
        {
            MapZoneGroupDefinition.WAR_DEPOT => Phrase.Key("ZONE_RESTRICTION_POPUP_WAR_DEPOT_WARNING_TEXT", zone),
            MapZoneGroupDefinition.RELOCATE => Phrase.Key("ZONE_RESTRICTION_POPUP_RELOCATE_WARNING_TEXT", zone),
            MapZoneGroupDefinition.PVP => Phrase.Key("ZONE_RESTRICTION_POPUP_PVP_WARNING_TEXT", zone),
            MapZoneGroupDefinition.GUILD_CREATE => Phrase.Key("ZONE_RESTRICTION_POPUP_GUILD_CREATE_WARNING_TEXT", zone),
            MapZoneGroupDefinition.GUILD_JOIN => Phrase.Key("ZONE_RESTRICTION_POPUP_GUILD_JOIN_WARNING_TEXT", zone),
            MapZoneGroupDefinition.PVE_CAMPAIGN => Phrase.Key("ZONE_RESTRICTION_POPUP_PVE_CAMPAIGN_WARNING_TEXT"),
            MapZoneGroupDefinition.PVE_GENERIC => Phrase.Key("ZONE_RESTRICTION_POPUP_PVE_GENERIC_WARNING_TEXT"),
            MapZoneGroupDefinition.RESOURCE_GATHERING => Phrase.Key("ZONE_RESTRICTION_POPUP_RESOURCE_WARNING_TEXT"),
            _ => "",
        };
    }

    protected override void Destroyed() => Data?.DeslectAction?.Invoke();
}

/// <param name="NewCoord">Where the base would stand.</param>
/// <param name="RelocationAction">Moves it there.</param>
public sealed record ZoneRelocationData(Coord NewCoord, Action? RelocationAction);

/// <summary>Warns a player who is about to move among stronger ones.</summary>
public sealed class ZoneRelocationWarningPopupController : Popup<ZoneRelocationData>
{
    readonly Paragraph recommendedLevelText;
    readonly Label currentLevelText;

    public ZoneRelocationWarningPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("RELOCATION_WARNING_POPUP_TITLE"),
            Close = OnCancelClicked,
            Children =
            [
                recommendedLevelText = new Paragraph(),
                currentLevelText = new Label { Colour = Palette.Red },
                new HorizontalLayout
                {
                    Spacing = 12,
                    Children =
                    [
                        new ActionButton(Tone.Grey)
                        {
                            Name = "Cancel", Label = Phrase.Key("GENERIC_CANCEL_CAPS"), Clicked = OnCancelClicked, Grow = new(1, 0),
                        },
                        new ActionButton { Name = "Relocate", Label = Phrase.Key("RELOCATE_BUTTON"), Clicked = OnRelocateClicked, Grow = new(1, 0) },
                    ],
                },
            ],
        },
    ];

    public void OnCancelClicked() => Complete();

    public void OnRelocateClicked()
    {
        Complete();
        Data.RelocationAction?.Invoke();
    }

    protected override void Started()
    {
        if (MapSystem.Instance.GetZoneGroupFromCoord(Data.NewCoord) is { } zone)
            recommendedLevelText.Phrase = Phrase.Key("RELOCATION_WARNING_POPUP_RECOMMENDED_LEVEL", zone.MinPlayerLevel, zone.MaxPlayerLevel);
        currentLevelText.Phrase = Phrase.Key("RELOCATION_WARNING_POPUP_CURRENT_LEVEL", PlayerSystem.Instance.PlayerPower.PlayerLevel);
    }
}
