/*
 * Asks for confirmation before a retreat and holds the battle paused meanwhile. Started pauses it,
 * and Update pauses it again whenever it has become active. Cancelling or dismissing resumes the
 * simulation, while Retreat ends the wait by giving up the battle. Each of these sets isAnswered
 * first, which stops Update from interfering.
 */
namespace Kelvarn.Battle;

using Kelvarn.AI.Gamehost.Components;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>Asks whether the player really gives up. The battle waits for the answer.</summary>
public sealed class RetreatBattlePopup : Popup<BattleInstance>, IUpdated
{
    bool isAnswered;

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

    /// <summary>A connection that comes back sets the battle going again, and what was in the air already may decide it.</summary>
    public void Update()
    {
        if (isAnswered)
            return;
        // Once there is a result, nothing is left to retreat from, so the popup closes as if
        // cancelled.
        if (Data.Result is not null)
            Cancel();
        else if (Data.Active)
            Data.PauseBattle();
    }

    public void Retreat()
    {
        isAnswered = true;
        Data.Retreat();
        Complete();
    }

    public void Cancel()
    {
        FightOn();
        Complete();
    }

    /// <summary>
    /// Closing the popup without choosing counts as fighting on; otherwise the battle would stay
    /// paused with nobody left to resume it.
    /// </summary>
    public override void OnDismiss() => FightOn();

    protected override void Started() => Data.PauseBattle();

    void FightOn()
    {
        // Has to come before the resume, or Update could find the battle active and pause it
        // again.
        isAnswered = true;
        Data.ResumeBattleSimulation();
    }
}
