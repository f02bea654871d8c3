namespace Kelvarn.Inbox;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>How a squad came home that dug in a war depot: what it brings, and who drove it out if it had to leave.</summary>
public sealed class BattleLogWarDepotMiningReportController : Content<MailDetailsPayload>
{
    readonly ReportPage page;
    readonly DepotPicture picture = new() { Height = 220 };
    readonly BattleLogVsController vsController = new();
    readonly VerticalLayout facts = new() { Name = "Facts", Spacing = 4 };
    readonly BattleLogRewardsController rewardsController = new();
    readonly BattleLogBattleDetailsController battleDetailsController = new();

    public BattleLogWarDepotMiningReportController() =>
        AddChildren(page = new ReportPage([picture, vsController], [rewardsController, facts, battleDetailsController]));

    /// <summary>Whether a mail tells of a squad that dug.</summary>
    public static bool Tells(string kind) => kind is MailDefinition.WarDepotMiningSuccess or MailDefinition.WarDepotMiningFailure;

    public override void Load(MailDetailsPayload payload)
    {
        var (report, data) = (MiningReport.Read(payload.Data), ReportMailData.Decode(payload.Data));
        var depot = DefinitionSystem.Instance.Tables.WarDepots.WarDepots.Find(report.TuningId);
        var wasDrivenOut = payload.Mail.TuningKey == MailDefinition.WarDepotMiningFailure;
        page.Load(payload, data, Fighter.Depot(report.TuningId));
        (picture.Active, vsController.Active) = (!wasDrivenOut && depot is not null, wasDrivenOut);
        if (depot is not null)
            picture.Show(depot);
        rewardsController.Load(report.Gathered.Select(item => (item.Id, item.Count)), [], wasLost: false);
        foreach (var old in facts.Object.Children.ToArray())
            old.Destroy();
        Tell("time", "WAR_DEPOT_REPORT_TIME", TimeUtility.TimeToDisplayFullFormatStringConverter(report.Mined));
        if (report.Bonus > 0)
            Tell("fast", "WAR_DEPOT_REPORT_BONUS", string.Create(CultureInfo.CurrentCulture, $"+ {MathF.Round(report.Bonus * 100, 1)}%"));
        Tell("convoy", "WAR_DEPOT_REPORT_CAPACITY", StringUtility.FancyFormatCompact(report.Capacities.Values.Sum()));
        if (wasDrivenOut)
        {
            vsController.Load(
                Fighter.Enemy("", data.Attacker, data.AttackerGuild, data.CommanderKey, data.EnemyLevel), Fighter.Player(data), isVictory: false);
            battleDetailsController.SetUpSquadSlots(isPlayerDefending: true, data.EnemySquad, data.PlayerSquad);
            DepotLanesPanel.CountFight(payload, battleDetailsController);
        }
        else
        {
            Tell("power", "WAR_DEPOT_REPORT_POWER", StringUtility.FancyFormat(battleDetailsController.LoadMiningSquad(data.PlayerSquad)));
            Tell("defend", "WAR_DEPOT_REPORT_DEFENSES", report.Defences.ToString("N0", CultureInfo.CurrentCulture));
        }
    }

    void Tell(string icon, string what, string value)
    {
        var line = new ReadingLine
        {
            Height = 42,
            Padding = new Edges(12, 0),
            Spacing = 10,
            Children = [new Sign(icon, 24) { Colour = Palette.Amber }, new Label(Phrase.Key(what)) { Grow = new(1, 0) }, new Label(value, TextKind.Value)],
        };
        line.Object.Add(new Image(Plates.Row) { TakesPointer = false });
        facts.AddChildren(line);
    }
}
