namespace Kelvarn.Backend;

/// <summary>Lets developers say in files beside the project by which account, and to which service, a build connects.</summary>
public static class LoginHelper
{
    public static (string User, string Password) EditorLoginInfo(string defaultUser, string defaultPass) =>
        Read("login.cfg", "login", 2) is [var user, var password] ? (user, password) : (defaultUser, defaultPass);

    /// <param name="guid">The id of the game.</param>
    /// <param name="suid">The id of the stage.</param>
    public static bool LoadConnectionInfo(out string ip, out string guid, out string suid)
    {
        var values = Read("server.cfg", "connection", 3);
        (ip, guid, suid) = values is [var host, var game, var stage] ? (host, game, stage) : ("", "", "");
        return values is not null;
    }

    /// <summary>The values of a file, between commas; none when there is no such file with so many.</summary>
    static string[]? Read(string name, string kind, int count)
    {
        var file = $"{Directory.GetCurrentDirectory()}/../{name}";
        var values = File.Exists(file) ? File.ReadAllText(file).Split(',') : null;
        if (values?.Length == count)
        {
            Log.Info($"[Quorvel] Loading server {kind} values from {file}");
            return values;
        }
        var problem = values is null ? $"No {name} exists at" : $"Invalid number of args in {name} at";
        Log.Info($"[Quorvel] {problem} {file}. Using the default values.");
        return null;
    }
}
