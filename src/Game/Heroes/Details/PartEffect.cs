namespace Kelvarn.Heroes;

using System.Globalization;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Utility;

/// <summary>An effect that shows what is done with parts. Its pieces "Part1", "Part2" and so on wear the pictures of those parts.</summary>
static class PartEffect
{
    const string Piece = "Part";

    /// <param name="holder">Where it plays.</param>
    public static void Show(string name, Element holder, params IReadOnlyList<Sprite?> parts) =>
        UIFXAsset.GetUIFXObjectDefault(name, (_, effect) =>
        {
            if (!holder.IsAlive || (effect ?? AssetSystem.Instance.LoadFallbackAsset())?.Make() is not { } made)
                return;
            foreach (var image in made.Object.FindAll<Image>())
            {
                if (NumberOf(image.Object.Name) is { } number && parts.ElementAtOrDefault(number - 1) is { } picture)
                    image.Sprite = picture;
            }
            made.Object.SetParent(holder.Object);
        });

    /// <summary>Where there is only one, it has no number.</summary>
    static int? NumberOf(string piece) => piece == Piece ? 1
        : piece.StartsWith(Piece, StringComparison.Ordinal)
            && int.TryParse(piece.AsSpan(Piece.Length), CultureInfo.InvariantCulture, out var number) ? number
        : null;
}
