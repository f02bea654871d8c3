namespace Kelvarn.Map;

using System.Globalization;
using System.Numerics;
using System.Text;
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
        try
        {
            LOD2Map.Existing?.GoToCoord(new Coord(Read(xInput.Value, Data.X), Read(yInput.Value, Data.Y)), immediately: true);
        }
        catch (Exception fault) when (fault is FormatException or OverflowException)
        {
            Log.Info($"Exception going to coordinate: {fault.Message}");
        }
        Complete();
    }

    /// <summary>The digits of any script as 0 to 9, without whatever stands between them.</summary>
    public static string ToEnglishNumber(string value)
    {
        var digits = new StringBuilder();
        foreach (var character in value.Where(char.IsDigit))
            digits.Append((int)char.GetNumericValue(character));
        return digits.ToString();
    }

    protected override void Started()
    {
        fields.AddChildren(xInput = Field("X", Data.X), yInput = Field("Y", Data.Y));
        yInput.Submitted = _ => go.Click();
        AskFor(xInput, () => go);
    }

    static int Read(string typed, float now) =>
        typed.Length == 0 ? (int)now : int.Parse(ToEnglishNumber(typed), CultureInfo.InvariantCulture);

    static TextField Field(string name, float now) =>
        new(((int)now).ToString(CultureInfo.InvariantCulture)) { Name = name, Grow = new(1, 0), IsNumeric = true, Limit = 6 };
}
