/*
 * Lays out the models found directly under the "Models/" folder in rows on a flat ground, and
 * slides a camera along them. The constructor does the whole layout: All makes the views, the loop
 * gives each a square cell, and Put places the view with its collider and sign and records it in
 * the models list. That list then serves the names and the search by name. Move and the search
 * both end in the private LookAt, which keeps Seen between 0 and Length.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Every model of the content on one long ground, the small ones in front, each under its own name and with a sign before it. The
/// player drags along the rows.
/// </summary>
sealed class ModelYard : Component
{
    const float Width = 64;

    readonly Camera camera = new() { FieldOfView = 30 };
    readonly List<(string Name, Vector3 Place, float Size)> models = [];

    public ModelYard()
    {
        Children = [camera];
        Vector2 next = default;
        var row = 0f;
        // False sorts before true, so sides below 10 come first; within both halves the order is
        // by ordinal name.
        foreach (var view in All().OrderBy(view => Side(view) >= 10).ThenBy(view => view.Name, StringComparer.Ordinal))
        {
            // The extra 2 keeps neighbours apart: a model 6 wide gets a cell of 8.
            var side = Side(view) + 2;
            // With next.X at 60, a cell of 8 would reach 68, past 64, so a new row starts behind
            // the deepest cell of the last one.
            if (next.X + side > Width)
                (next, row) = (new(0, next.Y + row), 0);
            Put(view, new(next.X + side / 2 - Width / 2, 0, next.Y + side / 2), side);
            (next.X, row) = (next.X + side, Math.Max(row, side));
        }
        // next.Y is only the front edge of the last row, so its depth is added. LookAt clamps to
        // Length and therefore has to come later.
        Length = next.Y + row;
        AddChildren(new MeshView { Mesh = Ground(Length) });
        LookAt(0);
    }

    public IReadOnlyList<string> Names => [.. models.Select(model => model.Name)];

    float Length { get; }

    float Seen { get; set; }

    public void Move(float by) => LookAt(Seen + by);

    /// <summary>
    /// An unknown name finds the default tuple, whose Z of 0 leads back to the first row.
    /// </summary>
    public void LookAt(string name) => LookAt(models.Find(model => model.Name == name).Place.Z);

    void LookAt(float along)
    {
        Seen = Math.Clamp(along, 0, Length);
        // From 44 behind to 18 ahead is 62 along the ground, as much as the height, so the view
        // falls at 45 degrees.
        camera.LookFrom(new(0, 62, Seen - 44), new(0, 0, Seen + 18));
    }

    static IEnumerable<ModelView> All()
    {
        // Names are grouped without their trailing digits. Of barn1 to barn30 this keeps barn1,
        // barn10, barn20 and barn30; a group of fewer than ten stays whole.
        const string folder = "Models/";
        // Buildings look a little different at every level; every tenth shows how they grow.
        // What lies in folders of its own, like whole landscapes, has pages of its own.
        var names = Assets.Current.Names
            .Where(name => name.StartsWith(folder, StringComparison.Ordinal) && !name[folder.Length..].Contains('/'))
            .GroupBy(name => name.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9'))
            .SelectMany(looks => looks.Count() < 10 ? looks : looks.Where(name => name.EndsWith('0') || name == looks.Key + "1"));
        foreach (var name in names)
        {
            if (Assets.Current.Get<Template>(name).Make() is ModelView view)
            {
                view.Name = name[folder.Length..];
                yield return view;
            }
        }
    }

    static Mesh Ground(float length)
    {
        const float beyond = 80;
        var ground = new Mesh();
        ground.Set(
            [
                new(-Width - beyond, 0, -beyond),
                new(-Width - beyond, 0, length + beyond),
                new(Width + beyond, 0, length + beyond),
                new(Width + beyond, 0, -beyond),
            ],
            [.. Enumerable.Repeat(Vector3.UnitY, 4)],
            [.. Enumerable.Repeat(Colour.Hex("8E7A58"), 4)],
            [0, 1, 2, 0, 2, 3]);
        return ground;
    }

    static float Side(ModelView view) => view.Model is { } model ? Math.Max(model.Bounds.Size.X, model.Bounds.Size.Z) : 1;

    void Put(ModelView view, Vector3 place, float side)
    {
        var bounds = view.Model!.Bounds;
        // Taking off the centre of the bounds puts the middle of the model, not its origin, on the
        // middle of the cell. Its height is left alone.
        view.Object.LocalPosition = place - new Vector3(bounds.Center.X, 0, bounds.Center.Z);
        view.Object.LocalRotation = Quaternion.Identity;
        view.Paint = Palette.DarkBlue;
        view.Object.Add(new BoxCollider { Center = bounds.Center, Size = bounds.Size });
        // At a scale of 0.05 the width of side * 20 comes out as side, so the sign is as wide as
        // its cell.
        var sign = new Canvas
        {
            Name = "Sign",
            InWorld = true,
            Size = new(side * 20, 24),
            Scale = new(0.05f),
            Children = [new Label(view.Name, TextKind.Caption) { Place = Place.Fill, Align = Anchor.Center, HasShadow = true }],
        };
        sign.Object.LocalPosition = place + new Vector3(0, 0.6f, -side / 2 + 0.2f);
        sign.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 3);
        AddChildren(view, sign);
        models.Add((view.Name, place, side));
    }
}
