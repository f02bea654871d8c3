namespace Quorvel.Extension.Chat;

/// <summary>Something that players can have done from the chat by writing it.</summary>
public interface Command
{
    /// <summary>Whether a line means this command.</summary>
    bool ShouldExecute(string command);

    void Execute(IReadOnlyList<string> arguments);
}

/// <summary>Whoever has chat commands carried out begins with one of these. It knows none by itself.</summary>
public class Commander;
