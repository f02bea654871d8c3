/*
 * Saves a picture of each gallery page under /tmp, after setting the window to the size in SHOT,
 * such as 800x600, if that is set.
 */
namespace Kelvarn.Tests;
using Kelvarn.Engine;
using Kelvarn.UI;
public sealed class Shots : GameFixture
{
    [Fact]
    public void Shoot()
    {
        if (Environment.GetEnvironmentVariable("SHOT") is { } size) { var p = size.Split('x'); Window.Size = new(int.Parse(p[0]), int.Parse(p[1])); }
        var gallery = Stage.Instantiate(() => new GalleryScene());
        foreach (var page in GalleryScene.Pages)
        {
            Frames(1);
            gallery.Show(page);
            Frames(2);
            PaintedWindow.Save(Stage, $"/tmp/{page}.png", Colour.Hex("8E7A58"));
        }
    }
}
