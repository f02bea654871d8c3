namespace Kelvarn.Inbox;

using Kelvarn.Battle;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Somebody on whose account a battle was fought.</summary>
/// <param name="Thumbnail">Of the hero who leads his troops; empty where nobody is known to lead them.</param>
/// <param name="Face">Shown then.</param>
sealed record Fighter(Phrase Name, string Guild, int Level, bool IsEnemy, string Thumbnail, Sprite? Face = null)
{
    public static Fighter Player(ReportMailData data) => new(
        PlayerSystem.ShownName,
        PlayerSystem.Instance.PlayerAlliance.GetPlayerGuildData()?.Name ?? "",
        data.PlayerLevel,
        IsEnemy: false,
        PlayerSystem.Instance.PlayerHeroes.CommanderHero?.Thumbnail ?? "");

    /// <summary>As the head of a report tells of him.</summary>
    public static Fighter Enemy(Mail mail) => mail.TuningKey switch
    {
        MailDefinition.PVEAttackVictory or MailDefinition.PVEAttackDefeat => Enemy(mail.EnemyName, "", "", "", 0),
        // It tells of a place.
        MailDefinition.WarDepotMiningSuccess or MailDefinition.WarDepotMiningFailure => new(
            Phrase.Key(DefinitionSystem.Instance.Tables.WarDepots.WarDepots.Find(mail.EnemyName)?.LocalizationKey ?? ""), "", 0, IsEnemy: false, ""),
        _ => Enemy("", mail.EnemyName, mail.EnemyGuild, mail.EnemyCommander, 0),
    };

    /// <param name="pveKey">The kind of camp or the mission; empty when it was a player.</param>
    public static Fighter Enemy(string pveKey, string name, string guild, string commander, int level)
    {
        var tables = DefinitionSystem.Instance.Tables;
        if (pveKey.Length == 0)
            return new(
                Markup.Plain(name), guild, level, IsEnemy: true, tables.Heroes.Find(commander)?.Thumbnail ?? "", new Portrait(name, Side.Enemy));
        // Somebody stands for those who hold a place, if only one of their soldiers.
        var (place, leader) = (tables.PveGeneric.Find(pveKey), tables.CampaignMissions.Find(pveKey)) switch
        {
            ({ } camp, _) => (camp.LocalizationKey, BattleKind.SoldierOf(camp.Faction)),
            (_, { } mission) => (mission.LocalizationKey, tables.Battles.Find(mission.Layout)?.CommanderKey ?? ""),
            _ => ("", ""),
        };
        return new(Phrase.Key(place), "", level, IsEnemy: true, tables.Heroes.Find(leader)?.Thumbnail ?? "", new Portrait(pveKey, Side.Enemy));
    }

    /// <param name="hasWon">Whoever hasn't hangs his head.</param>
    public void ShowFace(Image picture, bool hasWon = true)
    {
        picture.Sprite = Face;
        if (Thumbnail.Length > 0)
            picture.Load(AssetLoadMethod.AsyncLoad, (id, show) => hasWon
                ? HeroAsset.GetHeroProfileSprite(Thumbnail, id, show)
                : HeroAsset.GetBeatenHeroSprite(Thumbnail, id, show));
    }
}
