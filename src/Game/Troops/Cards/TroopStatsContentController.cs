namespace Kelvarn.Troops;

using System.Globalization;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <param name="Action">Shows the other pane of the screen.</param>
/// <param name="LocalizationKey">
/// What the number of those that the player has is called. Only those of the same level are counted; the text may name it.
/// </param>
public sealed record TroopStatsPayload(TroopContract TroopContract, Action Action, string LocalizationKey);

/// <summary>
/// A troop that can be hired, and how many of them the player has. Screens lay it out as they need it, or take a pane from
/// <see cref="TroopPanes"/>.
/// </summary>
public sealed class TroopStatsContentController : Content<TroopStatsPayload>
{
    TroopContract? troopContract;
    Action? changeViewAction;

    public required TroopDetailsHelperController TroopDetails { get; init; }

    public required TierStars TierStartImages { get; init; }

    public required Label TrainedCountText { get; init; }

    /// <summary>Says what is counted.</summary>
    public required Label TrainedText { get; init; }

    public override void Load(TroopStatsPayload payload)
    {
        (troopContract, changeViewAction) = (payload.TroopContract, payload.Action);
        TrainedText.Phrase = Phrase.Key(payload.LocalizationKey, troopContract.Level);
        TroopDetails.Load(troopContract.TroopName, troopContract.Level, troopContract.Tier);
        TierStartImages.Tier = troopContract.Tier;
        ShowCount();
    }

    public void OnChangeViewClicked() => changeViewAction?.Invoke();

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => ShowCount());

    protected override void Destroyed() => PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);

    void ShowCount() => TrainedCountText.Value = StringUtility.FancyFormat(Owned(troopContract));

    internal static int Owned(TroopContract? troop) =>
        PlayerSystem.Instance.PlayerTroopContracts.TroopContracts.GetValueOrDefault(troop?.TroopId ?? "")?.Count ?? 0;
}

/// <summary>The same where nobody asks what the number is called, and there is no other pane.</summary>
public sealed class TroopInfoContentController : Content
{
    TroopContract? troopContract;

    public required TroopDetailsHelperController TroopDetails { get; init; }

    public required TierStars TierStartImages { get; init; }

    public required Label TrainedCountText { get; init; }

    public override void Load() { }

    public void Load(TroopContract shown)
    {
        troopContract = shown;
        TroopDetails.Load(shown.TroopName, shown.Level, shown.Tier);
        TierStartImages.Tier = shown.Tier;
        ShowCount();
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => ShowCount());

    protected override void Destroyed() => PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);

    void ShowCount() =>
        TrainedCountText.Value = TroopStatsContentController.Owned(troopContract).ToString("N0", CultureInfo.CurrentCulture);
}
