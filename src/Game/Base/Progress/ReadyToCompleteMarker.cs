namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.UI;

/// <summary>Dances over a building whose new level waits to be taken. A tap on it is one on the building.</summary>
public sealed class ReadyToCompleteMarker : Component, IBaseSign, IReadyMark
{
    /// <summary>Metres for each unit of the interface.</summary>
    const float Scale = 0.05f;

    /// <summary>How far it dances up.</summary>
    const float Jump = 0.9f;

    readonly Canvas canvas;

    public ReadyToCompleteMarker()
    {
        var button = new Button
        {
            Name = "Ready",
            Place = Place.Fill,
            Clicked = () => Object.FindAbove<PlotController>()?.OnClick(),
        };
        button.Object.Add(new Image(Plates.Button(Tone.Green)));
        button.AddChildren(new Sign("check", 46) { Colour = Tone.Green.Ink() });
        Children = [canvas = new Canvas { InWorld = true, Size = new(64), Children = [button] }];
        canvas.Object.LocalScale = new(Scale);
        canvas.Object.Add(new InWorldUIController());
    }

    public SignRank Rank => SignRank.Bar;

    public (Vector3 Middle, Vector2 Size) Room =>
        (Object.Position + new Vector3(0, Jump / 2, 0), canvas.Size * Scale + new Vector2(0, Jump));

    float IBaseSign.Raised { get; set; }

    bool IBaseSign.IsFree { set => canvas.Enabled = value; }

    public void Load(Activity activity, BuildingController building)
    {
        building.AddChildren(this);
        Object.LocalPosition += new Vector3(0, building.InWorldUIHeight, 0);
    }

    protected override void Started()
    {
        Tweens.Move(canvas.Object, new(0, Jump, 0), 0.45f).Repeat(0, backAndForth: true);
        Object.FindAbove<SignRoom>()?.Add(this);
    }
}
