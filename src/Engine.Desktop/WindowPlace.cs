namespace Kelvarn.Engine.Desktop;

using System.Globalization;

/// <summary>How a window was left, in points of the desktop. Maximised, it keeps the place to which it goes back.</summary>
public readonly record struct WindowPlace(int X, int Y, int Width, int Height, bool IsMaximised)
{
    /// <summary>What <see cref="ToString"/> wrote; none from anything else.</summary>
    public static WindowPlace? Read(string text)
    {
        var numbers = text.Split(' ').Select(part => int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : (int?)null).ToList();
        return numbers is [{ } x, { } y, { } width, { } height, { } maximised] ? new(x, y, width, height, maximised != 0) : null;
    }

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{X} {Y} {Width} {Height} {(IsMaximised ? 1 : 0)}");
}
