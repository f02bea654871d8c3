using Kelvarn;
using Kelvarn.Engine.Desktop;
using Kelvarn.Service;

try
{
    var options = Options.Parse(args);
    if (options.IsService)
        return await new ServiceProgram(options.DataFolder, options.ClockIsDriven).Run(Console.In, Console.Out);

    // First of all, as it starts while the window opens.
    using var service = options.NeedsService ? new ServiceProcess(options.DataFolder) : null;
    service?.Start();
    using var window = new DesktopWindow("Kelvarn", 640, 1136);
    using var application = new Application(options, window, TimeProvider.System);
    while (application.Step())
    {
    }
    return 0;
}
catch (ArgumentException error)
{
    Console.Error.WriteLine($"{error.Message}\n\n{Options.Usage}");
    return 2;
}
catch (Exception error) when (error is FolderInUseException or DisplayException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
