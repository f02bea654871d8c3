namespace Kelvarn.Rankings;

using Kelvarn.Alliance;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Quorvel;
using Quorvel.App;

/// <summary>An area: how old and how full it is, and how it stands. The chosen one also tells who is the best there.</summary>
public sealed class LOD4ServerListItemController : Button
{
    const string AREA_RANK_LEADERBOARD_KEY = "area_rank";
    const float Low = 104, High = 228;

    static readonly Colour grey = Colour.Hex("707070");

    readonly Image ground;
    readonly Photo serverImage;
    readonly Label nameText, ageText, rankText, populationText, topPlayerText;
    readonly Label[] topGuildNames;
    readonly VerticalLayout details;
    readonly Image chosen;

    public LOD4ServerListItemController()
    {
        Height = Low;
        ground = Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        topGuildNames = [.. Enumerable.Range(0, 3).Select(_ => new Label("", TextKind.Value) { Height = 24 })];
        AddChildren(
            serverImage = new Photo { Place = Place.TopLeft, Position = new(12, -8), Size = new(110, 88) },
            new VerticalLayout
            {
                Place = Place.FillTop,
                Position = new(61, -10),
                Size = new(-154, 88),
                Spacing = 4,
                Children =
                [
                    nameText = new Label("", TextKind.Title) { Height = 40, Colour = Palette.Amber },
                    new ReadingLine
                    {
                        Height = 34,
                        Spacing = 14,
                        Children =
                        [
                            rankText = new Label("", TextKind.Value), populationText = new Label("", TextKind.Value) { IsQuiet = true },
                            ageText = new Label("", TextKind.Value) { IsQuiet = true },
                        ],
                    },
                ],
            },
            details = new VerticalLayout
            {
                Place = Place.FillTop,
                Position = new(0, -Low),
                Size = new(-44, High - Low - 12),
                Spacing = 2,
                Children = [topPlayerText = new Label("", TextKind.Value) { Height = 26 }, .. topGuildNames],
            },
            chosen = new Image(Plates.Chosen) { Inset = 0, TakesPointer = false, Active = false });
        Kelvarn.Engine.Assets.Current.Load<Sprite>("Pictures/map_piece", sprite => serverImage.Sprite = sprite);
    }

    public LOD4ServerData? ServerData { get; private set; }

    /// <param name="isOpen">Whether it tells who is the best there.</param>
    public void Load(LOD4ServerData area, bool isSelected, bool isOpen)
    {
        ServerData = area;
        Name = area.Name;
        (chosen.Active, details.Active, Height) = (isSelected, isOpen, isOpen ? High : Low);
        nameText.Phrase = Markup.Plain(area.Name);
        populationText.Phrase = Phrase.Key("LOD4_TEXT_POPULATION", Phrase.Key(area.PopulationLevelLocKey));
        ageText.Phrase = Phrase.Key("LOD4_TEXT_SERVER_AGE", area.Age);
        topPlayerText.Phrase = area.TopPlayer.Length > 0 ? Phrase.Key("LOD4_TEXT_TOP_PLAYER", People.TitleOf(area.TopPlayer)) : default;
        foreach (var (index, text) in topGuildNames.Index())
        {
            var guild = area.TopGuildList.ElementAtOrDefault(index);
            text.Phrase = guild is null ? default : Phrase.Key("LOD4_TEXT_TOP_GUILD", guild.Rank, Markup.Plain(guild.Name));
        }
        IsInteractable = !area.IsFull;
        ground.Colour = serverImage.Colour = area.IsFull ? grey : Colour.White;
        nameText.Colour = area.IsFull ? Palette.Quiet : Palette.Amber;
        ShowRank(area.Id);
    }

    void ShowRank(string area) => Leaderboard.GetEntityInfo(
        AREA_RANK_LEADERBOARD_KEY, area, ascOrder: true, includeProfile: false, (entity, error) =>
        {
            if (IsAlive && ServerData?.Id == area && error == Error.NONE && entity is { Rank: { } rank })
                rankText.Phrase = Phrase.Key("LOD4_TEXT_RANK", rank);
        });
}
