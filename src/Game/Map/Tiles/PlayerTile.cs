namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A player's base: larger when it is the player's own.</summary>
public sealed class PlayerTile(PlayerMapMetadata home) : MapTileView(home)
{
    static readonly Colour enemy = Colour.Hex("C8452F");

    protected override void Started()
    {
        var diplomacy = MapSystem.Instance.GetPlayerDiplomacy(home.Origin);
        var side = diplomacy switch
        {
            TileDiplomacy.Self => Palette.DarkBlue,
            TileDiplomacy.Friendly => Palette.DarkGreen,
            _ => enemy,
        };
        var isOwn = diplomacy == TileDiplomacy.Self;
        var level = Math.Min(home.CCLevel, Tables.Lod1.GetTuningBuildingMaxLevel("CommandCenter")?.Level ?? 1);
        Build(
            Tables.Lod1.GetTuningBuildingLevel("CommandCenter", Math.Max(level, 1))?.AssetName ?? "",
            paint: Colour.Mix(side, Colour.Black, 0.22f),
            size: isOwn ? 1.18f : 1);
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
