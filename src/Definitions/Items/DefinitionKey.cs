namespace Kelvarn;

/// <summary>A definition of something that has levels.</summary>
public readonly record struct DefinitionKey(string Name, int Level)
{
    public override string ToString() => $"[DefinitionKey] Name={Name}, Level={Level}";
}

/// <summary>A field of a row and what it holds.</summary>
public readonly record struct DefinitionProperty(string Id, string Property);
