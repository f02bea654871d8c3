namespace Kelvarn.Base;

using System.Globalization;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>An amount that rises from where it was taken in, while the goods fly to their counter.</summary>
public sealed class ResourceTextPopupController : WorldMarker
{
    const float LifeTime = 1.6f;
    const float Rise = 0.07f;

    /// <summary>Units below the upper edge of the window where the bar leaves it free.</summary>
    const float Lowered = 135;

    readonly Group group;
    readonly Sign iconImage;
    readonly Label resourcesAmountText;

    public ResourceTextPopupController()
    {
        group = Object.Add(new Group { TakesPointer = false });
        Object.Add(new HorizontalLayout { Padding = new Edges(10, 2, 14, 3), Spacing = 8, Align = Anchor.Center });
        Object.Add(new Image(Plates.Chip) { TakesPointer = false });
        AddChildren(
            iconImage = new Sign("", 34),
            resourcesAmountText = new Label("", TextKind.Title) { HasShadow = true, IgnoreLocalizationAligment = true });
    }

    /// <summary>Where the goods come from high up, it stays below the bar.</summary>
    public override void LateUpdate()
    {
        base.LateUpdate();
        var window = Stage.Current.Window.Size;
        Position = Position with { Y = Math.Min(Position.Y, window.Y / Canvas.ScaleIn(window) - Lowered) };
    }

    public void Load(string resourceType, long amount)
    {
        (iconImage.Icon, iconImage.Colour) = (Goods.SignOf(resourceType), Goods.ColourOf(resourceType));
        resourcesAmountText.Value = amount.ToString(CultureInfo.InvariantCulture);
        var from = Offset;
        var life = Tweens.Run(this, LifeTime, share =>
        {
            Offset = from + Rise * share;
            group.Opacity = Math.Min(1, (1 - share) * 3);
        });
        life.Completed = Object.Destroy;
        LateUpdate();
        FXResourceCollection.Existing?.CollectResource(resourceType, new(Object.Position.X, Object.Position.Y));
    }
}
