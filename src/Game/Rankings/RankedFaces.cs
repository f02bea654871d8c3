namespace Kelvarn.Rankings;

using Kelvarn.Alliance;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>The faces of those who are ranked: a player has his hero's or his own, an alliance its emblem.</summary>
static class RankedFaces
{
    /// <summary>As a large picture without a ground.</summary>
    public static void ShowPerson(this Photo photo, LeaderboardEntriesData? entry)
    {
        photo.Active = entry is not null;
        if (entry is null)
            return;
        if (entry.Key == 0)
            Assets.Current.Load<Sprite>("Pictures/alliance_emblem", sprite => photo.Sprite = sprite);
        else if (FindHero(entry) is { } hero)
            photo.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
        else
            photo.Show(new Portrait(entry.Name, side: null));
    }

    /// <summary>As a small picture in a row.</summary>
    public static void ShowFace(this Photo photo, LeaderboardEntriesData entry)
    {
        if (entry.Key == 0)
            Assets.Current.Load<Sprite>("Pictures/alliance_emblem", sprite => photo.Sprite = sprite);
        else
            photo.ShowCommander(entry.ImageName, entry.Name);
    }

    static HeroDefinition? FindHero(LeaderboardEntriesData entry) => DefinitionSystem.Instance.Tables.Heroes.Find(entry.ImageName);
}

static class RankedNames
{
    /// <summary>Whoever hasn't told his name yet has one, too.</summary>
    public static Phrase TitleOf(LeaderboardEntriesData entry) => entry.Key != 0 ? People.TitleOf(entry.Name) : Markup.Plain(entry.Name);
}
