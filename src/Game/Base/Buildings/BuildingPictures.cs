namespace Kelvarn.Base;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>How buildings look in lists and on screens.</summary>
static class BuildingPictures
{
    /// <summary>How many numbers have room beside a picture.</summary>
    const int RoomBeside = 4;

    /// <summary>What each of them takes, with the space between them.</summary>
    const int RoomOfNumber = 66;

    /// <summary>Shows a building of some level. The screen around the picture waits for it.</summary>
    public static void Show(this Image picture, TuningBuildingLevel level) =>
        picture.Load(AssetLoadMethod.Preload, (id, show) => BuildingAsset.GetBuildingSprite(level.AssetNameThumbnail, id, show));

    /// <summary>Shows a level with what is new there and what grows.</summary>
    /// <param name="now">The level before it, if there is one.</param>
    /// <returns>What grows as well and found no room there.</returns>
    public static IEnumerable<LevelGain> Show(this Showcase showcase, TuningBuildingLevel? now, TuningBuildingLevel next)
    {
        showcase.Picture.Show(next);
        showcase.Caption = Phrase.Key("BUILDING_INTERACTION_LEVEL_TEXT", next.Level);
        List<Element> beside = [];
        if (ShowNews([.. LevelGains.OpenedBy(next)]) is { } news)
            beside.Add(news);
        var growing = LevelGains.Compare(now, next).Where(gain => gain.Grows).ToList();
        var room = RoomBeside - beside.Sum(news => (int)news.Height / RoomOfNumber);
        beside.AddRange(growing
            .Take(room)
            .Select(gain => new Growth(
                gain.Icon,
                gain.Name,
                now is null ? null : LevelGains.Write(gain.Before, isShort: true),
                LevelGains.Write(gain.After, isShort: true))));
        showcase.Beside = beside;
        return growing.Skip(room);
    }

    static Element? ShowNews(IReadOnlyList<Novelty> news)
    {
        if (news is [{ IsFurther: false } single])
        {
            var thing = new NewThing(single.Name);
            Show(thing.Picture, single, edge: 26);
            return thing;
        }
        return news.Count == 0 ? null : new NewThings(
        [
            .. news.Select(each =>
            {
                var line = new NewLine(each.Name, each.IsFurther);
                Show(line.Picture, each, edge: 6);
                return line;
            }),
        ]);

        // Icons have no air of their own around them.
        static void Show(Photo picture, Novelty thing, float edge)
        {
            if (thing.Building is { } building)
                picture.Show(building);
            else
                (picture.Sprite, picture.Inset) = (Sign.Find(thing.Icon), edge);
        }
    }
}
