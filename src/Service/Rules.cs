namespace Kelvarn.Service;

using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Service.Content;

/// <summary>The numbers that the world is played by, the same that its players' clients have.</summary>
public sealed class Rules(Tables tables)
{
    public Tables Tables { get; private set; } = tables;

    /// <summary>How items come back and how many players can hold. What isn't among them does neither.</summary>
    public IReadOnlyDictionary<string, ItemTuning> Items { get; set; } = new Dictionary<string, ItemTuning>();

    /// <summary>Where one can stand on each map. A map that isn't among them is free everywhere.</summary>
    public IReadOnlyDictionary<string, MapCollision> Grounds { get; set; } = new Dictionary<string, MapCollision>();

    /// <summary>From now on the world is played by these. Only on its own thread.</summary>
    public void Change(Rules to) => (Tables, Items, Grounds) = (to.Tables, to.Items, to.Grounds);

    /// <summary>The rules in the content that players get. Without content there are none.</summary>
    public static Rules Load(string dataFolder)
    {
        using var content = new ContentStore(Path.Combine(dataFolder, "service"));
        if (content.Current is not { } catalogue)
            return new Rules(new Tables());
        var tables = Tables.Load(catalogue.OpenTables("tuning"));
        tables.Guild.Load(catalogue.OpenTables(GuildDefinitions.TuningGuildPackage));
        var maps = catalogue.OpenTables(MapCollision.Package);
        return new Rules(tables)
        {
            Items = ItemTuning.ReadAll(catalogue.OpenTables("inventory").Read("items")),
            Grounds = tables.Areas.Values.ToDictionary(area => area.MapType, area => ReadGround(maps, area)),
        };
    }

    static MapCollision ReadGround(TuningReader maps, AreaDefinition area)
    {
        using var file = maps.Open(area.CollisionName);
        var ground = new byte[area.Width * area.Height];
        file.ReadExactly(ground);
        return new MapCollision(ground, area.Width);
    }
}
