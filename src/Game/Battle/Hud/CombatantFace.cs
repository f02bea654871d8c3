/*
 * Shows a combatant's portrait on a plate in the colour of his side. Show puts up the face he
 * brings along at once and then asks for his picture, which takes the face's place when it
 * arrives. The asset ids of these requests gather in loadedAssets until the element is destroyed,
 * and are then given up together.
 */
namespace Kelvarn.Battle;

using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>Somebody's face in the colour of his side, with his level in its corner.</summary>
public sealed class CombatantFace : Element
{
    static readonly Plate own = new() { Top = Palette.Blue, Bottom = Palette.DarkBlue, Cut = 12, Edge = Palette.Edge };
    static readonly Plate enemy = new() { Top = Palette.Red, Bottom = Palette.DarkRed, Cut = 12, Edge = Palette.Edge };
    static readonly Plate ally = new() { Top = Palette.Green, Bottom = Palette.DarkGreen, Cut = 12, Edge = Palette.Edge };
    static readonly Plate neutral = new() { Top = Colour.Hex("C8B288"), Bottom = Colour.Hex("8A7A5C"), Cut = 12, Edge = Palette.Edge };
    static readonly Plate corner = new() { Top = Palette.Night, Bottom = Palette.Night, Edge = Palette.Edge };

    readonly AssetIdUtility loadedAssets = new();
    readonly Image frame;
    readonly Image face;
    readonly Image levelGround;
    readonly Label level;

    /// <param name="isRight">It stands at the right edge of the window.</param>
    public CombatantFace(bool isRight)
    {
        frame = Object.Add(new Image { TakesPointer = false });
        var place = isRight ? Place.BottomRight : Place.BottomLeft;
        AddChildren(
            face = new Image { Inset = 4, Cut = new(10, 10), Covers = new(0.5f, 0.7f), TakesPointer = false },
            levelGround = new Image(corner) { Place = place, Position = new(0, -2), Size = new(32, 22), TakesPointer = false },
            level = new Label("", TextKind.Caption)
            {
                Place = place, Position = new(0, -2), Size = new(32, 22), Align = Anchor.Center, Colour = Palette.Amber,
            });
    }

    /// <summary>His level stands elsewhere.</summary>
    public bool IsBare
    {
        // An init setter runs after the constructor, so both objects exist by then; number and
        // ground are switched together.
        init => level.Active = levelGround.Active = !value;
    }

    public void Show(Combatant combatant)
    {
        // A side not named here gets the enemy's plate.
        frame.Sprite = combatant.Side switch
        {
            Side.Own => own,
            Side.Ally => ally,
            Side.Neutral => neutral,
            _ => enemy,
        };
        face.Sprite = combatant.Face;
        level.Value = combatant.Level.ToString("N0");
        // Without a picture to ask for, the face stays.
        if (combatant.Picture is { } ask)
            loadedAssets.Add(ask(face.Object.Id, picture =>
            {
                // The answer may come after the element is gone, or bring nothing; in the second
                // case the face set above remains.
                if (face.IsAlive && picture is not null)
                    face.Sprite = picture;
            }));
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();
}
