/*
 * Checks what ServiceLocation answers when asked for room while a plain file may stand where its
 * service folder belongs. The path of that file is reported if the service would run here, and
 * left out if an address elsewhere was given.
 */
namespace Kelvarn.Tests;

using Kelvarn.Backend;
using Kelvarn.Wire;

public sealed class ServiceLocationTests : GameFixture
{
    readonly string folder = Directory.CreateTempSubdirectory("kelvarn-location").FullName;

    [Theory]
    [InlineData(false, false, false)]
    // Something else stands in the place of its folder.
    [InlineData(false, true, true)]
    // What lies here has nothing to do with a service that stands elsewhere.
    [InlineData(true, true, false)]
    public void Whoever_can_not_reach_the_service_hears_of_its_files_only_when_they_are_in_the_way(bool isElsewhere, bool isBroken, bool isTold)
    {
        using var log = Log.Capture();
        var own = Path.Combine(folder, "service");
        if (isBroken)
            File.WriteAllText(own, "");
        var location = new ServiceLocation(folder, isElsewhere ? new ServiceAddress("localhost", 1, "AB") : null);
        (bool HasRoom, string? Forbidden)? answer = null;
        // The answer comes through a callback that may need frames, hence the wait. HasRoom is
        // true in all three cases; the forbidden path alone differs.
        location.AskForRoom((hasRoom, forbidden) => answer = (hasRoom, forbidden));
        Until(() => answer is not null);
        Assert.Equal((true, isTold ? own : null), answer);
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
