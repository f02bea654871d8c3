using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.Engine.Desktop;
using Kelvarn.Service;

Privacy.Begin();
Options options;
try
{
    options = Options.Parse(args);
}
catch (ArgumentException error)
{
    Console.Error.WriteLine($"{error.Message}\n\n{Options.Usage}");
    return 2;
}
if (options.WantsHelp)
{
    Console.WriteLine($"A war-strategy game.\n\n{Options.Usage}");
    return 0;
}

try
{
    if (options.IsService)
    {
        // Who drives its clock wants to see what it says.
        using var learnt = options.ClockIsDriven ? null : new StartProfile(options.DataFolder, "service");
        if (!options.ClockIsDriven)
            KeepLog("service.log");
        var program = new ServiceProgram(options.DataFolder, options.ClockIsDriven, options.IsDeveloper)
        {
            Started = () => learnt?.LetPlayerIn(),
        };
        return await program.Run(Console.In, Console.Out);
    }

    using var folder = Application.Claim(options.DataFolder);
    using var profile = new StartProfile(options.DataFolder, "game");
    Console.WriteLine($"Kelvarn notes what happens in {KeepLog("game.log")}");
    // Before the window, as it starts while that opens.
    using var service = options.NeedsService ? new ServiceProcess(options.DataFolder) { IsForDevelopers = options.IsDeveloper } : null;
    service?.Start();
    var location = options.FindService();
    if (service is not null)
        location.Greet();
    const string Place = "Window.Place";
    var left = new Preferences(Application.PreferencesIn(options.DataFolder)).GetString(Place);
    using var window = new DesktopWindow("Kelvarn", 640, 1136, WindowPlace.Read(left)) { Icons = WindowIcon.Sizes };
    using var application = new Application(options, window, TimeProvider.System, location);
    application.Step();
    // From the first picture on he waits for the service.
    _ = Task.Run(profile.LetPlayerIn);
    while (application.Step())
    {
    }
    Preferences.Current.SetString(Place, window.Place.ToString());
    return 0;
}
catch (Exception error) when (error is DataFolderException or DisplayException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
catch (Exception error)
{
    // Into the log, too: nobody remembers what a terminal said.
    Log.Error("[Kelvarn] a fault has ended the program", error);
    return 1;
}

// It stays open to the last: who ends after everything else may have something to say.
string KeepLog(string name)
{
    var file = Path.Combine(options.DataFolder, name);
    Log.Output = new LogFile(file).Write;
    return file;
}
