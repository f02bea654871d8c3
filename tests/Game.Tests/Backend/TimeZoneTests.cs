namespace Kelvarn.Tests;

using QVCore;

public class TimeZoneTests : GameFixture
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(-5)]
    [InlineData(5.75)]
    public void The_players_zone_is_the_first_in_the_systems_list_with_his_offset(double hours)
    {
        var offset = TimeSpan.FromHours(hours);
        Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("home", offset, null, null);
        string? told = null;
        NativeTimeZone.Instance.RetrieveCurrentTimeZoneID(zone => told = zone);
        Assert.Equal(TimeZoneInfo.GetSystemTimeZones().First(zone => zone.BaseUtcOffset == offset).Id, told);
    }

    [Fact]
    public void Where_no_zone_has_his_offset_it_is_that_of_the_world()
    {
        Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("home", TimeSpan.FromMinutes(7), null, null);
        string? told = null;
        NativeTimeZone.Instance.RetrieveCurrentTimeZoneID(zone => told = zone);
        Assert.Equal("UTC", told);
    }
}
