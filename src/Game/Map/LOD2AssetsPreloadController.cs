namespace Kelvarn.Map;

using Kelvarn.Content;

/// <summary>Loads the sounds and the music of the world map.</summary>
public sealed class LOD2AssetsPreloadController : AssetsPreloadController
{
    protected override IEnumerable<LoadGroup> Groups =>
        [Sounds(InterfaceSounds.OfMap), Music("LOD2"), Sounds(LOD2Map.sfxLOD2Defaults)];
}
