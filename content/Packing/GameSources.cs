namespace Kelvarn.Content;

/// <summary>The sources of the floors that put something on the screen, read as text.</summary>
sealed class GameSources
{
    public GameSources(IEnumerable<string> folders) => All =
    [
        .. folders
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories))
            .Where(file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
            .AsParallel()
            .Select(file => (file, File.ReadAllText(file))),
    ];

    GameSources(IReadOnlyList<(string File, string Code)> all) => All = all;

    public IReadOnlyList<(string File, string Code)> All { get; }

    public GameSources With(GameSources others) => new([.. All, .. others.All]);
}
