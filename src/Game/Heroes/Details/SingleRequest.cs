namespace Kelvarn.Heroes;

using Kelvarn.Systems;

/// <summary>
/// What a button asks of the service. Until the answer has come, a second tap asks nothing; a refusal is told in words, and the
/// button lives again.
/// </summary>
/// <param name="script">The script that answers, by whose name refusals are told.</param>
/// <param name="changed">Draws the button: it has fallen asleep or woken up.</param>
sealed class SingleRequest(string script, Action changed)
{
    public bool IsPending { get; private set; }

    /// <param name="ask">Sends the request with what to call on success and on refusal.</param>
    public void Send(Action<Action<string>, Action<string>> ask, Action succeeded)
    {
        if (IsPending)
            return;
        IsPending = true;
        changed();
        ask(
            _ =>
            {
                IsPending = false;
                succeeded();
                changed();
            },
            error =>
            {
                IsPending = false;
                Refusal.Show(error, script);
                changed();
            });
    }
}
