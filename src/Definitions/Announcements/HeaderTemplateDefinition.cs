namespace Kelvarn.Definitions;

/// <summary>What a banner looks like: its ground, the colour of that, and who stands before it.</summary>
public sealed class HeaderTemplateDefinition(Row row)
{
    public const string TemplateA = "left";
    public const string TemplateB = "right";

    public const string BannerPositionLeft = "left";
    public const string BannerPositionRight = "right";
    public const string BannerPositionCenter = "center";

    public const string HeroIcon = "hero";
    public const string NormalIcon = "icon";

    public string Key { get; } = row.Key;
    public string BackgroundImage { get; } = row.Art("background_image", AssetKinds.MissionBanners, AssetKinds.Headers);
    public string ShowcasedHero { get; } = row.Link("showcased_hero", "heroes");
    public string ShowcasedIcon { get; } = row.Art("showcased_icon", AssetKinds.HeaderIcons);

    /// <summary>Whether the hero or the icon is shown.</summary>
    public string IconType { get; } = row.Text("icon_type");

    // Colours are written as in HTML.
    public string ContentColor { get; } = row.Text("content_color");
    public string TriangleColor { get; } = row.Text("triangle_color");
    public string TextColor { get; } = row.Text("text_color");
    public string DescriptionColor { get; } = row.Text("description_color");
    public string ItemContainerColor { get; } = row.Text("item_container_color");
    public string ItemNameColor { get; } = row.Text("item_name_color");
    public string SaleOfferTextColor { get; } = row.Text("sale_offer_text_color");

    public string SaleOfferTextPosition { get; } = row.Text("sale_offer_text_position");

    /// <summary>Where the store puts a banner.</summary>
    public string StoreBannerPosition { get; } =
        row.Has("store_banner_position") ? row.Text("store_banner_position") : BannerPositionLeft;

    public float LineSpacing { get; } = row.Float("line_spacing");

    /// <summary>The words stand on the left, and whoever is shown on the right; else the other way round.</summary>
    public bool BeginsLeft => Template == TemplateA;

    public string Template { get; } = row.Text("template");

    public float HeroPosX { get; } = row.Float("hero_pos_x");
    public float HeroPosY { get; } = row.Float("hero_pos_y");
    public float HeroPosHeight { get; } = row.Float("hero_pos_h");
    public float HeroPosWidth { get; } = row.Float("hero_pos_w");
    public bool HeroFlipped { get; } = row.IsTrue("hero_flipped");

    // On a banner with less room, where these aren't 0.
    public float HeroPosXSmall { get; } = row.Float("hero_pos_x_small");
    public float HeroPosYSmall { get; } = row.Float("hero_pos_y_small");
    public float HeroPosHeightSmall { get; } = row.Float("hero_pos_h_small");
    public float HeroPosWidthSmall { get; } = row.Float("hero_pos_w_small");
    public bool HeroFlippedSmall { get; } = row.IsTrue("hero_flipped_small");
}
