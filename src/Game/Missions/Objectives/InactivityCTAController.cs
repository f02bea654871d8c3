/*
 * Counts the time without a touch and shows a bobbing sign when it grows too long.
 * UpdatePlayerData copies the limit and the two conditions out of the player's data, at the start
 * and after each change, so that Update has only to compare fields in every frame. A touch or an
 * open screen hides the sign and starts the count again.
 */
namespace Kelvarn.Missions;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Points at the next step when a beginner has done nothing for a while.</summary>
public sealed class InactivityCTAController : Holder, IUpdated
{
    readonly Sign cta;
    float maxInactivityTime;
    float currentInactivityTime;
    bool isHandoffTutorialDone;
    bool currentObjectiveTriggerCTA;

    public InactivityCTAController() =>
        AddChildren(cta = new Sign("point", 64) { Active = false });

    /// <summary>
    /// A missing FullscreenSystem counts as nothing open, whereas PopupSystem has to exist.
    /// </summary>
    static bool IsSomethingOpen =>
        FullscreenSystem.Instance?.IsShowingFullscreen == true || PopupSystem.Instance.IsShowingPopup(PopupType.Generic);

    public void UpdatePlayerData()
    {
        var player = PlayerSystem.Instance;
        maxInactivityTime = DefinitionSystem.Instance.Tables.GameConfig.Get<float>(GameConfigKey.inactivity_seconds);
        isHandoffTutorialDone = player.PlayerTutorial.IsMainTutorialHandoffCompleted;
        // Without a recommended objective in the table this is false, and the sign is not brought
        // up.
        currentObjectiveTriggerCTA =
            DefinitionSystem.Instance.Tables.Objectives.Find(player.PlayerObjectives.ZoneMasteryRecommendedObjective)?.TriggerCTA == true;
    }

    public void Update()
    {
        if (Pointers.Current.PressedCount > 0 || IsSomethingOpen)
        {
            (cta.Active, currentInactivityTime) = (false, 0);
        }
        else if (!cta.Active && isHandoffTutorialDone && currentObjectiveTriggerCTA)
        {
            // Time counts only while the sign is hidden and both conditions hold; when one of them
            // fails, the count stands still and is not set back.
            currentInactivityTime += Stage.Current.Time.Delta;
            if (currentInactivityTime > maxInactivityTime)
                Point();
        }
    }

    protected override void Started()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdatePlayerData());
        UpdatePlayerData();
    }

    void Point()
    {
        cta.Active = true;
        // Hiding the sign does not end its movement, which repeats practically for ever. Without
        // this, a second showing would leave two of them setting the same position.
        Tweens.Cancel(cta);
        Tweens.Value(cta, 0, 14, 0.5f, height => cta.Position = new(0, height)).Repeat(int.MaxValue, backAndForth: true);
    }
}
