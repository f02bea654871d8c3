namespace Kelvarn.Service.Accounts;

/// <summary>
/// Checks passwords: few at a time, and on threads that nobody else waits for. Whoever has proven nothing yet waits for others like
/// him alone, and the longer the more of them are wrong.
/// </summary>
sealed class Examiner(PasswordCost cost) : IPart
{
    /// <summary>Whoever comes after these is sent away at once.</summary>
    const int MostStrangers = 20;

    readonly SemaphoreSlim known = new(Math.Max(1, Environment.ProcessorCount / 4)), strangers = new(1);
    int waiting;

    public Task<Password> Make(string text, CancellationToken gone) => Work(known, () => Password.Of(text, cost), gone);

    /// <param name="gone">Whoever asks doesn't wait any more.</param>
    /// <exception cref="OperationCanceledException">He is gone, or too many strangers wait already.</exception>
    public async Task<bool> Fits(Password password, string text, bool isKnown, CancellationToken gone)
    {
        if (isKnown)
            return await Work(known, () => password.Fits(text), gone);
        try
        {
            if (Interlocked.Increment(ref waiting) > MostStrangers)
                throw new OperationCanceledException("Too many strangers wait.");
            return await Work(strangers, () => password.Fits(text), gone, fits => fits ? TimeSpan.Zero : cost.OfMistake);
        }
        finally
        {
            Interlocked.Decrement(ref waiting);
        }
    }

    static async Task<T> Work<T>(SemaphoreSlim places, Func<T> work, CancellationToken gone, Func<T, TimeSpan>? rest = null)
    {
        await places.WaitAsync(gone);
        try
        {
            var result = await Task.Factory.StartNew(
                work, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
            await Task.Delay(rest?.Invoke(result) ?? TimeSpan.Zero);
            return result;
        }
        finally
        {
            places.Release();
        }
    }
}
