namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>Whether the player is a VIP now, and for how long.</summary>
sealed class VIPStatusChip : ReadingLine
{
    readonly Sign icon;
    readonly Label status, time;
    long shownSecond = -1;

    public VIPStatusChip()
    {
        (Height, Spacing, Padding) = (40, 10, new Edges(12, 0, 16, 0));
        Object.Add(new Image(Plates.Chip) { TakesPointer = false });
        AddChildren(icon = new Sign("timer", 24), status = new Label(), time = new Label { Name = "VIPTime", Colour = Palette.Text });
    }

    /// <returns>Whether it looked different before, by more than the time that runs.</returns>
    public bool Follow()
    {
        var vip = PlayerSystem.Instance.PlayerVIP;
        var second = vip.VIPSecondsLeft();
        if (second == shownSecond)
            return false;
        var hasChanged = shownSecond < 0 || second == 0 || shownSecond == 0;
        shownSecond = second;
        var isActive = vip.IsVIPActive();
        status.Phrase = Phrase.Key(isActive ? "ACTIVE_VIP_STATE" : "INACTIVE_VIP_STATE");
        icon.Colour = status.Colour = isActive ? Palette.Green : Palette.Quiet;
        time.Active = isActive;
        time.Value = TimeUtility.TimeToDisplayStringConverter(Math.Max(vip.ExpirationVIPTime - Manager.ServerNowUtc, 0), true);
        return hasChanged;
    }
}

/// <summary>How far the player is on his VIP level.</summary>
sealed class VIPProgress : VerticalLayout
{
    readonly Label points;
    readonly Bar progress;

    public VIPProgress()
    {
        Spacing = 6;
        AddChildren(
            points = new Label { Name = "VIPPoints", Height = 28 },
            progress = new Bar(Tone.Amber) { Height = 18 });
    }

    public void Refresh()
    {
        var vip = PlayerSystem.Instance.PlayerVIP;
        if (vip.IsAtTop)
        {
            (points.Phrase, progress.Amount) = (Phrase.Key("HEROES_LEVEL_HIGHEST_TEXT"), 1);
            return;
        }
        var (gained, span) = DefinitionSystem.Instance.Tables.VIPLevels.GetProgress(vip.Level, vip.InventoryVIPPoints);
        points.Phrase = Phrase.Key("VIP_POPUP_POINTS_TEXT", StringUtility.FancyFormat(gained), StringUtility.FancyFormat(span));
        progress.Amount = span > 0 ? Math.Clamp((float)gained / span, 0, 1) : 0;
    }
}
