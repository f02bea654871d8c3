namespace Kelvarn.Service;

static class WorldClock
{
    extension(TimeProvider time)
    {
        /// <summary>The moment as players and store count it: in milliseconds since 1970.</summary>
        public long Now => time.GetUtcNow().ToUnixTimeMilliseconds();
    }
}
