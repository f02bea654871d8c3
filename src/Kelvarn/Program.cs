using Kelvarn;
using Kelvarn.Engine.Desktop;

try
{
    var options = Options.Parse(args);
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
