namespace Kelvarn.Alliance;

using Kelvarn.Documents;

/// <summary>Which command a <see cref="GuildScript"/> holds. Its record is read from the same document.</summary>
[Document]
public sealed partial record GuildCommandName([Key("cmd")] string Command);

[Document]
public sealed partial record GuildReply(
    [Key("s")] bool IsDone,
    // What the command answers.
    [Key("d")] MsgPackValue? Data = null,
    // Mostly why it was refused.
    [Key("r")] MsgPackValue? Reason = null);
