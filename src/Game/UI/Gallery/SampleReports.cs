/*
 * Makes sample battle reports and opens them in the inbox. ShowLog fills the player's own list of
 * reports and shows the log, while the other public methods hand one mail and its report straight
 * to the inbox. They share Open for the screen, MakeMail for the mail and Write for the report.
 * Battle is the common report, from which the defeat and the depot battle are derived.
 */
namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Inbox;
using Kelvarn.Mail;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Systems;
using Quorvel.App;
using Mail = Kelvarn.Player.Mail;

/// <summary>Battles about which somebody might read.</summary>
static class SampleReports
{
    /// <summary>Of each kind one, some of them read.</summary>
    public static void ShowLog()
    {
        (string Kind, string Enemy, string Commander, string Guild)[] fights =
        [
            (MailDefinition.PVPAttackVictory, "Karst", "Hero-Jackal", "Drovers"),
            (MailDefinition.PVPDefenseDefeat, "Redfern", "Hero-Dune", "Black Tide"),
            (MailDefinition.PVEAttackVictory, Camp, "", ""),
            (MailDefinition.WarDepotMiningSuccess, DepotKey, "", ""),
            (MailDefinition.PVEAttackDefeat, "campaign_1_1", "", ""),
            (MailDefinition.WarDepotAttackVictory, "Jackal", "Hero-Jackal", ""),
            (MailDefinition.PVPAttackDefeat, "Oda Brandt", "", ""),
        ];
        var reports = PlayerSystem.Instance.PlayerMails.Reports;
        // The player's present reports are dropped from the list, so that repeated calls don't
        // pile up the samples.
        reports.Clear();
        // The place sets both age and state: 0 to 3 are unread, 4 to 6 read.
        foreach (var (place, (kind, enemy, commander, guild)) in fights.Index())
            reports.Add(MakeMail(place, kind, place > 3, enemy, commander, guild));
        Open().ShowBattleLog();
    }

    public static void ShowRaid() => Open().Show(
        MakeMail(0, MailDefinition.PVPAttackVictory, true, "Karst", "Hero-Jackal", "Drovers"), Write(Battle), [], Log);

    /// <summary>Raiders were at the player's base, and took some of his stores along.</summary>
    public static void ShowDefeat() => Open().Show(
        MakeMail(0, MailDefinition.PVPDefenseDefeat, true, "Redfern", "Hero-Viper", "Black Tide"),
        Write(Battle with
        {
            EnemyName = "Redfern",
            EnemyGuild = "Black Tide",
            EnemyCommander = "Hero-Viper",
            EnemySquad = Squad(("Hero-Viper", 0.7f), ("Hero-Dune", 0.4f), ("Raider", 1)),
            PlayerSquad = Squad(("Hero-Halberd", 0), ("Hero-Vesper", 0.1f), ("Guardian", 1)),
        }),
        [],
        Log);

    /// <summary>
    /// The place "1_0" has to be the same throughout. The first pair of maps has the enemy there,
    /// the second has nobody left in either place.
    /// </summary>
    public static void ShowDepotBattle() => Open().Show(
        MakeMail(0, MailDefinition.WarDepotAttackVictory, true, "Karst", "Hero-Jackal", "Drovers"),
        Write(new DepotBattleReport(Battle, "1_0", DepotOccupant.Computer, new DepotLaneReport(
            DepotKey,
            new Dictionary<string, DepotLaneOccupant> { ["1_0"] = new("", 0, "Jackal", "Hero-Jackal", DepotOccupant.Computer) },
            new Dictionary<string, string> { ["1_0"] = DepotLaneReport.Enemy, ["1_1"] = DepotLaneReport.Nobody },
            new Dictionary<string, DepotLaneOccupant>(),
            new Dictionary<string, string> { ["1_0"] = DepotLaneReport.Nobody, ["1_1"] = DepotLaneReport.Nobody }))),
        [],
        Log);

    const InboxFullscreenController.InboxType Log = InboxFullscreenController.InboxType.BattleReport;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>
    /// Camp and DepotKey take whichever key comes first, so the samples don't depend on a certain
    /// name. First throws on an empty table, so the definitions have to be loaded.
    /// </summary>
    static string Camp => Tables.PveGeneric.Keys.First();

    static string DepotKey => Tables.WarDepots.WarDepots.Keys.First();

    /// <summary>
    /// Each read builds a new report. ShowDefeat replaces the names and squads using with, and
    /// keeps the rest, such as the loot and the coordinates.
    /// </summary>
    static BattleReport Battle => new(
        EnemyName: "Karst",
        EnemyGuild: "Drovers",
        EnemyCommander: "Hero-Jackal",
        X: 214,
        Y: 388,
        Loot: new Loot(Silver: 8_200, Oil: 42_000, Steel: 31_500),
        EnemyLevel: 16,
        PlayerLevel: 14,
        EnemySquad: Squad(("Hero-Jackal", 0), ("Hero-Dune", 0.1f), ("Raider", 1)),
        PlayerSquad: Squad(("Hero-Halberd", 0.8f), ("Hero-Vesper", 0.45f), ("Guardian", 1), ("Rifleman", 1)));

    /// <summary>
    /// The position gives the slot and a number that falls from 12: the third unit gets slot_2 and
    /// 10. Health is a share, from 0 to 1.
    /// </summary>
    static Dictionary<string, SquadUnit> Squad(params (string Type, float Health)[] units) => units.Index().ToDictionary(
        unit => $"slot_{unit.Index}",
        unit => new SquadUnit(unit.Item.Type, 12 - unit.Index, Tier: 3, Health: unit.Item.Health));

    /// <summary>
    /// The inbox is put on screen before it is returned, so callers fill one that has already been
    /// opened.
    /// </summary>
    static InboxFullscreenController Open()
    {
        var inbox = new InboxFullscreenController();
        FullscreenSystem.Instance?.ShowFullscreen(inbox);
        return inbox;
    }

    /// <summary>
    /// Each place is 9,000,000 milliseconds, or two and a half hours, older than the one before;
    /// place 6 is 15 hours old. The place is also the id, so it has to differ within a list. The
    /// strings at the end are read by position: enemy, commander, guild, with an empty one where
    /// there is none.
    /// </summary>
    static Mail MakeMail(int place, string kind, bool isRead, params string[] enemy) => new(
        place, $"{place}", MailDefinition.ReportMailType, kind, Manager.ServerNowUtc - place * 9_000_000L, -1, isRead,
        [$"{place}", kind, MailDefinition.ReportMailType, .. enemy]);

    /// <summary>
    /// The inbox takes a map, so the report goes through bytes and is read back as one.
    /// </summary>
    static MsgPackMap Write(IDocument report) => (MsgPackMap)Document.ReadValue(Document.ToBytes(report))!;
}
