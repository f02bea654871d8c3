/*
 * Moves the view over a ModelYard in two ways, by dragging and by choosing a name, once Started
 * has found the yard in the gallery scene.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>A walk along all models, and the list that leads to each.</summary>
sealed class ModelsPage : Holder, IPointerDragged
{
    const float MetresForPoint = 0.06f;

    readonly Choice names = new() { Name = "Models", Place = Place.FillBottom, Position = new(0, 16), Size = new(-32, 56) };
    ModelYard? yard;

    public ModelsPage()
    {
        Place = Place.Fill;
        AddChildren(new Image { Place = Place.Fill, Colour = Colour.Clear }, names);
    }

    /// <summary>
    /// Does nothing until the yard is found. A drag of 100 moves the view by -6.
    /// </summary>
    public void Dragged(PointerEvent pointer) => yard?.Move(-pointer.Delta.Y * MetresForPoint);

    protected override void Started()
    {
        yard = Object.FindAbove<GalleryScene>()!.Object.FindBelow<ModelYard>()!;
        names.Options = yard.Names;
        // Names keeps the order of the layout, so the index of the option fits.
        names.Chosen = index => yard.LookAt(yard.Names[index]);
    }
}
