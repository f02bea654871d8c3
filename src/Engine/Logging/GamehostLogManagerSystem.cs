namespace Miravoll.Logging.Gamehost;

using Kelvarn.Engine;
using XKCore;

/// <summary>Gives the loggers their voice for as long as it lives, as the developer's preferences have it.</summary>
public sealed class GamehostLogManagerSystem : SystemComponent<GamehostLogManagerSystem>
{
    IDisposable? destroyFactory;

    protected internal override void Created()
    {
        base.Created();
        var settings = LoggerSettings.Parse(Preferences.Current.GetString(typeof(LoggerSettings).FullName!));
        destroyFactory = LogManager.AddFactory(GamehostLoggerCore.Factory(settings));
        XKDebug.Config.LoadData();
    }

    protected internal override void Destroyed()
    {
        destroyFactory?.Dispose();
        base.Destroyed();
    }
}
