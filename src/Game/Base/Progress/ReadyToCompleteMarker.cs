namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Dances over a building whose new level waits to be taken. A tap on it is one on the building.</summary>
public sealed class ReadyToCompleteMarker : Component
{
    readonly Canvas canvas;

    public ReadyToCompleteMarker()
    {
        var button = new Button { Name = "Ready", Place = Place.Fill, Clicked = () => Object.FindAbove<PlotController>()?.OnClick() };
        button.Object.Add(new Image(Plates.Button(Tone.Green)));
        button.AddChildren(new Sign("check", 46) { Colour = Tone.Green.Ink() });
        Children = [canvas = new Canvas { InWorld = true, Size = new(64), Children = [button] }];
        canvas.Object.LocalScale = new(0.05f);
        canvas.Object.Add(new InWorldUIController());
    }

    public void Load(int height) => Object.LocalPosition += new Vector3(0, height, 0);

    protected override void Started() =>
        Tweens.Move(canvas.Object, new(0, 0.9f, 0), 0.45f).Repeat(0, backAndForth: true);
}
