namespace Kelvarn.Generator;

using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

/// <summary>One parameter of a record's constructor.</summary>
sealed class Field(IParameterSymbol parameter, int place)
{
    static readonly SymbolDisplayFormat nullableNames = SymbolDisplayFormat.FullyQualifiedFormat
        .AddMiscellaneousOptions(SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier);

    public string Name { get; } = parameter.Name;

    /// <summary>The variable that holds the field while a record is read.</summary>
    public string Variable { get; } = "field" + place;

    public bool IsRequired { get; } = !parameter.HasExplicitDefaultValue;

    /// <summary>Whether the field can be absent.</summary>
    public bool IsNullable { get; } = parameter.NullableAnnotation == NullableAnnotation.Annotated;

    /// <summary>The type as declared.</summary>
    public string TypeName { get; } = parameter.Type.ToDisplayString(nullableNames);

    /// <summary>The type of the value, when there is one.</summary>
    public ITypeSymbol Type { get; } =
        parameter.Type is INamedTypeSymbol { OriginalDefinition.SpecialType: SpecialType.System_Nullable_T } nullable
            ? nullable.TypeArguments[0]
            : parameter.Type;

    /// <summary>The default value, as source.</summary>
    public string Default { get; } =
        parameter is { HasExplicitDefaultValue: true, ExplicitDefaultValue: { } value }
            ? $"({parameter.Type.ToDisplayString(nullableNames)})({SymbolDisplay.FormatPrimitive(value, true, false)})"
            : "default";

    public T Mark<T>(string attribute) =>
        Attribute(parameter, attribute) is { ConstructorArguments.Length: 1 } mark
            ? (T)mark.ConstructorArguments[0].Value!
            : throw new UnfitRecordException($"{Name} has no [{attribute.Replace("Attribute", "")}]");

    public bool Has(string attribute) => Attribute(parameter, attribute) is not null;

    public static IReadOnlyList<Field> Of(INamedTypeSymbol record) =>
        record is { IsRecord: true, IsSealed: true, ContainingType: null }
            ? [.. Constructor(record).Parameters.Select((parameter, index) => new Field(parameter, index + 1))]
            : throw new UnfitRecordException("only a sealed record outside other types can be exchanged");

    // The one that lists the fields; the other copies a record.
    static IMethodSymbol Constructor(INamedTypeSymbol record) =>
        record.InstanceConstructors.First(constructor => constructor.Parameters.Length == 0 || !constructor.IsImplicitlyDeclared);

    static AttributeData? Attribute(IParameterSymbol parameter, string name) =>
        parameter.GetAttributes().FirstOrDefault(attribute => attribute.AttributeClass?.Name == name);
}
