namespace Kelvarn;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel;
using Quorvel.Extension;

/// <summary>Does what the player wants of alliances.</summary>
public sealed class AllianceSystem : SystemComponent<AllianceSystem>
{
    /// <summary>Finds out anew which alliance the player has, and follows it.</summary>
    public void RegisterDelegates(Action<Error> callback)
    {
        Log.Warning("[AllianceSystem] RegisterDelegates");
        GuildManager.Stop(stopped =>
        {
            if (stopped != Error.NONE)
            {
                Log.Error($"Error on guild manager stop: {stopped.Name()}");
                callback(stopped);
                return;
            }
            Log.Warning("[AllianceSystem] error == Error.NONE");
            GuildManager.Init(started =>
            {
                if (started != Error.NONE)
                    Log.Error($"Error on guild manager init: {started.Name()}");
                // It may have changed while nobody listened.
                else if (GuildManager.Instance?.guild is { } guild)
                    PlayerSystem.Existing?.OnGroupUpdated(guild.id);
                callback(started);
            });
        });
    }
}
