namespace Kelvarn.Debug;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel;

/// <summary>
/// The world map of a sample player, fuller than it ever gets: on every second tile of a long strip stands a base, a camp or a field.
/// </summary>
public sealed class SampleMapScene : Component
{
    const string Area = "1";
    const int Length = 64, Width = 16;

    static readonly Coord home = new(610, 600);

    MapScene? map;

    public SampleMapScene() => Children =
    [
        new SettingsSystem(),
        new MapSystem(),
        new SampleBase(Open)
        {
            Possessions =
            [
                new Places(new Dictionary<string, Player.BaseSite> { [Area] = new("Sample", "home", "map_0", home.X, home.Y) }),
                new UncoveredLand(new Dictionary<string, IReadOnlyList<byte[]>> { [Area] = [.. RegionBitmap.Write(FindOpen())] }),
            ],
        },
        new FullscreenSystem(),
        new PopupSystem(),
        new BackKey(),
        new TopHudSystem(),
        new BottomHudSystem(),
    ];

    /// <summary>Shows the land that lessons have for themselves instead.</summary>
    public bool IsForLessons { get; init; }

    /// <summary>Nothing of what the player sees is still being loaded.</summary>
    public bool IsComplete => map is not null && LOD2Map.Existing?.IsComplete == true && !Game.Current.Errands.AnyUnderway;

    void Open()
    {
        if (IsForLessons)
            FillForLessons();
        else
            Fill();
        TopHudSystem.Instance.ShowHUD(TopHudSystem.genericHud);
        BottomHudSystem.Instance.ShowHUD(BottomHudSystem.genericHud);
        AddChildren(map = new MapScene());
    }

    static void Fill()
    {
        var system = MapSystem.Instance;
        // Nobody answers: what stands there is told below.
        system.RegisterAreaListener(() => { }, _ => { });
        var number = 0;
        for (var x = home.X - 6; x < home.X + Length; x++)
        {
            for (var y = home.Y - Width / 2 + x % 2; y < home.Y + Width / 2; y += 2)
                Put(system, x, y, ++number);
        }
    }

    /// <summary>The player moves there, as he would be a stranger on it otherwise.</summary>
    static void FillForLessons()
    {
        if (DefinitionSystem.Instance.GetTutorialMapDefinition() is not { PlayerPosition: var place, MapId: var area })
            return;
        var places = new Places(new Dictionary<string, Player.BaseSite> { [area] = new("Sample", "home", "map_0", place.X, place.Y) });
        Quorvel.App.Manager.LocalPlayer!.OnPlayerUpdate(null, Document.ToBytes(places), null, null, null);
        PlayerSystem.Instance.ReloadLocalData();
        var region = PlayerSystem.Instance.PlayerMapRegion.GameCoordToRegionCoord(place);
        PlayerSystem.Instance.PlayerMapRegion.AddTutorialRegions(
            area, [.. from x in Enumerable.Range(region.X - 4, 9) from y in Enumerable.Range(region.Y - 4, 9) select new Coord(x, y)]);
        MapSystem.Instance.RegisterToTutorialMap();
    }

    static void Put(MapSystem system, int x, int y, int number)
    {
        IDocument card = (number % 3) switch
        {
            0 => new BaseOnMap($"Player {number}", number % 30 + 1, number % 30 + 1, null, "", null, 0),
            1 => new CampOnMap(
                NodeOnMap.Camp, $"PVEGeneric_{number / 3 % 30 + 1}", new Dictionary<string, CampSlot>(), new Dictionary<string, int>(),
                [], NoConvoys),
            _ => new ResourceOnMap(NodeOnMap.Resource, $"{(number % 4 == 0 ? "scrap" : "steel")}_field_{number % 6 + 1}", "", 1, 900, 0, 0, 0, [], NoConvoys),
        };
        var type = card is BaseOnMap ? AreaEntityType.PLAYER : AreaEntityType.ELEMENT;
        system.OnAreaEntityEnter(
            null!, 0, new Point4i(x, y, 1, 1), type, type == AreaEntityType.PLAYER ? number : -number,
            Document.ReadValue(Document.ToBytes(card)));
    }

    static Dictionary<string, IReadOnlyList<string>> NoConvoys => [];

    static IEnumerable<Coord> FindOpen() =>
        from x in Enumerable.Range(home.X / 10 - 4, Length / 10 + 8) from y in Enumerable.Range(home.Y / 10 - 4, 9) select new Coord(x, y);
}
