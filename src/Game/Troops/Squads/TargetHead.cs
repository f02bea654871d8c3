namespace Kelvarn.Troops;

using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>Whom the squad is for, in a screen's header. Another player's face leads to his profile.</summary>
sealed class TargetHead : ReadingLine
{
    const float FaceSize = 58;

    readonly CombatantFace face = new(isRight: false) { Inset = 0 };
    readonly Button avatar;
    readonly Label baseNameText = new("", TextKind.Title) { Name = "Target" };

    public TargetHead()
    {
        Spacing = 12;
        AddChildren(avatar = new Button { Name = "Avatar", Size = new(FaceSize), Children = [face] }, baseNameText);
        avatar.Object.Add(new Image { Colour = Colour.Clear });
    }

    public required Action OnAvatarClicked { get; init; }

    public void Load(BattleData battle)
    {
        var enemy = Combatant.Enemy(battle, battle.EnemyLevel);
        face.Show(enemy);
        baseNameText.Phrase = Phrase.Key("TARGET_TITLE", enemy.Name.InCapitals, enemy.Level);
        avatar.Clicked = battle is { Kind.IsAgainstPlayers: true, EnemyId: > 0 } ? OnAvatarClicked : null;
    }
}
