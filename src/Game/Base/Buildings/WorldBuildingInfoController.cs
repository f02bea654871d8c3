namespace Kelvarn.Base;

using System.Globalization;
using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// The label at the foot of a building of the base: its name, its level, and an arrow when it can be raised. A tap on it is one on the
/// building.
/// </summary>
public sealed class WorldBuildingInfoController : Component, ILateUpdated
{
    /// <summary>Metres for each unit of the interface.</summary>
    const float Scale = 0.042f;

    /// <summary>Metres from which it has just that size. From further away it is larger than it would seem, to be read from high above.</summary>
    const float Usual = 76;

    /// <summary>It stands so much nearer to the eye than its building, so that nothing hides it.</summary>
    const float Nearer = 15;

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
        var turn = camera.Object.Rotation;
        canvas.Object.Rotation = turn;
        var size = MathF.Sqrt(Vector3.Distance(camera.Object.Position, Object.Position) / Usual);
        canvas.Object.LocalScale = new(Scale * size);
        // Its foot stays where it is.
        canvas.Object.Position = Object.Position + Vector3.Transform(new Vector3(foot * (1 - size), -Nearer), turn);
        var area = plate.Box.Area;
        touched.Object.Position = Vector3.Transform(new Vector3(area.Center, 0), plate.Object.World);
        touched.Object.Rotation = turn;
        touched.Size = new((area.Size + new Vector2(2 * Margin)) * Scale * size, 0.1f);
    }
}
