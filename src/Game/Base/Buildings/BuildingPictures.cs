namespace Kelvarn.Base;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>How buildings look in lists and on screens.</summary>
static class BuildingPictures
{
    /// <summary>How many numbers have room beside a picture; something new takes the room of two.</summary>
    const int RoomBeside = 4;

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
        if (LevelGains.OpenedBy(next).FirstOrDefault() is { } opened)
        {
            var news = new NewThing(Phrase.Key(opened.LocalizationKey));
            if (DefinitionSystem.Instance.Lod1Definitions.GetTuningBuildingLevel($"{opened.Name}_1") is { } first)
                news.Picture.Show(first);
            beside.Add(news);
        }
        var growing = LevelGains.Compare(now, next).Where(gain => gain.Grows).ToList();
        var room = RoomBeside - 2 * beside.Count;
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
}
