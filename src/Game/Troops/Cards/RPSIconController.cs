namespace Kelvarn.Troops;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>The sign of a class, dark where it doesn't count.</summary>
public sealed class RPSIconController : Holder
{
    readonly Photo icon;
    readonly Sign locked;

    public RPSIconController() => AddChildren(
        icon = new Photo { Place = Place.Fill },
        locked = new Sign("lock", 16) { Place = Place.BottomRight, Active = false });

    /// <param name="size">How wide it is; its height is that of the row around it.</param>
    /// <param name="unlocked">The class counts already.</param>
    /// <param name="active">It helps against who is meant.</param>
    public void Load(RPSTypeDefinition rpsTypeDefinition, float size, bool unlocked, bool active)
    {
        Name = rpsTypeDefinition.RPSType;
        Size = new(size);
        locked.Active = !unlocked;
        icon.Colour = unlocked && active ? Palette.Text : Palette.DarkGrey;
        icon.Load(AssetLoadMethod.Default, (id, show) =>
            RPSAsset.GetRPSSprite(rpsTypeDefinition.ImageAsset, id, unlocked && active, show));
    }
}
