namespace Kelvarn.Battle;

using Kelvarn.AI.Gamehost.Components;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>Asks whether the player really gives up. The battle waits for the answer.</summary>
public sealed class RetreatBattlePopup : Popup<BattleInstance>
{
    public RetreatBattlePopup() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("RETREAT_BATTLE_TITLE"),
            Children =
            [
                new Paragraph(Phrase.Key("RETREAT_BATTLE_BODY")),
                new HorizontalLayout
                {
                    Spacing = 12,
                    Children =
                    [
                        new ActionButton(Tone.Grey)
                        {
                            Name = "Cancel",
                            Label = Phrase.Key("RETREAT_BATTLE_CANCEL"),
                            Clicked = Cancel,
                            Grow = new(1, 0),
                        },
                        new ActionButton(Tone.Red)
                        {
                            Name = "Retreat",
                            Label = Phrase.Key("RETREAT_BATTLE_OK"),
                            Clicked = Retreat,
                            Grow = new(1, 0),
                        },
                    ],
                },
            ],
        },
    ];

    public void Retreat()
    {
        Data.Retreat();
        Complete();
    }

    public void Cancel()
    {
        Data.ResumeBattleSimulation();
        Complete();
    }

    public override void OnDismiss() => Data.ResumeBattleSimulation();

    protected override void Started() => Data.PauseBattle();
}
