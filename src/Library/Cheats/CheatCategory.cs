namespace Kelvarn.Cheats;

/// <summary>Under which heading an option stands.</summary>
public readonly record struct CheatCategory(string Name)
{
    public override string ToString() => Name;
}
