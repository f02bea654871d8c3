namespace Kelvarn.Inbox;

using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Analytics;
using Kelvarn.Content;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.Map;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Which place of a war depot was fought for, and who held its lane before and after.</summary>
sealed class DepotLanesPanel : VerticalLayout
{
    readonly SectionTitle targetNodeText = new("");
    readonly WarDepotBattleLogOccupantController occupyingForceBefore = new("WAR_DEPOT_REPORT_BEFORE");
    readonly WarDepotBattleLogOccupantController occupyingForceAfter = new("WAR_DEPOT_REPORT_AFTER");

    public DepotLanesPanel()
    {
        Spacing = 8;
        AddChildren(
            targetNodeText,
            new HorizontalLayout { Spacing = 8, Children = [occupyingForceBefore, occupyingForceAfter] },
            new ActionButton(Tone.Grey)
            {
                Name = "Excavations", Icon = "mine", Label = Phrase.Key("WAR_DEPOT_REPORT_EXCAVATIONS"),
                Clicked = OnExcavationCenterClicked,
            });
    }

    /// <param name="mail">Any report: only those of depots tell of lanes.</param>
    public void Load(MsgPackMap mail)
    {
        var report = DepotBattleReport.Read(mail);
        Active = report.Lane is not null;
        if (report.Lane is not { } lane)
            return;
        var place = report.Slot.Split('_')[^1];
        targetNodeText.Phrase = (place == "0" ? Phrase.Key("WAR_DEPOT_NODE_TYPE_MINING") : Phrase.Key("WAR_DEPOT_NODE_TYPE_REINFORCEMENT", place)).InCapitals;
        occupyingForceBefore.Load(lane.Before, lane.SidesBefore);
        occupyingForceAfter.Load(lane.After, lane.SidesAfter);
    }

    /// <summary>Counts a battle with the computer's people, of whom nobody else tells.</summary>
    /// <param name="fight">Read before, with the power of both sides.</param>
    public static void CountFight(MailDetailsPayload payload, BattleLogBattleDetailsController fight)
    {
        var (report, kind) = (DepotBattleReport.Read(payload.Data), payload.Mail.TuningKey);
        if (report.Lane is not { } lane
            || (report.EnemyType != DepotOccupant.Computer && lane.Before.GetValueOrDefault(report.Slot)?.Type != DepotOccupant.Computer))
            return;
        StringUtility.TrySplitSlotKey(report.Slot, out var number, out var slot);
        var isKey = StringUtility.TrySplitKey(lane.TuningId, out var name, out _);
        AnalyticsSystem.Existing?.PvEWarDepotBattleResultHomefield(
            isKey ? name : lane.TuningId,
            DefinitionSystem.Instance.Tables.WarDepots.WarDepots.Find(lane.TuningId)?.WarDepotLevel ?? 0,
            number,
            slot,
            lane.Alliance,
            kind is MailDefinition.WarDepotDefenseVictory or MailDefinition.WarDepotAttackVictory,
            lane.Begin,
            fight.DefenderPower,
            fight.AttackerPower,
            new CrateRewards());
    }

    static void OnExcavationCenterClicked() => FullscreenSystem.Instance?.ShowFullscreen(new ExcavationCommandFullscreenController());
}

/// <summary>Who digs in a lane, and who stands behind him.</summary>
sealed class WarDepotBattleLogOccupantController : Holder
{
    readonly Photo forceImage = new() { Size = new(76), Covers = new(0.5f, 0.7f) };
    readonly Label playerNameText = new() { Height = 28 };
    readonly HorizontalLayout slots = new() { Spacing = 6, Height = 22, Align = Anchor.Left };

    /// <param name="moment">The key of when it was so.</param>
    public WarDepotBattleLogOccupantController(string moment)
    {
        (Height, Grow) = (96, new(1, 0));
        AddChildren(
            new Image(Plates.Card) { Inset = 0, TakesPointer = false },
            new ReadingLine
            {
                Place = Place.Fill,
                Padding = new Edges(10, 8),
                Spacing = 10,
                Children =
                [
                    forceImage,
                    new VerticalLayout
                    {
                        Grow = new(1, 0), Spacing = 2,
                        Children = [new Label(Phrase.Key(moment), TextKind.Caption) { IsQuiet = true, Height = 22 }, playerNameText, slots],
                    },
                ],
            });
    }

    public void Load(IReadOnlyDictionary<string, DepotLaneOccupant> laneData, IReadOnlyDictionary<string, string> laneReport)
    {
        foreach (var old in slots.Object.Children.ToArray())
            old.Destroy();
        foreach (var side in laneReport.OrderBy(slot => slot.Key, StringComparer.Ordinal).Select(slot => SideOf(slot.Value)))
        {
            var colour = side?.ToColour() ?? Palette.Night;
            slots.AddChildren(new Image(new Plate { Top = colour, Bottom = colour, Radius = 9, Edge = Palette.Edge }) { Size = new(18), TakesPointer = false });
        }
        var first = laneData.FirstOrDefault(slot => slot.Key.EndsWith("_0", StringComparison.Ordinal)).Value;
        forceImage.Active = first is not null;
        playerNameText.Phrase = first switch
        {
            null => Phrase.Key("WAR_DEPOT_FREE_LANE"),
            { PlayerName: "" } => People.TitleOfSquad("", first.Hero),
            _ => People.TitleOf(first.PlayerName, first.AllianceTag),
        };
        if (first is null)
            return;
        forceImage.Sprite = new Portrait(
            first.PlayerName,
            SideOf(laneReport.First(slot => slot.Key.EndsWith("_0", StringComparison.Ordinal)).Value) ?? Side.Neutral);
        if (DefinitionSystem.Instance.Tables.Heroes.Find(first.Hero) is { } hero)
            forceImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetCommanderHeroAvatarSprite(hero.Thumbnail, id, show));
    }

    static Side? SideOf(string kind) => kind switch
    {
        DepotLaneReport.Own => Side.Own,
        DepotLaneReport.Ally => Side.Ally,
        DepotLaneReport.Enemy => Side.Enemy,
        _ => null,
    };
}
