namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>The colours by which labels on the map tell whose something is. They are settings of the game.</summary>
static class LabelColours
{
    public static Colour Of(TileDiplomacy diplomacy) => Markup.ReadColour(
        "#" + DefinitionSystem.Instance.Tables.GameConfig.Get<string>(diplomacy switch
        {
            TileDiplomacy.Self => GameConfigKey.player_color,
            TileDiplomacy.Friendly => GameConfigKey.friendly_player_color,
            TileDiplomacy.Enemy => GameConfigKey.enemy_player_color,
            TileDiplomacy.PVE => GameConfigKey.pve_color,
            _ => GameConfigKey.resource_color,
        })) ?? Palette.Quiet;

    public static Colour ToLabel(this Side side) => Of(side switch
    {
        Side.Own => TileDiplomacy.Self,
        Side.Ally => TileDiplomacy.Friendly,
        Side.Enemy => TileDiplomacy.Enemy,
        _ => TileDiplomacy.Neutral,
    });

    /// <summary>What can be read on such a colour.</summary>
    public static Colour ToInk(this Colour ground)
    {
        var light = ground.ToLight();
        return light.X * 0.21f + light.Y * 0.72f + light.Z * 0.07f > 0.35f ? Palette.Ink : Colour.White;
    }
}
