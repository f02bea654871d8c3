namespace Kelvarn.Map;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>The player's trucks, where they load.</summary>
public sealed class LOD3ResourceConvoyController() : ChangingPointsController<string>(PointOfInterestDefinition.ResourceConvoyType)
{
    protected override IEnumerable<Thing> FindThings() =>
        from convoy in Player.PlayerConvoys.Convoys.Values
        where convoy.Type == Journey.Gathering
        select new Thing(convoy.Id, convoy.Target, () => PointOfInterestInfo.Of(
            Definition!, StatusOf(convoy), "truck", convoy.Target, "ResourceConvoy", PointOfInterestAsset.GetPointOfInterestSprite));

    static Phrase StatusOf(Convoy convoy)
    {
        if (convoy.ConvoyPayload is not ResourceGatherConvoyPayload truck || convoy.StateAt(Manager.ServerNowUtc) is not { } state)
            return Phrase.Key("POI_AT_HOME_STATE");
        var goods = DefinitionSystem.Instance.Tables.ResourceTiles.Get(truck.TargetTileKey) is { } field ? ConvoyPopup.NameGoods(field) : "";
        return state.Name switch
        {
            ConvoyState.travel_to_home => Phrase.Key("TILE_OPTION_POPUP_CONVOY_RETURNING_BODY", goods),
            ConvoyState.gathering => Phrase.Key("TILE_OPTION_POPUP_CONVOY_GATHERING_BODY", goods),
            ConvoyState.travel_to_tile => Phrase.Key("TILE_OPTION_POPUP_CONVOY_TRAVELING_BODY", goods),
            _ => goods,
        };
    }
}

/// <summary>The player's squads, where they come from.</summary>
public sealed class LOD3BattleConvoyController() : ChangingPointsController<string>(PointOfInterestDefinition.BattleConvoyType)
{
    protected override IEnumerable<Thing> FindThings() =>
        from convoy in Player.PlayerConvoys.Convoys.Values
        where convoy.Type != Journey.Gathering
        select new Thing(convoy.Id, convoy.Origin, () => PointOfInterestInfo.Of(
            Definition!,
            Phrase.Key(convoy.StateAt(Manager.ServerNowUtc)?.IsExpired() == false ? "SPEEDUP_POPUP_TRAVELING_CONVOY" : "POI_AT_HOME_STATE"),
            "tank",
            convoy.Origin,
            "BattleConvoy",
            PointOfInterestAsset.GetPointOfInterestSprite));
}

/// <summary>The bases of the player's alliance.</summary>
public sealed class LOD3GuildController() : ChangingPointsController<long>(PointOfInterestDefinition.BaseGuildType)
{
    public override void Setup()
    {
        Player.AllianceChangedEvent.Subscribe(this, _ => UpdatePoints());
        UpdatePoints();
    }

    protected override IEnumerable<Thing> FindThings() =>
        from member in Player.PlayerAlliance.GetPlayerGuildData()?.Members.Values ?? []
        where member.PlayerKey != Manager.LocalPlayer?.Key
        select new Thing(member.PlayerKey, member.Location, () => PointOfInterestInfo.Of(
            Definition!,
            Markup.Plain(member.Name),
            DefinitionSystem.Instance.GetHeroDefinition(member.Avatar)?.Thumbnail ?? "",
            member.Location,
            "Guild",
            HeroAsset.GetCommanderHeroAvatarSprite) with
        {
            Face = DefinitionSystem.Instance.GetHeroDefinition(member.Avatar) is null ? new Portrait(member.Name) : null,
        });
}
