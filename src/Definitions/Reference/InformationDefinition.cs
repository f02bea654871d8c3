namespace Kelvarn.Definitions;

/// <summary>A page of help: titled sections of texts, tables, lists and pictures.</summary>
public sealed class InformationDefinition(Row row)
{
    public string Id { get; } = row.Key;
    public IReadOnlyList<InformationSection> Sections { get; } = [.. row.Items.Select(item => new InformationSection(item))];
}

public sealed class InformationSection(Row row)
{
    public string Title { get; } = row.Text("section_title");
    public IReadOnlyList<InformationItem> Components { get; } = [.. row["section"].Items.Select(InformationItem.Read)];
}

public abstract class InformationItem
{
    public enum InformationLayoutType
    {
        Text = 0,
        Table = 1,
        Bullets = 2,
        Image = 3,
    }

    public abstract InformationLayoutType Type { get; }

    public static InformationItem Read(Row row) => row.Text("type") switch
    {
        "table" => new InformationTable(row),
        "bullets" => new InformationBullets(row),
        "image" => new InformationImage(row),
        _ => new InformationText(row),
    };
}

/// <summary>Where a text stands in its box, by the numbers of the nine anchors.</summary>
public enum InformationAlignment
{
    UpperLeft = 0,
    UpperRight = 2,
    MiddleCenter = 4,
}

public sealed class InformationText(Row row) : InformationItem
{
    public const int DEFAULT_TEXT_SIZE = 20;

    public override InformationLayoutType Type => InformationLayoutType.Text;

    public string Text { get; } = row.Text("text");

    /// <summary>Empty for the colour of the page.</summary>
    public string Color { get; } = row.Text("color");

    public InformationAlignment Alignment { get; } = row.Text("align") switch
    {
        "center" => InformationAlignment.MiddleCenter,
        "right" => InformationAlignment.UpperRight,
        _ => InformationAlignment.UpperLeft,
    };

    public int Size { get; } = row.Int("size", DEFAULT_TEXT_SIZE);
}

public sealed class InformationTable : InformationItem
{
    internal InformationTable(Row row)
    {
        Rows = [.. row["rows"].ItemsOrNone.Select(cells => cells.Items.Select(cell => (string?)cell.Value.ToObject()).ToArray())];
        ColumnCount = Rows.Select(cells => cells.Count).DefaultIfEmpty().Max();
    }

    public override InformationLayoutType Type => InformationLayoutType.Table;

    public IReadOnlyList<IReadOnlyList<string?>> Rows { get; }

    public int RowCount => Rows.Count;

    /// <summary>The length of the longest row.</summary>
    public int ColumnCount { get; }
}

public sealed class InformationBullets(Row row) : InformationItem
{
    public override InformationLayoutType Type => InformationLayoutType.Bullets;

    public IReadOnlyList<InformationText> TextList { get; } = [.. row["items"].Items.Select(item => new InformationText(item))];
}

public sealed class InformationImage(Row row) : InformationItem
{
    public const string HeroType = "hero";
    public const string BuildingType = "building";
    public const string InventoryItemType = "item";
    public const string VehicleType = "vehicle";
    public const string BannerType = "banner";

    public override InformationLayoutType Type => InformationLayoutType.Image;

    public string ImageName { get; } = row.Art("image_name", AssetKinds.PicturesOf(row.Text("image_type")));
    public int Width { get; } = row.Int("width");
    public int Height { get; } = row.Int("height");
    public string ImageType { get; } = row.Text("image_type");
}
