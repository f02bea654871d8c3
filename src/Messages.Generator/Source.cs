/*
 * Indents, joins and quotes the pieces of code that the generators put into their templates.
 */
namespace Kelvarn.Generator;

using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis.CSharp;

/// <summary>Pieces of source text.</summary>
static class Source
{
    /// <summary>
    /// The separator stands between lines, not after the last, as an argument list needs; no lines
    /// give an empty string.
    /// </summary>
    public static string Lines(int indent, IEnumerable<string> lines, string separator = "") =>
        string.Join(separator + "\n", lines.Select(line => new string(' ', indent) + line));

    public static string Text(string value) => SymbolDisplay.FormatLiteral(value, quote: true);
}
