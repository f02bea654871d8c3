namespace Kelvarn.Content.Models;

/// <summary>How one model is made, and how its picture is taken.</summary>
/// <param name="IsStudied">Its picture fills half a screen.</param>
readonly record struct Recipe(string Name, Func<Sketch> Build, bool Moves, bool IsHeld, bool IsStudied, bool Flies);
