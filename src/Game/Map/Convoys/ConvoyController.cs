namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Convoys;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>A convoy as the map shows it: its way and its vehicle, while it travels, can be seen and has its turn.</summary>
/// <param name="owner">The key of its player.</param>
public sealed class ConvoyController(long owner, Component container)
{
    static readonly Colour attack = Colour.Hex("B5321F");
    static readonly Colour stranger = Colour.Hex("8B7B62");

    /// <summary>Metres around a base or a field.</summary>
    const float Room = 4.5f;

    ConvoyLineController? convoyLine;
    ConvoyVehicleController? convoyVehicle;

    public Convoy ConvoyData { get; private set; } = null!;

    /// <summary>Its way leads through what the player sees.</summary>
    public bool LineIsInFrustum { get; private set; }

    /// <summary>It may be drawn.</summary>
    public bool Active { get; set; }

    public bool IsPlayerOwnedConvoy { get; } = Manager.LocalPlayer?.Key == owner;

    public void Load(Convoy convoy) => ConvoyData = convoy;

    /// <summary>It travels. A truck at its field stands where everybody sees that field.</summary>
    public bool IsCurrentStateVisible()
    {
        var now = Manager.ServerNowUtc;
        return ConvoyData.StateAt(now) is { Name: ConvoyState.travel_to_home or ConvoyState.travel_to_tile } state && state.IsActiveAt(now);
    }

    /// <param name="middle">The ground at the middle of the player's view.</param>
    /// <param name="reach">How far he sees from there.</param>
    public void CheckLineStatus(Vector3 middle, float reach)
    {
        var state = ConvoyData.StateAt(Manager.ServerNowUtc);
        var (start, end) = (ConvoyData.Origin, ConvoyData.Target);
        if (ConvoyData.Type == Journey.Gathering && state is null or { Name: ConvoyState.travel_to_home })
            (start, end) = (end, start);
        var (from, to) = (LOD2Map.Space.GameCoordToWorldCoord(start), LOD2Map.Space.GameCoordToWorldCoord(end));
        // What stands at its ends stays free.
        var room = Vector3.Distance(from, to) > 3 * Room ? Vector3.Normalize(to - from) * Room : Vector3.Zero;
        var seen = RouteClip.Clip(from + room, to - room, middle, reach);
        LineIsInFrustum = seen is not null;
        if (seen is not var (clippedFrom, clippedTo) || !Active)
        {
            DestroyLineAndVehicle();
            return;
        }
        if (convoyLine is null)
        {
            var side = FindSide();
            container.AddChildren(convoyLine = new ConvoyLineController { Colour = side, IsFaint = side == stranger });
        }
        convoyLine.UpdateLineTo(clippedFrom, clippedTo);
        if (ConvoyData.Type == Journey.Attack || state is null)
            return;
        var ahead = Vector3.Normalize(to - from);
        var place = Vector3.Lerp(from, to, Math.Clamp(state.GetNormalizedProgress(), 0, 1));
        place.Y = LOD2Map.Instance.HeightAt(place + ahead) + ConvoyLineController.Above;
        if (convoyVehicle is null)
        {
            container.AddChildren(convoyVehicle = new ConvoyVehicleController { Side = FindSide() });
            convoyVehicle.Load(ConvoyData, place, ahead, IsPlayerOwnedConvoy);
        }
        convoyVehicle.SetPosition(place, state);
    }

    public void DestroyLineAndVehicle()
    {
        convoyLine?.Object.Destroy();
        convoyVehicle?.Object.Destroy();
        (convoyLine, convoyVehicle) = (null, null);
    }

    Colour FindSide() =>
        IsPlayerOwnedConvoy ? Palette.DarkBlue
        : ConvoyData.Type == Journey.Attack && ConvoyData.TargetKey == Manager.LocalPlayer?.Key ? attack
        : MapSystem.Instance.GetAllPVPEntities().TryGetValue(owner, out Coord home)
            && MapSystem.Instance.GetPlayerDiplomacy(home) == TileDiplomacy.Friendly ? Palette.DarkGreen
        : stranger;
}
