namespace Kelvarn.Troops;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A square with what stands at its end, in the player's colour: before a hall, or inside his gate.</summary>
public class CourtWindow : SceneWindow
{
    protected static readonly Colour Own = Colour.Hex("2F7BE6");

    Component? court;
    string shown = "";

    public CourtWindow(string name = "")
    {
        (Camera.FieldOfView, Camera.Far, Camera.Background) = (14.3f, 140, Colour.Hex("A9C3D6"));
        Look(new(0, 4.3f, -37), new(0, 2.2f, 0));
        if (name.Length > 0)
            ShowCourt(name);
    }

    protected void ShowCourt(string name)
    {
        if (shown == name)
            return;
        shown = name;
        court?.Object.Destroy();
        court = Assets.Current.Get<Template>($"Models/Forecourts/{name}").Make();
        if (court is ModelView view)
            view.Paint = Own;
        Set(court);
    }
}
