using Kelvarn;
using Kelvarn.Engine;

try
{
    var options = Options.Parse(args);
    using var window = new NoWindow();
    using var application = new Application(options, window, TimeProvider.System);
    while (application.Step())
        Thread.Sleep(1);
    return 0;
}
catch (ArgumentException error)
{
    Console.Error.WriteLine($"{error.Message}\n\n{Options.Usage}");
    return 2;
}
catch (FolderInUseException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
