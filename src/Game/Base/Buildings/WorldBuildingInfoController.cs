namespace Kelvarn.Base;

using System.Globalization;
using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// The label at the foot of a building of the base: its name, its level, and an arrow when it can be raised. A tap on it is one
/// on the building.
/// </summary>
public sealed class WorldBuildingInfoController : Component, IBaseSign, ILateUpdated
{
    /// <summary>Metres for each unit of the interface.</summary>
    const float Scale = 0.052f;

    /// <summary>
    /// Metres from which it has just that size. From further away it is larger than it would seem, to be read from high above.
    /// </summary>
    const float Usual = 76;

    /// <summary>It stands so much nearer to the eye than its building, so that no roof or crane hides it.</summary>
    const float Nearer = 24;

    /// <summary>Units around it that a finger may miss it by.</summary>
    const float Margin = 8;

    readonly Canvas canvas;
    readonly HorizontalLayout plate;
    readonly BoxCollider touched = new() { Size = Vector3.Zero };
    readonly Holder infoRectTransform;
    readonly Label nameText;
    readonly Label levelText;
    readonly Sign upgradeArrow;
    Vector2 foot;

    public SignRank Rank => SignRank.Label;

    public (Vector3 Middle, Vector2 Size) Room { get; private set; }

    public float Raised { get; set; }

    bool IBaseSign.IsFree { set => canvas.Enabled = value; }

    public WorldBuildingInfoController()
    {
        plate = new HorizontalLayout { Padding = new Edges(7, 1, 9, 2), Spacing = 6, Align = Anchor.Center };
        plate.Object.Add(new Image(Plates.Chip) { TakesPointer = false });
        plate.AddChildren(
            upgradeArrow = new Sign("upgrade", 20) { Colour = Palette.Green, Active = false },
            levelText = new Label("", TextKind.Value) { Colour = Palette.Amber, IgnoreLocalizationAligment = true },
            nameText = new Label("", TextKind.Value));
        Children =
        [
            canvas = new Canvas
            {
                InWorld = true,
                Size = new(400, 60),
                TakesPointer = false,
                Children = [infoRectTransform = new Holder { Layout = new HorizontalLayout(), Children = [plate] }],
            },
            touched,
        ];
        canvas.Object.LocalScale = new(Scale);
    }

    /// <summary>Shows a building, or what has changed about it.</summary>
    public void Load(PlayerBuilding building, bool buildingNameEnabled)
    {
        nameText.Phrase = Phrase.Key(building.TuningBuilding?.LocalizationKey ?? "");
        nameText.Active = buildingNameEnabled;
        levelText.Value = building.Level.ToString(CultureInfo.CurrentCulture);
        if (building.TuningPlot is { } plot)
        {
            foot = new(-plot.LabelLength, -plot.LabelHeight);
            infoRectTransform.Position = foot / Scale;
        }
        upgradeArrow.Active = building.IsUpgradable();
    }

    /// <summary>It faces the player from wherever he looks.</summary>
    public void LateUpdate()
    {
        if (Camera.Main is not { } camera)
            return;
        var (turn, eye) = (camera.Object.Rotation, camera.Object.Position);
        canvas.Object.Rotation = turn;
        var distance = Vector3.Distance(eye, Object.Position);
        var size = MathF.Sqrt(distance / Usual) * (1 - Nearer / distance);
        canvas.Object.LocalScale = new(Scale * size);
        // Its foot is seen where it is.
        var place = Vector3.Lerp(Object.Position + Vector3.Transform(new Vector3(foot, 0), turn), eye, Nearer / distance);
        canvas.Object.Position = place + Vector3.Transform(new Vector3(-foot * size + new Vector2(0, Raised), 0), turn);
        var area = plate.Box.Area;
        var middle = Vector3.Transform(new Vector3(area.Center, 0), plate.Object.World);
        touched.Object.Position = middle;
        touched.Object.Rotation = turn;
        touched.Size = new((area.Size + new Vector2(2 * Margin)) * Scale * size, 0.1f);
        Room = (middle - Vector3.Transform(new Vector3(0, Raised, 0), turn), area.Size * Scale * size);
    }

    protected override void Started() => Object.FindAbove<SignRoom>()?.Add(this);
}
