namespace Kelvarn.Generator;

using System;
using Microsoft.CodeAnalysis;

/// <summary>Writes the encoding, the decoding and the text of the records that client and service exchange.</summary>
[Generator]
public sealed class RecordGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        Complete(context, "Kelvarn.Wire.MessageAttribute", MessageSource.For);
        Complete(context, "Kelvarn.Documents.DocumentAttribute", DocumentSource.For);
        Complete(context, "Kelvarn.Documents.ScriptAttribute", DocumentSource.For);
    }

    // Each record becomes plain text at once. Texts compare by value, so the compiler sees which records didn't change.
    static void Complete(
        IncrementalGeneratorInitializationContext context, string attribute, Func<INamedTypeSymbol, AttributeData, string> write)
    {
        var sources = context.SyntaxProvider.ForAttributeWithMetadataName(
            attribute,
            (_, _) => true,
            (found, _) => (Name: found.TargetSymbol.ToDisplayString(), Text: Write(found)));
        context.RegisterSourceOutput(sources, (output, source) => output.AddSource(source.Name + ".g.cs", source.Text));

        string Write(GeneratorAttributeSyntaxContext found)
        {
            try
            {
                return write((INamedTypeSymbol)found.TargetSymbol, found.Attributes[0]);
            }
            catch (UnfitRecordException fault)
            {
                return $"#error {found.TargetSymbol.Name}: {fault.Message}\n";
            }
        }
    }
}

/// <summary>A record that can't be written as it is declared; the message becomes a compiler error.</summary>
sealed class UnfitRecordException(string message) : Exception(message);
