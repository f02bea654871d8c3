namespace Kelvarn.Alliance;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>Somebody in a list: his commander's face, his name, what there is to say about him, and a button.</summary>
public abstract class PersonRow : Element
{
    readonly Photo face = new() { Size = new(80), Cut = new(8) };
    readonly Label name = new("", TextKind.Button);
    readonly Label level = new("", TextKind.Value) { Colour = Palette.Amber };

    protected PersonRow()
    {
        Height = 100;
        Object.Add(new Image(Plates.Card));
        Object.Add(new ReadingLine { Padding = new Edges(10, 8, 12, 8), Spacing = 12 });
        AddChildren(
            face,
            new VerticalLayout
            {
                Grow = new(1, 0),
                Spacing = 2,
                Align = Anchor.Left,
                Children = [new ReadingLine { Height = 32, Spacing = 10, Children = [name, level] }, Notes],
            },
            Action);
    }

    /// <summary>The lines under the name.</summary>
    protected VerticalLayout Notes { get; } = new() { Spacing = 2 };

    protected ActionButton Action { get; } = new(Tone.Grey) { Width = 132, Height = 60 };

    protected void ShowPerson(Phrase title, int atLevel, string commander, string ownName)
    {
        name.Phrase = title;
        level.Phrase = atLevel > 0 ? Phrase.Key("GUILD_MEMBER_LEVEL_TEXT", atLevel) : default;
        face.ShowCommander(commander, ownName);
    }

    /// <param name="profile">None until it is known who he is.</param>
    /// <param name="seen">Where it is told when he was last there.</param>
    /// <param name="seenKey">By which words.</param>
    protected void ShowProfile(PlayerProfileData? profile, Label seen, string seenKey)
    {
        var player = profile?.ProfileBasicInformation;
        ShowPerson(
            player is null ? default : People.TitleOf(player.PlayerName),
            player?.Level ?? 0,
            player?.CommanderKey ?? "",
            player?.PlayerName ?? "");
        seen.Phrase = profile is null ? default : Phrase.Key(
            seenKey, TimeUtility.TimeToDisplayStringConverter(Manager.ServerNowUtc - profile.ProfileLastActive, false));
    }
}

static class CommanderPictures
{
    /// <summary>Shows somebody's face; nobody's when he isn't known.</summary>
    /// <param name="commander">The key of the hero whose face he wears; empty for his own.</param>
    /// <param name="name">His own.</param>
    public static void ShowCommander(this Photo face, string commander, string name)
    {
        if (DefinitionSystem.Instance.Tables.Heroes.Find(commander) is { } hero)
            face.Load(AssetLoadMethod.Default, (id, show) => HeroAsset.GetCommanderHeroAvatarSprite(hero.Thumbnail, id, show));
        else
            face.Show(name.Length > 0 ? new Portrait(name) : null);
    }
}
