namespace Kelvarn.UI;

using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.MapTypes;
using Lingrel;

/// <summary>The shortcuts over the world map, and where the player looks.</summary>
public sealed class LOD2HudController : HudController
{
    readonly Label locationText;

    public LOD2HudController()
    {
        var box = new HorizontalLayout
        {
            Name = "Location", Place = Place.TopRight, Position = new(-10, -98), Padding = new Edges(9, 0, 11, 0), Spacing = 7,
            Align = Anchor.Left, Height = 32,
        };
        box.Object.Add(new Image(Plates.Chip));
        box.AddChildren(new Sign("pin", 19) { Colour = Palette.Text }, locationText = new Label("", TextKind.Value));
        AddChildren(new Column { Children = [box] });
    }

    /// <summary>Nothing in a scene without them.</summary>
    public static LOD2HudController? Instance => Game.Current.Find<LOD2HudController>();

    public void OnCameraUpdated(Coord coord) => locationText.Phrase = Phrase.Key("LOCATION_BOX", coord.X, coord.Y);

    protected override void Created() => Game.Current.Set(this);

    protected override void Destroyed() => Game.Current.Remove(this);

    protected override void Started()
    {
        base.Started();
        CameraControllerLOD2.OnCameraUpdated.Subscribe(this, OnCameraUpdated);
    }
}
