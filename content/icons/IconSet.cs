namespace Kelvarn.Content.Icons;

using System.Text;
using Material.Icons;

/// <summary>
/// The icons of the interface: each row of the table has the game's name and either one of the icon library's kinds or a path of
/// its own, written as in SVG in a square of 24 points.
/// </summary>
static class IconSet
{
    public static IEnumerable<Asset> Read(string file)
    {
        var names = new HashSet<string>();
        foreach (var row in new Table(file).Rows)
        {
            var (name, outline) = (row["name"], row["outline"]);
            if (!names.Add(name))
                throw row.Wrong($"there is an icon \"{name}\" already");
            if (!outline.Contains(' '))
            {
                if (!Enum.TryParse<MaterialIconKind>(outline, out var kind))
                    throw row.Wrong($"the library has no icon \"{outline}\"");
                outline = MaterialIconDataProvider.GetData(kind);
            }
            yield return new Asset($"Icons/{name}", () => Encoding.UTF8.GetBytes(outline));
        }
    }
}
