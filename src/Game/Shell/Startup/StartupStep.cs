namespace Kelvarn.Shell;

using Kelvarn.Backend;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Quorvel;

/// <summary>
/// One step on the way into the game. Its work gets a run to report to; what an earlier run
/// reports after a new beginning goes unheard.
/// </summary>
/// <param name="name">What the events of the game call it.</param>
/// <param name="info">The key of the text shown meanwhile.</param>
/// <param name="problem">The keys of the texts that tell what went wrong.</param>
public sealed class StartupStep(
    string name, string info, (string Title, string Body) problem, Action<StartupStep.Run> work) : StepItem
{
    Run? current;
    Run? early;

    public string Name => name;

    public override string Info => info;

    (string Title, string Body) Problem => problem;

    /// <summary>
    /// Begins with the work while the steps before it still wait for something. What comes of it is told when it is its turn.
    /// </summary>
    public void Begin() => Work(early = new Run(this));

    public override void Cancel() => current = early = null;

    protected override void Start()
    {
        (current, early) = (early, null);
        if (current is null)
            Work(current = new Run(this));
        else
            current.TellHeld();
    }

    void Work(Run run)
    {
        try
        {
            work(run);
        }
        catch (Exception error)
        {
            Log.Error($"[{Name}] failed", error);
            run.End(Error.INVALID_DATA);
        }
    }

    /// <summary>What the work reports to, until its first end.</summary>
    public sealed class Run(StartupStep step)
    {
        bool hasFailed;
        bool isExplained;
        Action? held;

        public bool IsCurrent => step.current == this;

        public void Progress(float share)
        {
            if (IsCurrent)
                step.Progress(share);
        }

        /// <summary>For work that tells each of its parts: one that failed makes the whole fail, but all are tried.</summary>
        public void Report(int done, int total, Error error)
        {
            hasFailed |= error != Error.NONE;
            Progress(total > 0 ? (float)done / total : 0);
            if (done == total)
                End(hasFailed ? Error.INVALID_DATA : Error.NONE);
        }

        /// <summary>Goes on, or tells the player what is wrong and begins anew when he has read it.</summary>
        public void End(Error error)
        {
            if (step.early == this)
                held = () => End(error);
            else if (error == Error.NONE)
                Finish(success: true);
            else if (error == Error.DEVICE_UNABLE_TO_WRITE_DATA)
                ExplainDisk();
            else if (IsCurrent)
                Explain(step.Problem.Title, step.Problem.Body);
        }

        /// <summary>Its turn has come: how it ended meanwhile, if it did, counts now.</summary>
        internal void TellHeld() => held?.Invoke();

        /// <summary>For troubles with the service: they may come from the disk, about which the player can do something.</summary>
        /// <param name="otherwise">Says what is wrong when there is room.</param>
        public void ExplainService(Action otherwise) => ServiceLocation.Current.AskForRoom((hasRoom, forbidden) =>
        {
            if (forbidden is not null)
                Explain("STARTUP_GAME_ERROR_TITLE", "STARTUP_GAME_ERROR_FILE_BODY", forbidden);
            else if (hasRoom)
                otherwise();
            else
                ExplainDisk();
        });

        void ExplainDisk() => Explain("STARTUP_GAME_ERROR_TITLE", "STARTUP_GAME_ERROR_DISK_BODY");

        /// <summary>Says something else than what this step usually says, once, then begins anew.</summary>
        public void Explain(string titleKey, string bodyKey, params object?[] values)
        {
            if (!IsCurrent || isExplained)
                return;
            isExplained = true;
            // The very first step makes the system that shows popups, and may fail as well.
            var popups = PopupSystem.Existing ?? Stage.Current.Instantiate(() => new PopupSystem());
            popups.ShowStandardPopupRaw(
                Phrase.Key(titleKey), Phrase.Key(bodyKey, values), dualAction: false, Phrase.Key(PopupSystem.GenericOkCapsKey), Fail);
        }

        /// <summary>The player knows already.</summary>
        public void Fail() => Finish(success: false);

        void Finish(bool success)
        {
            if (!IsCurrent)
                return;
            step.current = null;
            step.success = success;
            step.Complete();
        }
    }
}
