/*
 * Lays out a face button beside a name and level once, in the constructor, and Load then fills
 * those same elements from a battle. Until Load has run, the texts are empty and a click on the
 * face has no handler from here.
 */
namespace Kelvarn.Troops;

using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>Whom a squad is for: face, name and level. Another player's face leads to his profile.</summary>
sealed class TargetHead : ReadingLine
{
    const float FaceSize = 72;

    readonly CombatantFace face = new(isRight: false) { Inset = 0, IsBare = true };
    readonly Button avatar;
    readonly Label baseNameText = new("", TextKind.Title) { Name = "Target", FontSize = 27, HasEdge = true };
    readonly Label levelText = new("", TextKind.Value) { Colour = Colour.Hex("FF9C8A"), HasEdge = true };

    public TargetHead()
    {
        (Height, Spacing) = (FaceSize, 12);
        AddChildren(
            avatar = new Button { Name = "Avatar", Size = new(FaceSize), Children = [face] },
            new VerticalLayout { Grow = new(1, 0), Children = [baseNameText, levelText] });
        avatar.Object.Add(new Image { Colour = Colour.Clear });
    }

    public Action? OnAvatarClicked { get; init; }

    /// <summary>His alliance stands beside his name.</summary>
    public bool HasAlliance { get; init; }

    /// <summary>
    /// Reads HasAlliance and OnAvatarClicked here because init properties are set only after the
    /// constructor has run.
    /// </summary>
    public void Load(BattleData battle)
    {
        var enemy = Combatant.Enemy(battle, battle.EnemyLevel);
        face.Show(enemy);
        baseNameText.Phrase = HasAlliance ? enemy.FullName : enemy.Name;
        levelText.Phrase = Phrase.Key("BUILDING_INTERACTION_LEVEL_TEXT", enemy.Level).InCapitals;
        // Assigned on every load, null included, so a handler from an earlier battle doesn't stay.
        // An EnemyId of 0 gives null even in a battle against players.
        avatar.Clicked = battle is { Kind.IsAgainstPlayers: true, EnemyId: > 0 } ? OnAvatarClicked : null;
    }
}
