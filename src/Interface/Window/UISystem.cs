namespace Kelv.Systems;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Owns the main canvas of the scene, on which its bars and markers lie.</summary>
public sealed class UISystem : SystemComponent<UISystem>
{
    readonly Canvas canvas;

    public UISystem()
    {
        canvas = new Canvas { Name = "Main" };
        canvas.Object.Add(new MainCanvas());
        canvas.Object.SetParent(Object);
    }

    /// <summary>Points of the window for each unit of the interface.</summary>
    public float GetUIScaleFactor => Canvas.ScaleIn(Stage.Current.Window.Size);

    protected override SceneObject Inside => canvas.Object;
}
