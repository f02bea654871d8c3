namespace Kelvarn.Definitions;

/// <summary>What a banner looks like: its ground, the colour of that, and who stands before it.</summary>
public sealed class HeaderTemplateDefinition(Row row)
{
    const string TemplateA = "left";

    public string Key { get; } = row.Key;
    public string BackgroundImage { get; } = row.Text("background_image");
    public string ShowcasedHero { get; } = row.Text("showcased_hero");

    /// <summary>As in HTML.</summary>
    public string ContentColor { get; } = row.Text("content_color");

    /// <summary>The words stand on the left, and whoever is shown on the right; else the other way round.</summary>
    public bool BeginsLeft { get; } = row.Text("template") == TemplateA;

    public float HeroPosX { get; } = row.Float("hero_pos_x");
    public float HeroPosY { get; } = row.Float("hero_pos_y");
    public float HeroPosHeight { get; } = row.Float("hero_pos_h");
    public float HeroPosWidth { get; } = row.Float("hero_pos_w");
    public bool HeroFlipped { get; } = IsTrue(row, "hero_flipped");

    // On a banner with less room, where these aren't 0.
    public float HeroPosXSmall { get; } = row.Float("hero_pos_x_small");
    public float HeroPosYSmall { get; } = row.Float("hero_pos_y_small");
    public float HeroPosHeightSmall { get; } = row.Float("hero_pos_h_small");
    public float HeroPosWidthSmall { get; } = row.Float("hero_pos_w_small");
    public bool HeroFlippedSmall { get; } = IsTrue(row, "hero_flipped_small");

    static bool IsTrue(Row row, string field) => row.Text(field).Equals("true", StringComparison.OrdinalIgnoreCase);
}
