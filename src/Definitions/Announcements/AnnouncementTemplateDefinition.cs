namespace Kelvarn.Definitions;

/// <summary>The look of an announcement: its ground, its colours, written as in HTML, and up to two pictures.</summary>
public sealed class AnnouncementTemplateDefinition(Row row)
{
    public const string TemplateA = "left";
    public const string TemplateB = "right";

    // What a picture may be of.
    public const string HeroType = "hero";
    public const string BuildingType = "building";
    public const string InventoryItemType = "item";
    public const string DogTagType = "dogtag";
    public const string VehicleType = "vehicle";

    public string BackgroundImage { get; } = row.Art("background_image", AssetKinds.Announcements);
    public string BackgroundColor { get; } = row.Text("background_color");
    public string GlowColor { get; } = row.Text("glow_color");
    public string SlashColor { get; } = row.Text("slash_color");
    public string SlugColor { get; } = row.Text("slug_color");
    public string StraplineColor { get; } = row.Text("strapline_color");
    public string BodyColor { get; } = row.Text("body_color");
    public string HeadlineColor { get; } = row.Text("headline_color");

    /// <summary>On which side the words stand.</summary>
    public string Template { get; } = row.Text("template");

    public AnnouncementPicture Primary { get; } = new(row, "primary");
    public AnnouncementPicture Secondary { get; } = new(row, "secondary");
}

/// <summary>A picture of an announcement, and where it stands on a screen of its own and in the inbox.</summary>
/// <param name="name">What its fields begin with.</param>
public sealed class AnnouncementPicture(Row row, string name)
{
    public string Image { get; } = row.Text($"{name}_image_type") switch
    {
        AnnouncementTemplateDefinition.HeroType => row.Link($"{name}_image", "heroes"),
        AnnouncementTemplateDefinition.DogTagType => row.Link($"{name}_image", "inventoryItems"),
        var type => row.Art($"{name}_image", AssetKinds.PicturesOf(type)),
    };

    public string ImageType { get; } = row.Text($"{name}_image_type");
    public bool IsFlipped { get; } = row.IsTrue($"{name}_image_flipped");

    public float PosX { get; } = row.Float($"{name}_image_pos_x");
    public float PosY { get; } = row.Float($"{name}_image_pos_y");
    public float Width { get; } = row.Float($"{name}_image_pos_w");
    public float Height { get; } = row.Float($"{name}_image_pos_h");

    public float PosXInbox { get; } = row.Float($"{name}_image_pos_x_inbox");
    public float PosYInbox { get; } = row.Float($"{name}_image_pos_y_inbox");
    public float WidthInbox { get; } = row.Float($"{name}_image_pos_w_inbox");
    public float HeightInbox { get; } = row.Float($"{name}_image_pos_h_inbox");
}
