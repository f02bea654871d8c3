namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Floats over the buildings of one kind when they have produced enough. A tap on it collects.</summary>
public sealed class ResourceCollectionIconController : WorldMarker
{
    static readonly Plate plate = new()
    {
        Top = Palette.LightSteel,
        Bottom = Palette.DarkSteel,
        Radius = 34,
        Edge = Palette.Amber,
        EdgeWidth = 3,
        Shadow = 8,
    };

    readonly Button button;
    readonly Sign resourceImage;

    public ResourceCollectionIconController()
    {
        Size = new(68);
        AddChildren(button = new Button { Place = Place.Fill });
        button.Object.Add(new Image(plate));
        button.AddChildren(resourceImage = new Sign("", 40));
    }

    /// <summary>The player was led here: it hops until he sees what to tap.</summary>
    public void Beckon() => Tweens.Run(
        button, 2.4f, share => button.Scale = new(1 + 0.3f * MathF.Abs(MathF.Sin(share * 4 * MathF.PI)))).Ease = Eases.Linear;

    /// <param name="resourceType">The kind of the buildings.</param>
    public void Load(string resourceType, Action action)
    {
        Name = $"Collect{resourceType}";
        var resource = resourceType switch
        {
            BulkResourceCollectionController.SILVER_BUILDING_TYPE => "silver",
            BulkResourceCollectionController.OIL_BUILDING_TYPE => "oil",
            _ => "steel",
        };
        (resourceImage.Icon, resourceImage.Colour) = (Goods.SignOf(resource), Goods.ColourOf(resource));
        button.Clicked = action;
        var bob = Tweens.Value(button, -3, 3, 0.8f, y => button.Position = new(0, y)).Repeat(0, backAndForth: true);
        bob.Ease = Eases.InOutSine;
    }

    /// <summary>Tells how much that was, and lets it fly to the player's stores.</summary>
    public static void ShowCollectedResources(SceneObject buildings, string resourceType, long amount)
    {
        const float above = 5;
        var text = new ResourceTextPopupController { Target = buildings.Position + Vector3.UnitY * above };
        text.Attach(buildings);
        text.Load(resourceType, amount);
    }
}
