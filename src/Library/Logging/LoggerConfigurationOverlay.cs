namespace XKCore;

using System.Numerics;
using Kelvarn.Engine;
using static Miravoll.Utility.Gamehost.ScopedGUILayout;

/// <summary>
/// A window in which developers choose what the log says while the program runs. Nothing behind it can be touched until it is
/// closed.
/// </summary>
public sealed class LoggerConfigurationOverlay : SystemComponent<LoggerConfigurationOverlay>, IUpdated
{
    const float WINDOW_WIDTH = 450;
    const float WINDOW_HEIGHT = 400;

    readonly LoggerConfigLayout loggerConfigLayout = new(XKDebug.Config);
    Vector2 corner;

    public LoggerConfigurationOverlay()
    {
        if (Existing is not null)
            throw new InvalidOperationException($"Can be only one instance of the {nameof(LoggerConfigurationOverlay)}");
        Name = nameof(LoggerConfigurationOverlay);
        Children =
        [
            new Canvas { SortOrder = Draft.SortOrder - 1, Children = [new Image { Colour = Colour.Clear, Place = Place.Fill }] },
        ];
    }

    /// <summary>Opens it, unless it is open.</summary>
    public static LoggerConfigurationOverlay InstantiateWindow() =>
        Existing ?? Stage.Current.Instantiate(() => new LoggerConfigurationOverlay());

    public void Update()
    {
        var draft = Draft.Current;
        using (Area(new(corner, corner + new Vector2(WINDOW_WIDTH, WINDOW_HEIGHT))))
        {
            using (Horizontal())
            {
                corner += draft.Grip(LoggerConfigLayout.TITLE, null, DraftOption.ExpandWidth);
                if (draft.Button("x"))
                    Close();
            }
            loggerConfigLayout.Draw();
        }
    }

    public void Close() => Object.Destroy();
}

public static class LogsConfigWindow
{
    extension(LogsConfig)
    {
        /// <summary>Opens the window in which developers choose what the log says.</summary>
        public static LoggerConfigurationOverlay InstantiateConfigurationWindow() => LoggerConfigurationOverlay.InstantiateWindow();
    }
}
