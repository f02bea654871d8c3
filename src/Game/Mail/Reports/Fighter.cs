namespace Kelvarn.Inbox;

using Kelvarn.Alliance;
using Kelvarn.Battle;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Somebody on whose account a battle was fought, or the place for which it was.</summary>
/// <param name="Thumbnail">Of the hero who leads his troops; empty where nobody is known to lead them.</param>
/// <param name="Face">Shown then.</param>
sealed record Fighter(Phrase Name, string Guild, int Level, bool IsEnemy, string Thumbnail, Sprite? Face = null)
{
    static readonly Colour inShadow = Colour.Hex("9C9692");

    /// <summary>The picture of a place that nobody in particular holds; empty for everybody else.</summary>
    public string Site { get; init; } = "";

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
        MailDefinition.WarDepotMiningSuccess or MailDefinition.WarDepotMiningFailure => Depot(mail.EnemyName),
        _ => Enemy("", mail.EnemyName, mail.EnemyGuild, mail.EnemyCommander, 0),
    };

    /// <param name="key">The kind of war depot.</param>
    public static Fighter Depot(string key)
    {
        var depot = DefinitionSystem.Instance.Tables.WarDepots.WarDepots.Find(key);
        return new(Phrase.Key(depot?.LocalizationKey ?? ""), "", depot?.WarDepotLevel ?? 0, IsEnemy: false, "")
        {
            Site = depot?.ThumbnailAsset ?? "",
        };
    }

    /// <param name="pveKey">The kind of camp or the mission; empty when it was a player.</param>
    public static Fighter Enemy(string pveKey, string name, string guild, string commander, int level)
    {
        var tables = DefinitionSystem.Instance.Tables;
        if (pveKey.Length == 0)
            return new(
                People.TitleOfSquad(name, commander), guild, level, IsEnemy: true, tables.Heroes.Find(commander)?.Thumbnail ?? "", new Portrait(name, side: null));
        // Somebody stands for those who hold a place, if only one of their soldiers.
        var (place, leader) = (tables.PveGeneric.Find(pveKey), tables.CampaignMissions.Find(pveKey)) switch
        {
            ({ } camp, _) => (camp.LocalizationKey, BattleKind.SoldierOf(camp.Faction)),
            (_, { } mission) => (mission.LocalizationKey, tables.Battles.Find(mission.Layout)?.CommanderKey ?? ""),
            _ => ("", ""),
        };
        return new(Phrase.Key(place), "", level, IsEnemy: true, tables.Heroes.Find(leader)?.Thumbnail ?? "", new Portrait(pveKey, side: null))
        {
            Site = tables.PveGeneric.Find(pveKey)?.ThumbnailSprite ?? "",
        };
    }

    /// <param name="hasWon">Whoever hasn't hangs his head.</param>
    public void ShowFace(Image picture, bool hasWon = true)
    {
        if (Thumbnail.Length == 0)
        {
            HeroAsset.CleanAssetInventoryRecord(picture.Object.Id);
            (picture.Sprite, picture.Colour) = (Face, hasWon ? Colour.White : inShadow);
            return;
        }
        // The hero it shows already isn't loaded again.
        picture.Colour = Colour.White;
        picture.Load(AssetLoadMethod.AsyncLoad, (id, show) => hasWon
            ? HeroAsset.GetHeroProfileSprite(Thumbnail, id, show)
            : HeroAsset.GetBeatenHeroSprite(Thumbnail, id, show));
    }
}

/// <summary>Against whom or for what it was: a face that fills its place, or a thing that stands in it whole.</summary>
sealed class FoePicture : Holder
{
    readonly bool isSmall;
    readonly Photo heroImage;
    readonly Photo buildingImage = new() { Name = "Site", Inset = 3 };

    /// <param name="isSmall">Only his head is shown.</param>
    public FoePicture(bool isSmall = false)
    {
        this.isSmall = isSmall;
        AddChildren(heroImage = new Photo { Name = "Face", Inset = 0, Covers = new(0.5f, isSmall ? 0.65f : 1) }, buildingImage);
    }

    public void Show(Fighter fighter)
    {
        var isPlace = fighter.Site.Length > 0;
        (heroImage.Active, buildingImage.Active) = (!isPlace, isPlace);
        if (isPlace)
            buildingImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => PveRedOutlineAsset.GetSprite(fighter.Site, id, show));
        else if (isSmall && fighter.Thumbnail.Length > 0)
            heroImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroThumbnailSprite(fighter.Thumbnail, id, show));
        else
            fighter.ShowFace(heroImage);
    }
}
