namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Quorvel;
using Area = Quorvel.App.Area;

/// <summary>Knows what stands in the part of the world that the player looks at.</summary>
public sealed class MapSystem : SystemComponent<MapSystem>
{
    /// <summary>Begins to follow the land around the player's home.</summary>
    public void RegisterAreaListener(Action registered, Action<Error> error)
    {
        var home = PlayerSystem.Instance.PlayerLocation;
        var config = DefinitionSystem.Instance.Tables.GameConfig;
        var width = config.Get<int>(GameConfigKey.area_server_width);
        var height = config.Get<int>(GameConfigKey.area_server_height);
        var (x, y) = (Math.Max(home.HomeLocation.X - width / 2, 0), Math.Max(home.HomeLocation.Y - height / 2, 0));
        Area.RegisterListener(home.HomeAreaId, new Point4i(x, y, width, height), (_, result) =>
        {
            if (result == Error.NONE)
                registered();
            else
                error(result);
        });
    }
}
