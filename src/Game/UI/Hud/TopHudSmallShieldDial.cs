namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>How long nobody may attack the player; or, in red, how long he can't protect himself after giving that up. It is red,
/// too, while somebody attacks him.</summary>
public sealed class TopHudSmallShieldDial() : Counter("shield_half", Palette.Blue), IUpdated
{
    const string sfxDeactivateShield = "LOD2_Shield_Deactive";

    bool hasShield;
    (long Seconds, Colour Colour) shown = (-1, default);

    public void Update()
    {
        var shield = PlayerSystem.Instance.PlayerShield;
        if (shield.HasActiveShieldPenalty())
        {
            var left = shield.GetRemainingPenaltyTime();
            FillBar(left, left / (float)shield.GetActivePenaltyTotalTime(), Palette.Red);
        }
        else if (shield.HasActiveShield())
        {
            hasShield = true;
            FillBar(shield.GetRemainingTime(), shield.GetNormalizedProgress(), Palette.Text);
        }
        else
        {
            if (hasShield)
                AudioSystem.Existing?.PlaySFX(sfxDeactivateShield);
            hasShield = false;
            // Whoever has missed the news still sees that a shield is wanted now.
            if (PlayerSystem.Instance.PlayerBattleTrack.IsBaseUnderAttack)
                FillBar(0, 1, Palette.Red);
            else
                FillBar(0, 0, Palette.Quiet);
        }
    }

    /// <summary>Nobody hears a shield go down that ended while he was elsewhere.</summary>
    protected override void Deactivated()
    {
        base.Deactivated();
        hasShield = false;
    }

    void FillBar(long remaining, float share, Colour colour)
    {
        // Nobody sees less than a second go by.
        if (shown == (remaining / 1000, colour))
            return;
        shown = (remaining / 1000, colour);
        Share = float.IsFinite(share) ? share : 0;
        Sign.Colour = colour == Palette.Text ? Palette.Blue : colour;
        TextColour = colour;
        Text = TimeUtility.TimeToDisplayClockConverter(remaining);
    }
}
