namespace Kelvarn.Content;

/// <summary>The sources of the floors that put something on the screen, read as text.</summary>
sealed class GameSources(IEnumerable<string> folders)
{
    public IReadOnlyList<(string File, string Code)> All { get; } = [.. folders
        .SelectMany(folder => Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories))
        .Where(file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
        .AsParallel()
        .Select(file => (file, File.ReadAllText(file)))];
}
