namespace Kelvarn.Alliance;

using Kelvarn.Documents;
using MessagePack;

/// <summary>
/// How everything travels that is asked of an alliance, or by a player about alliances: as the one script <see cref="Name"/>, in
/// whose key "cmd" stands which command is meant. The commands are records like other scripts. The answer is a
/// <see cref="GuildReply"/>.
/// </summary>
public sealed record GuildScript(IScript Command) : IDocument
{
    public const string Name = "guild";

    public void Write(ref MessagePackWriter writer)
    {
        var arguments = Document.Entries(Command);
        writer.WriteMapHeader(arguments.Count + 1);
        writer.Write("cmd");
        writer.Write(Command.ScriptName);
        foreach (var (key, value) in arguments)
        {
            writer.Write(key);
            writer.WriteRaw(value);
        }
    }
}
