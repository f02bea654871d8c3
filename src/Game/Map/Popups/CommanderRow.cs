namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Whose base it is: his face, his name and his alliance.</summary>
public sealed class CommanderRow : ReadingLine
{
    readonly CombatantFace face = new(isRight: false) { Inset = 0 };
    readonly Label name = new("", TextKind.Title) { Height = 36 };
    readonly Label alliance = new("", TextKind.Value) { IsQuiet = true, Height = 24 };

    /// <param name="avatarClicked">What a tap on the face does; nothing without.</param>
    public CommanderRow(Action? avatarClicked = null)
    {
        (Name, Spacing, Height) = ("Commander", 12, 76);
        AddChildren(
            new Button { Name = "Avatar", Size = new(76), Clicked = avatarClicked, Children = [new Image { Inset = 0, Colour = Colour.Clear }, face] },
            new VerticalLayout { Grow = new(1, 0), Align = Anchor.Left, Children = [name, alliance] });
    }

    public void Load(Combatant who)
    {
        face.Show(who);
        (name.Phrase, alliance.Phrase) = (who.Name, who.Alliance);
        alliance.Active = who.Alliance.Length > 0;
    }

    public void Load(PlayerMapMetadata home, Side side) => Load(new Combatant(
        home.IsNameSet ? Markup.Plain(home.Name) : Phrase.Key("BUILDING_REQUIREMENT_PLAYER_LABEL"),
        home.Level,
        Markup.Plain(home.Adjacency.AdjacencyAllianceName),
        side,
        new Portrait(home.Name, side),
        DefinitionSystem.Instance.GetHeroDefinition(home.CommanderKey) is { } leader
            ? (id, show) => HeroAsset.GetCommanderHeroAvatarSprite(leader.Thumbnail, id, show)
            : null));
}
