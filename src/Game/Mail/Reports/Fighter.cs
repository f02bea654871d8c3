namespace Kelvarn.Inbox;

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
    /// <summary>The picture of a place that nobody in particular holds; empty for people.</summary>
    public string Camp { get; init; } = "";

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
        var (place, picture) = (tables.PveGeneric.Find(pveKey), tables.CampaignMissions.Find(pveKey)) switch
        {
            ({ } camp, _) => (camp.LocalizationKey, camp.ThumbnailSprite),
            (_, { } mission) => (mission.LocalizationKey, mission.ThumbnailSprite),
            _ => ("", ""),
        };
        return new(Phrase.Key(place), "", level, IsEnemy: true, "") { Camp = picture };
    }

    public void ShowFace(Image picture)
    {
        picture.Sprite = Face;
        if (Thumbnail.Length > 0)
            picture.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroProfileSprite(Thumbnail, id, show));
        else if (Camp.Length > 0)
            picture.Load(AssetLoadMethod.AsyncLoad, (id, show) => PveRedOutlineAsset.GetSprite(Camp, id, show));
    }
}
