namespace Kelvarn.Definitions;

/// <summary>
/// A kind of picture, model or sound. All things of a kind lie in one folder, each in a place of its own, where the same names
/// stand for the same looks of it.
/// </summary>
/// <param name="Folder">When it ends in "_", a thing's key follows without a "/".</param>
/// <param name="Names">
/// What lies in the place of each thing; the first one is what is mostly shown. Without names a thing is built into the program,
/// and lies in the folder itself.
/// </param>
public sealed record AssetKind(string Folder, params IReadOnlyList<string> Names)
{
    public string Name => Names[0];

    string Beginning => Folder.EndsWith('_') ? Folder : Folder + "/";

    /// <summary>Where a thing of this kind lies.</summary>
    public string PathOf(string key) => Beginning + key;

    public bool Holds(string path) => path.StartsWith(Beginning, StringComparison.Ordinal);
}
