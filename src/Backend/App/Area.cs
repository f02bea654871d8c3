namespace Quorvel.App;

using Kelvarn.Documents;
using Quorvel.Utils;
using Convert = Quorvel.Utils.Convert;

public delegate void ReqAreaDel(Area? area, Error err);

/// <param name="type">The script's name.</param>
public delegate void ReqAreaScriptReqDel<in T>(Area? area, string type, T? result, Error err);

/// <summary>
/// A part of the world as the service last described it. Those that the client watches are in a table, by which the session finds
/// them when the service tells of a change; any other one is a picture of the moment.
/// </summary>
public sealed partial class Area : Notifier<IAreaDelegate, IAreaEntityDelegate>, IPropertyOwner
{
    Dictionary<string, object>? properties;

    public Area(InfoArea? info, byte[]? props, byte[]? profile) => Update(info, props, profile);

    /// <summary>The areas that are watched, by name.</summary>
    public static IReadOnlyDictionary<string, Area> Instances => Watched;

    public InfoArea? Info { get; private set; }

    public object? Profile { get; private set; }

    public string Name => Info?.Name ?? "";

    public int Layers => Info?.Layers ?? 0;

    public string Status => Info?.Status ?? "";

    public AreaCategory Category => Info?.Category ?? AreaCategory.OPEN;

    static Dictionary<string, Area> Watched => Kelvarn.Game.Current.GetOrCreate<Table>().Areas;

    public static Area? Instance(string name) => Watched.GetValueOrDefault(name);

    /// <summary>Forgets an area. The service isn't told.</summary>
    public static void RemoveInstance(string name) => Watched.Remove(name);

    /// <summary>Forgets all areas. The service isn't told.</summary>
    public static void Release() => Watched.Clear();

    /// <summary>What the data driver is told that an entity's document is about.</summary>
    public static string EntityName(AreaEntityType type) => type switch
    {
        AreaEntityType.ELEMENT => "entity_element",
        AreaEntityType.PLAYER or AreaEntityType.GROUP => "entity_group",
        AreaEntityType.AGENT => "entity_agent",
        AreaEntityType.AREA => "entity_area",
        _ => "entity_unknown",
    };

    public Dictionary<string, object>? GetProperties() => properties;

    public T? GetProfile<T>() => Profile is T profile ? profile : default;

    /// <summary>Takes over what is given. Nobody is told.</summary>
    /// <returns>Whether anything was.</returns>
    public bool Update(InfoArea? info, byte[]? props, byte[]? profile)
    {
        Info = info ?? Info;
        if (profile is not null)
            Profile = Manager.Driver.Deserialize(App.Category.AREA, "profile", profile);
        SetProps(props);
        return (info ?? props ?? (object?)profile) is not null;
    }

    /// <summary>Puts changed properties over those that it has.</summary>
    public void SetProps(byte[]? bytes)
    {
        if (bytes is not null)
            properties = Convert.ProcessPropsMap(properties ?? [], Convert.ToProps(bytes));
    }

    public override string ToString() => $"Info = {Info}\nProfile = {Profile}";

    /// <summary>The bytes of a place or region: a point, a document, or the bytes themselves.</summary>
    static byte[]? ToBytes(string type, object? place) => place switch
    {
        null => null,
        byte[] bytes => bytes,
        Point point => point.Serialize(),
        _ => Manager.Driver.Serialize(App.Category.AREA, type, (IDocument)place),
    };

    sealed class Table
    {
        public Dictionary<string, Area> Areas { get; } = [];
    }
}
