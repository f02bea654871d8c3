namespace XKCore;

/// <summary>A record of a table, found by its key.</summary>
public abstract class TuningDefinition
{
    public string Key { get; init; } = "";
}

/// <summary>What a table is about.</summary>
public sealed record TuningDefinitionType(string Name)
{
    public override string ToString() => Name;
}

/// <summary>A table as it is stored.</summary>
public class TuningDefinitionList<T> where T : TuningDefinition
{
    public List<T> DefinitionList { get; init; } = [];

    public IReadOnlyList<T> GetList() => DefinitionList;
}

/// <summary>A table as it is used.</summary>
public abstract class TuningDefinitionContainer(IEnumerable<TuningDefinition> definitions)
{
    public IReadOnlyDictionary<string, TuningDefinition> TuningDefDictionary { get; } =
        definitions.ToDictionary(definition => definition.Key);
}

public sealed class TuningDefinitionContainer<T>(IReadOnlyList<T> definitions) : TuningDefinitionContainer(definitions)
    where T : TuningDefinition
{
    /// <summary>In the order of the file.</summary>
    public IReadOnlyList<T> TuningDefList => definitions;
}

/// <summary>Where the records of a class come from.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TuningDefinitionAttribute(string dataSourcePath) : Attribute
{
    public string DataSourcePath => dataSourcePath;
}
