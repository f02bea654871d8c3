namespace Kelvarn.Content.Rules;

/// <summary>Who tells over the radio how a battle ended: somebody else for each faction, for bases, and all at once when a campaign is over.</summary>
static class Voices
{
    public const string Everybody = "everybody", Neighbour = "neighbour";

    public static string Won(string speaker) => $"radio_{speaker.ToLowerInvariant()}_won";

    public static string Lost(string speaker) => $"radio_{speaker.ToLowerInvariant()}_lost";
}
