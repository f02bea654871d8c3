/*
 * Checks a version against a lowest and a highest one, with the test itself as the driver that
 * hands all three to the system. The fields are set first, since the driver's methods read them
 * only when they are called.
 */
namespace Kelvarn.Tests;

using XKCore;

public sealed class VersionTests : GameFixture, IVersionSystemDriver
{
    string minimum = "", maximum = "", current = "";

    /// <summary>
    /// Parts compare as numbers, so 1.2 is below 1.10. An absent part is below a zero, so 1.0 is
    /// too old for 1.0.0. The bounds themselves are accepted.
    /// </summary>
    [Theory]
    [InlineData("1.2", "1.10", "2.0", true, false)]
    [InlineData("1.0", "1.0", "1.0", false, false)]
    [InlineData("1.0", "1.0.0", "2.0", true, false)]
    [InlineData("3.0", "1.0", "2.9.9", false, true)]
    public void A_version_is_accepted_between_two_others(string version, string min, string max, bool isTooOld, bool isTooNew)
    {
        (current, minimum, maximum) = (version, min, max);
        var system = Stage.Instantiate(() => new VersionSystem());
        system.InitSystem();
        system.SetDriver(this);
        system.StartSystem();
        Assert.Equal((isTooOld, isTooNew), (system.CheckForUpgrade(), system.CheckForDowngrade()));
    }

    string IVersionSystemDriver.GetMinClientVersion() => minimum;

    string IVersionSystemDriver.GetMaxClientVersion() => maximum;

    void IVersionSystemDriver.AddShowVersionInfoCheat() { }

    void IVersionSystemDriver.LoadCurrentVersion() => VersionSystem.Instance.VersionData = new VersionData(current, "7");

    void IVersionSystemDriver.ShowUpgradePopup() { }
}
