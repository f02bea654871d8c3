namespace Kelvarn.Controllers;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Lets a camera draw into a picture, upright and as large as the window, for a screen to show.</summary>
public sealed class OffscreenRenderingController : Component
{
    public required Camera Camera { get; init; }

    /// <summary>Its size as a share of the window's.</summary>
    public float RenderTextureScale { get; init; } = 1;

    /// <summary>Scenes that are drawn like this stand far from each other.</summary>
    public int RenderSlot { get; init; } = 1;

    public RenderTexture? Texture { get; private set; }

    public int Width => Texture?.Width ?? 0;

    public int Height => Texture?.Height ?? 0;

    public void CreateTexture()
    {
        var window = Stage.Current.Window.Size;
        Texture = new RenderTexture(
            (int)(RenderTextureScale * Math.Min(window.X, window.Y)), (int)(RenderTextureScale * Math.Max(window.X, window.Y)));
        Camera.Target = Texture;
    }

    public void DestroyTexture() => Camera.Target = Texture = null;

    public void MoveToUniquePosition() => Object.LocalPosition = new Vector3(RenderSlot * -10_000, -10_000, -1_000);

    protected override void Destroyed() => DestroyTexture();
}
