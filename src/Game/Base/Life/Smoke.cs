namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>What rises from the chimneys of a model: its groups "smoke1", "smoke2" and so on.</summary>
static class Smoke
{
    public static void Light(ModelView view)
    {
        for (var i = 1; view.Group($"smoke{i}") is { } chimney; i++)
            chimney.Add(Make());
    }

    static Particles Make() => new()
    {
        Most = 16,
        Rate = 1.8f,
        Life = (5, 7),
        Speed = (0.9f, 1.3f),
        Size = (0.9f, 1.3f),
        Growth = 3.2f,
        Pull = new(0.16f, 0.05f, 0.1f),
        Colours = [Colour.Hex("E4E0D800"), Colour.Hex("D8D4CA78"), Colour.Hex("C4C2BC48"), Colour.Hex("C4C2BC00")],
    };
}
