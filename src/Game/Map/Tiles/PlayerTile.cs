namespace Kelvarn.Map;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Lingrel;
using Quorvel.App;

/// <summary>A player's base: larger when it is the player's own.</summary>
public sealed class PlayerTile(PlayerMapMetadata home) : MapTileView(home)
{
    /// <summary>Metres and seconds in which a base comes down on its new place.</summary>
    const float Fall = 26, FallTime = 0.7f;

    /// <summary>It has just moved here. Its name waits on the ground already.</summary>
    public void ShowRelocation() => Tweens.After(this, 0.02f, () =>
    {
        AudioSystem.Existing?.PlaySFX("LOD2_Base_Relocation");
        var place = Object.LocalPosition;
        Tweens.Value(this, Fall, 0, FallTime, above => Object.LocalPosition = place + new Vector3(0, above, 0)).Ease = Eases.In;
    });

    /// <summary>It goes elsewhere: up as others come down.</summary>
    public void Leave()
    {
        AudioSystem.Existing?.PlaySFX("LOD2_Base_Relocation");
        Unsign();
        var place = Object.LocalPosition;
        Tweens.Value(this, 0, Fall, FallTime, above => Object.LocalPosition = place + new Vector3(0, above, 0)).Ease = Eases.In;
        Tweens.After(this, FallTime, Object.Destroy);
    }

    protected override void Started()
    {
        var diplomacy = MapSystem.Instance.GetPlayerDiplomacy(home.Origin);
        var side = LabelColours.Of(diplomacy);
        var isOwn = diplomacy == TileDiplomacy.Self;
        var level = Math.Min(home.CCLevel, Tables.Lod1.GetTuningBuildingMaxLevel("CommandCenter")?.Level ?? 1);
        Build(
            Tables.Lod1.GetTuningBuildingLevel("CommandCenter", Math.Max(level, 1))?.AssetName ?? "",
            paint: Colour.Mix(side, Colour.Black, 0.22f),
            size: isOwn ? 1.18f : 1);
        if (home.ShieldExpirationTime > Manager.ServerNowUtc)
            AddChildren(new ShieldDome(home.ShieldExpirationTime));
        Sign(new MapLabel(NameOf(home), side, home.Level < 1 ? home.CCLevel : home.Level, Markup.Plain(home.Adjacency.AdjacencyAllianceTag))
        {
            Name = diplomacy.ToString(),
            Front = isOwn ? 6.2f : 5.4f,
        });
    }

    /// <summary>Whoever hasn't chosen a name yet is a commander among others.</summary>
    static Phrase NameOf(PlayerMapMetadata home) =>
        home.IsNameSet ? Markup.Plain(home.Name) : Phrase.Key("BUILDING_REQUIREMENT_PLAYER_LABEL");
}
