namespace XKCore;

using Kelvarn.Engine;

/// <summary>How high a step of the land is, and which entry of the palette covers its slopes.</summary>
public readonly record struct TileElevation(int InclineTileset, float WorldHeight);

/// <summary>What flies over the land.</summary>
public sealed record MapDecorations
{
    public const int DefaultBirdDensity = 3;
    public const int DefaultCloudDensity = 3;
    public const float DefaultCloudHeight = 23;

    public int BirdDensity { get; init; } = DefaultBirdDensity;

    public int CloudDensity { get; init; } = DefaultCloudDensity;

    public float CloudHeight { get; init; } = DefaultCloudHeight;

    public Template? FlockAsset { get; init; }

    public IReadOnlyList<Template> Clouds { get; init; } = [];
}

/// <summary>What a map is made from: pictures in which a point is a tile, and what their colours mean.</summary>
public sealed record MapDesc
{
    public const string MapCollisionPostFix = "_collision";
    public const string GrasslandsTerrainName = "grasslands";
    public const string DesertTerrainName = "desert";
    public const string ArcticTerrainName = "arctic";
    public const string DefaultMapFilePath = "Assets/Resources/Area_Maps/Map_0.bytes";
    public const int DefaultNumElevations = 3;
    public const int DefaultTransitionPaletteIndex = 1;
    public const float DefaultElevationInc = 0.5f;

    public static int MapFileVersion => Miravoll.Services.Mosaiq.TileParser.MapFileVersion;

    public Texture? PropMap { get; init; }

    public Texture? FeatureMap { get; init; }

    public Texture? HeightMap { get; init; }

    public MapPalette? FeaturePalette { get; init; }

    public MapPalette? PropPalette { get; init; }

    public MapDecorations? MapDecorations { get; init; }

    public IReadOnlyList<TileElevation> Elevations { get; init; } =
    [
        .. Enumerable.Range(1, DefaultNumElevations)
            .Select(step => new TileElevation(DefaultTransitionPaletteIndex, step * DefaultElevationInc)),
    ];

    public string MapFilePath { get; init; } = "tmp_map";
}
