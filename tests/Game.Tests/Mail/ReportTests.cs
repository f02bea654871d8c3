/*
 * Checks the report of a battle and the inbox row that stands for it. One test fills the report
 * with a squad in which one unit has an unknown type, and compares the powers on show with those
 * of the other two. The other loads the same mail into one row twice and compares the enemy's
 * picture before and after.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Inbox;
using Miravoll.Utility;
using Mail = Kelvarn.Player.Mail;

/// <summary>The line-ups in the report of a battle.</summary>
public sealed class ReportTests : HeroGame
{
    [Theory]
    [InlineData(0)]
    [InlineData(12345)]
    public void Whoever_nobody_knows_any_more_is_passed_over_and_the_others_are_counted(int told)
    {
        BattleArenaSlot Unit(string type) => new("slot", type, 3) { Count = 1, Tier = 1, Health = 1, CollectionLevel = 1 };
        var hero = Tables.Heroes.Values.First(one => one.Default).Key;
        // The unknown type stands between two known ones, so a loop that gave up at it would lose
        // the Armadillo too.
        var squad = new WarDepotSquad(told, [Unit(hero), Unit("Forgotten"), Unit("Armadillo")]);
        var report = Show(new BattleLogBattleDetailsController());
        report.SetUpSquadSlots(isPlayerDefending: false, squad, new WarDepotSquad(7, []));

        var known = new[] { Unit(hero), Unit("Armadillo") }.Select(unit => BattleLogBattleDetailsController.GetPower(unit)!.Value).ToList();
        var texts = report.Object.FindAll<Text>().Select(text => text.Value).ToList();
        Assert.Equal(known.Select(power => StringUtility.FancyFormat((int)power)), report.Object.FindAll<Text>()
            .Where(text => text.Name == "Power").Select(text => text.Value));
        // A told power above zero is shown as it is, here 12345; with 0 the known powers are
        // summed first and cut to a whole number afterwards.
        Assert.Contains(StringUtility.FancyFormat(told > 0 ? told : (int)known.Sum()), texts);
    }

    [Fact]
    public void A_report_that_is_shown_anew_in_its_list_keeps_the_face_of_the_enemy()
    {
        var (kind, hero) = (MailDefinition.PVPDefenseDefeat, Tables.Heroes.Values.First(one => one.Default).Key);
        var mail = new Mail(1, "1", MailDefinition.ReportMailType, kind, 0, -1, true, ["1", kind, MailDefinition.ReportMailType, "Redfern", hero]);
        var row = Show(new InboxBattleLogListItemController(isUnread: false));
        var face = row.Object.FindAll<Image>().Single(image => image.Name == "Face");
        ShowMail();
        Until(() => face.Sprite is not null);
        var sprite = face.Sprite;
        // No frame runs between this load and the check, so clearing the sprite and fetching it
        // again would fail.
        ShowMail();
        Assert.Same(sprite, face.Sprite);

        void ShowMail() => row.Load(mail, isChecked: false, () => { }, _ => { });
    }
}
