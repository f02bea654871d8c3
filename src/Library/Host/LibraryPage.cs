/*
 * Builds the page's whole tree in the constructor and keeps the parts that change later in fields.
 * Started fills the list, shows the level bar and joins the room of the player's area; Destroyed
 * leaves the room and hides the bar. Chat text goes from the field through Say to the chat system,
 * and comes back by way of its events, which lead to ShowLastLine.
 */
namespace XKCore;

using Kelvarn.Alliance;
using Kelvarn.Engine;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>The one page of the library's small game: a long list, a line of chat, another language and the cheats.</summary>
public sealed class LibraryPage : Component
{
    /// <summary>
    /// This key and the next tie the options in HostCheatDriver to the list that reads them, so
    /// both sides must use these constants.
    /// </summary>
    public const string RowCountKey = "LibraryRows";
    public const string IconsKey = "LibraryIcons";
    public const int UsualRowCount = 1000;

    /// <summary>
    /// The order in which the Language button goes round. An added language joins the round without
    /// further change.
    /// </summary>
    static readonly string[] languages = ["en-US", "es-ES"];

    readonly ContentDirector list;
    readonly TextField field;
    readonly Label lastLine;
    /// <summary>
    /// Null until Started has shown the bar.
    /// </summary>
    AnimatedHud? levelBar;

    /// <summary>
    /// Takes CheatSystem.Instance for the Cheats button while it builds, so the systems must be
    /// running before a page is made. The list, the field and the last line are assigned in the
    /// midst of the tree, which puts them in place and keeps them for later in one step.
    /// </summary>
    public LibraryPage()
    {
        Children =
        [
            new Canvas
            {
                Name = "Main",
                Children =
                [
                    new Image(Plates.Screen) { Place = Place.Fill },
                    new Column
                    {
                        Children =
                        [
                            new VerticalLayout
                            {
                                Place = Place.Fill,
                                Padding = 16,
                                Spacing = 12,
                                Children =
                                [
                                    new Label("XKCore", TextKind.Title),
                                    new HorizontalLayout
                                    {
                                        Spacing = 8,
                                        Children =
                                        [
                                            Button("Leave", "QUIT_POPUP_TITLE", HostStateDriver.AskToLeave),
                                            Button("Language", "MENU_LANGUAGE_THIS", SpeakNext),
                                            new ActionButton(Tone.Grey)
                                            {
                                                Name = "Cheats", Label = "Cheats", Clicked = CheatSystem.Instance.ShowCheatsFullscreen,
                                            },
                                        ],
                                    },
                                    new Holder
                                    {
                                        Grow = new(0, 1),
                                        Children =
                                        [
                                            list = new ContentDirector
                                            {
                                                Definitions = [new ContentDefinition("buildings", () => new HostList())],
                                                spinnerPrefab = () => new LoadingSpinner(),
                                            },
                                        ],
                                    },
                                    lastLine = new Label { Name = "LastLine", IsQuiet = true },
                                    new HorizontalLayout
                                    {
                                        Spacing = 8,
                                        Children =
                                        [
                                            field = new TextField { Name = "Line", Grow = new(1, 0), Submitted = _ => Say() },
                                            new ActionButton { Name = "Say", Icon = "send", Clicked = Say },
                                        ],
                                    },
                                ],
                            },
                        ],
                    },
                ],
            },
        ];
    }

    /// <summary>Where those talk who live in the player's area.</summary>
    static string Room => $"chat_{Manager.LocalPlayer?.Areas.FirstOrDefault()}";

    protected override void Started()
    {
        list.LoadContent("buildings");
        levelBar = HudSystem.Instance.ShowHUD(HostLevelBar.HUDName);
        var chat = ChatSystem.Instance!;
        // Both subscriptions come before the join, so that the event raised when the room's
        // earlier lines arrive finds its listener.
        chat.NewMessageEvent.Subscribe(this, _ => ShowLastLine());
        chat.OnMessagesReceivedEvent.Subscribe(this, _ => ShowLastLine());
        chat.JoinChat(Room);
    }

    /// <summary>
    /// Undoes what Started did beyond the page itself: the joined room and the level bar belong to
    /// systems that outlive it.
    /// </summary>
    protected override void Destroyed()
    {
        // The chat system may be gone already when the whole program ends, hence the null check.
        ChatSystem.Instance?.LeaveChat(Room);
        // The bar may never have been shown, or may have been destroyed before the page; in both
        // cases there is nothing to hide. The animation is skipped because the page is already
        // going.
        if (levelBar is { IsAlive: true })
            HudSystem.Instance.HideHUD(levelBar, skipAnimation: true);
    }

    /// <summary>
    /// The text is a HostText with a key, not a fixed label as on the Cheats button, so it comes
    /// from the texts of the chosen language.
    /// </summary>
    static ActionButton Button(string name, string textKey, Action clicked) => new(Tone.Grey)
    {
        Name = name,
        Clicked = clicked,
        Children = [new HostText(TextKind.Button) { Key = textKey }],
    };

    static void SpeakNext()
    {
        // From en-US at 0 the next is 1, es-ES; from there (1 + 1) % 2 leads back to 0. A language
        // that isn't in the list gives -1, and so the first one.
        var spoken = Array.IndexOf(languages, Localization.Instance!.SelectedLanguage);
        var next = languages[(spoken + 1) % languages.Length];
        // The language is prepared before it is selected.
        LocalizationSystem.Instance!.Prepare(next);
        LocalizationSystem.UpdateSelectedLanguage(next);
    }

    /// <summary>
    /// Reached both by submitting the field and by the Say button. The line isn't written to the
    /// page here; it shows once the chat system reports it.
    /// </summary>
    void Say()
    {
        // Bad words are masked with asterisks before the text leaves this machine.
        ChatSystem.Instance!.SendChatMessage(Room, ChatSystem.FilterBadWords(field.Value, '*'));
        field.Value = "";
    }

    void ShowLastLine()
    {
        // A line on the page counts as read, so the room's unread count goes back to 0 with each
        // message event, even if no line can be shown.
        ChatSystem.Instance!.ResetPipNotifications(Room);
        // Takes the newest line that isn't the system's. If the room isn't joined or has no such
        // line, the label keeps its text. The player's own lines stand without a name, others as
        // "name: text".
        if (ChatSystem.Instance.GetMessages<ChatMessage>(Room)?.LastOrDefault(line => !line.IsSystem) is { } line)
            lastLine.Value = Markup.Plain(line.IsMe ? line.UserMessage : $"{line.UserText}: {line.UserMessage}");
    }
}
