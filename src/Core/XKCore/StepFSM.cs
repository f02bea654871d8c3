namespace XKCore;

using Kelvarn;

public abstract class StepItem : Kelvarn.StepItem;

/// <summary>The game's step machine, with the studio library's log.</summary>
public sealed class StepFSM : Kelvarn.StepFSM
{
    static readonly LogTag StepFSMTag = new(nameof(StepFSM));

    protected override void Write(LogLevel level, string message, string? refused = null) =>
        XKDebug.Write(level, StepFSMTag, message);
}
