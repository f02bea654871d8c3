namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Lingrel;
using Quorvel.App;

/// <summary>What the pages of an alliance have to do with players outside it, too.</summary>
static class People
{
    public static void OpenProfile(long playerKey, Action? back = null) => PlayerProfileFullscreenController.Open(playerKey, back);

    /// <summary>How a player is called, also before he has chosen a name.</summary>
    public static Phrase TitleOf(string name) => name is "" or Player.Unnamed ? Phrase.Key("PLAYER_UNNAMED") : Markup.Plain(name);

    /// <summary>The same behind the tag of his alliance, if he has one.</summary>
    public static Phrase TitleOf(string name, string tag) =>
        tag.Length > 0 ? MixedLine.Join("[{0}] {1}", Markup.Plain(tag), $"{TitleOf(name)}") : TitleOf(name);

    /// <summary>How whoever holds a place is called: the computer's people have no name of their own, but that of the hero who leads them.</summary>
    /// <param name="leader">The hero's key; empty when nobody leads them.</param>
    public static Phrase TitleOfSquad(string name, string leader) => name.Length > 0
        ? TitleOf(name)
        : Phrase.Key(DefinitionSystem.Instance.Tables.Heroes.Find(leader)?.LocalizationKey ?? "WAR_DEPOT_RAIDERS");

    /// <summary>Nobody shall take for done what the service has refused.</summary>
    public static void TellFailure(bool isDone, string reason)
    {
        if (!isDone)
            Refusal.Show(reason);
    }
}
