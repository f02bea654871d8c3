namespace Kelvarn.News;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <param name="CustomAction">What the player was about to do. He goes on with it from the news.</param>
/// <param name="Left">When he leaves them without that.</param>
public sealed record AnnouncementData(AnnouncementDefinition Definition, Action? CustomAction = null, Action? Left = null);

/// <summary>News that take the whole screen. Once shown, they count as read.</summary>
public sealed class AnnouncementsFullscreenController : Fullscreen<AnnouncementData>
{
    readonly ContentDirector contentController;
    AnnouncementData? shown;
    bool goesOn;

    public AnnouncementsFullscreenController()
    {
        Children =
        [
            new Image(Plates.Screen) { Place = Place.Fill },
            contentController = MakePages(),
            new CloseButton { Place = Place.TopRight, Clicked = Close },
        ];
    }

    public static void Open(AnnouncementDefinition news) => Open(new AnnouncementData(news));

    /// <summary>Tells the player what he is about to see for the first time; else he goes on at once.</summary>
    public static void Introduce(string announcement, Action goOn, Action? left = null)
    {
        var isNew = PlayerSystem.Instance.PlayerAnnouncements.GetTimestampOfAnnouncement(announcement) == -1;
        if (isNew && DefinitionSystem.Instance.GetAnnouncementDefinitionByKey(announcement) is { } news)
            Open(new AnnouncementData(news, goOn, left));
        else
            goOn();
    }

    /// <summary>The page for either arrangement, by its name.</summary>
    public static ContentDirector MakePages() => new()
    {
        Definitions =
        [
            .. new[] { AnnouncementTemplateDefinition.TemplateA, AnnouncementTemplateDefinition.TemplateB }
                .Select(template => new ContentDefinition(template, () => new AnnouncementTemplateController(template))),
        ],
    };

    public override void StartFullScreen() => Load(Data);

    public override void Reload(AnnouncementData newData) => Load(newData);

    public override void OnComplete()
    {
        var next = goesOn ? shown?.CustomAction : shown?.Left;
        next?.Invoke();
    }

    static void Open(AnnouncementData data) => FullscreenSystem.Instance?.ShowFullscreen(new AnnouncementsFullscreenController(), data);

    void Load(AnnouncementData data)
    {
        shown = data;
        var news = data.Definition;
        if (DefinitionSystem.Instance.GetAnnouncementTemplateDefinition(news.Template) is { } look)
            contentController.LoadContent(look.Template, new AnnouncementTemplatePayload(news, look, GoOn, IsInboxVersion: false));
        RequestSystem.Existing?.AnnouncementTrack(news.AnnouncementKey);
    }

    void GoOn()
    {
        goesOn = true;
        Close();
    }
}
