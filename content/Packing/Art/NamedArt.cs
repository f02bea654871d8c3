namespace Kelvarn.Content.Art;

using Kelvarn.Definitions;

/// <summary>A thing that a row of a table names.</summary>
/// <param name="Row">Where it is named: "inventoryItems, oil, Asset_Name".</param>
readonly record struct NamedArt(AssetKind Kind, string Key, string Row)
{
    /// <summary>Everything that the tables name, each time that they do.</summary>
    public static IEnumerable<NamedArt> Read(Package tables)
    {
        var reader = tables.Reader;
        foreach (var (table, field, kinds) in ArtReferences.All.Where(reference => tables.Assets.ContainsKey(reference.Table)))
        {
            foreach (var (place, key) in new FieldPath(table, field).Read(reader))
            {
                foreach (var kind in kinds)
                    yield return new NamedArt(kind, key, place);
            }
        }
        if (!tables.Assets.ContainsKey("troops"))
            yield break;
        foreach (var troop in reader.ReadRows("troops"))
        {
            var vehicle = troop.Text("Vehicle_Type");
            yield return Name("Troop_Asset", ArtReferences.ModelOf(vehicle));
            yield return Name("Muzzle_Prefab", AssetKinds.MuzzleFlashes.For(vehicle));
            yield return Name("Missile_Prefab", AssetKinds.Projectiles.For(vehicle));

            NamedArt Name(string field, AssetKind kind) => new(kind, troop.Text(field), $"troops, {troop.Key}, {field}");
        }
    }
}
