/*
 * Chooses the program for a material and hands it the light, air and view of the current picture.
 * Begin must come before the first Use of a picture, as Use and Light read their values from it.
 * Use makes a missing program through Make, calls Light when program or matrix changes, and then
 * sets culling and texture for the material. Programs are kept for later pictures until Dispose.
 */
namespace Kelvarn.Engine.Desktop;

using System.Numerics;

/// <summary>A program for each way in which surfaces answer the light, made when it is first needed.</summary>
sealed class MeshShaders(CardMemory memory) : IDisposable
{
    readonly Dictionary<(Shading, bool IsTextured, bool IsPainted, bool IsNight), Shader> shaders = [];
    Picture picture = null!;
    (Shader? Shader, Matrix4x4 ToPicture) used;

    public void Begin(Picture picture)
    {
        this.picture = picture;
        // Time, wind and light may differ in the new picture even where program and matrix don't,
        // so the first Use has to pass them again.
        used = default;
    }

    public void Use(Material material, in View view, in Matrix4x4 toPicture)
    {
        var key = (material.Shading, material.Texture is not null, !material.Transparent, picture.Surroundings.IsNight);
        if (!shaders.TryGetValue(key, out var shader))
            shaders[key] = shader = Make(key);
        // Batches that follow one another with the same program and matrix skip the long list of
        // values in Light. Going back to an earlier program sets them all again.
        if (used.Shader != shader || used.ToPicture != toPicture)
        {
            used = (shader, toPicture);
            shader.Use();
            Light(shader, view, toPicture);
        }
        // Culling goes with the material and not with the program, so it is set even when the
        // program stays.
        if (material.TwoSided)
            Rlgl.DisableBackfaceCulling();
        else
            Rlgl.EnableBackfaceCulling();
        if (material.Texture is { } texture)
        {
            Rlgl.ActiveTextureSlot(0);
            Rlgl.EnableTexture(TextureCopy.Of(texture, memory).Id);
        }
    }

    void Light(Shader shader, in View view, in Matrix4x4 toPicture)
    {
        var air = picture.Surroundings;
        shader.Set("toPicture", toPicture);
        // Without shadows everything is put at the place nearest to the sun.
        shader.Set("toShadow", view.Shadow?.ToMap ?? default);
        shader.Set("mapSize", view.Shadow?.MapSize ?? 1);
        // The width of one map point: a Span of 64 over a MapSize of 2048 gives 0.03125.
        shader.Set("mapPoint", view.Shadow is { } shadow ? shadow.Span / shadow.MapSize : 0);
        shader.Set("eye", view.Eye);
        shader.Set("time", picture.Time);
        shader.Set("sunDirection", Vector3.Normalize(air.SunDirection));
        shader.Set("sunColour", air.SunColour);
        shader.Set("skyColour", air.SkyColour);
        shader.Set("groundColour", air.GroundColour);
        shader.Set("fogColour", air.FogColour);
        shader.Set("clouds", air.Clouds);
        shader.Set("wind", air.Wind);
        shader.Set("gust", air.Gust);
        shader.Set("fogRange", new Vector2(air.Fog.Start, air.Fog.End));
    }

    static Shader Make((Shading Shading, bool IsTextured, bool IsPainted, bool IsNight) key)
    {
        // Traits become #define lines in the shader's source. Water also takes LIT, and its
        // texture counts as MIRROR: textured, opaque water at night yields WATER, LIT, MIRROR,
        // PAINTED and NIGHT.
        List<string> traits = [key.Shading.ToString().ToUpperInvariant()];
        if (key.Shading == Shading.Water)
            traits.Add("LIT");
        if (key.IsTextured)
            traits.Add(key.Shading == Shading.Water ? "MIRROR" : "TEXTURED");
        if (key.IsPainted)
            traits.Add("PAINTED");
        if (key.IsNight)
            traits.Add("NIGHT");
        if (!DesktopWindow.HasGraphicsCard)
            traits.Add("QUICK");
        var shader = new Shader("mesh", [.. traits]);
        shader.Use();
        shader.SetSampler("surfacePicture", 0);
        // Must agree with the slot in which SunMap leaves its texture.
        shader.SetSampler("shadowMap", 1);
        return shader;
    }

    public void Dispose()
    {
        foreach (var shader in shaders.Values)
            shader.Dispose();
    }
}
