namespace Kelvarn.Map;

using System.Globalization;
using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.UI;
using Lingrel;

/// <summary>Takes the player to a tile whose numbers he writes. What he leaves empty stays as it is.</summary>
public sealed class LocationInputPopupController : Popup<Vector2>
{
    readonly HorizontalLayout fields;
    readonly ActionButton go;
    TextField xInput = null!;
    TextField yInput = null!;

    public LocationInputPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("LOCATION_POPUP_TITLE"),
            Close = Complete,
            Children =
            [
                fields = new HorizontalLayout { Spacing = 12 },
                go = new ActionButton { Name = "Go", Icon = "pin", Label = Phrase.Key("LOCATION_POPUP_GO"), Height = 68, Clicked = AcceptClicked },
            ],
        },
    ];

    public void AcceptClicked()
    {
        var target = new Coord(xInput.Number ?? (int)Data.X, yInput.Number ?? (int)Data.Y);
        LOD2Map.Existing?.GoToCoord(target, immediately: true);
        Complete();
    }

    public static string ToEnglishNumber(string value) => KelvInputField.ToEnglishNumber(value);

    protected override void Started()
    {
        fields.AddChildren(xInput = Field("X", Data.X), yInput = Field("Y", Data.Y));
        yInput.Submitted = _ => go.Click();
        AskFor(xInput, () => go);
    }

    static TextField Field(string name, float now) =>
        new(((int)now).ToString(CultureInfo.InvariantCulture)) { Name = name, Grow = new(1, 0), IsNumeric = true, Limit = 6 };
}
