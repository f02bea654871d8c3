namespace XKCore;

using Kelvarn.Alliance;
using Kelvarn.Engine;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>The one page of the library's small game: a long list, a line of chat, another language and the cheats.</summary>
public sealed class LibraryPage : Component
{
    public const string RowCountKey = "LibraryRows";
    public const string IconsKey = "LibraryIcons";
    public const int UsualRowCount = 1000;

    static readonly string[] languages = ["en-US", "es-ES"];

    readonly InfinityScrollHandler handler;
    readonly InfinityVerticalScrollRect rows;
    readonly TextField field;
    readonly Label lastLine;
    readonly HostText level;
    IReadOnlyList<HostBuilding> buildings = [];

    public LibraryPage()
    {
        Children =
        [
            handler = new InfinityScrollHandlerDelegate { OnItemAddedEvent = Fill },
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
                                    new HorizontalLayout
                                    {
                                        Spacing = 8,
                                        Align = Anchor.Center,
                                        Children =
                                        [
                                            new Label("XKCore", TextKind.Title) { Grow = new(1, 0) },
                                            level = new HostText { Key = "HUD_LEVEL", Colour = Palette.Amber },
                                        ],
                                    },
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
                                    rows = new InfinityVerticalScrollRect
                                    {
                                        Name = "Rows",
                                        Grow = new(0, 1),
                                        poolsDefinitions = [new(() => new HostRow(), HostRow.Kind, 12)],
                                        CellSizeMode = CellSizeModes.StretchCellToPrefab,
                                        CellsSpacing = new(0, 4),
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
        buildings = DefinitionSystem.Instance.GetDefinitionList<HostBuilding>() ?? [];
        rows.TotalCount = buildings.Count == 0 ? 0 : CheatSystem.GetIntValue(RowCountKey);
        rows.handler = handler;
        ShowLevel();
        PlayerSystem.Instance.PlayerUpdatedEvent.Subscribe(this, _ => ShowLevel());
        var chat = ChatSystem.Instance!;
        chat.NewMessageEvent.Subscribe(this, _ => ShowLastLine());
        chat.OnMessagesReceivedEvent.Subscribe(this, _ => ShowLastLine());
        chat.JoinChat(Room);
    }

    protected override void Destroyed() => ChatSystem.Instance?.LeaveChat(Room);

    static ActionButton Button(string name, string textKey, Action clicked) => new(Tone.Grey)
    {
        Name = name,
        Clicked = clicked,
        Children = [new HostText(TextKind.Button) { Key = textKey }],
    };

    static void SpeakNext()
    {
        var spoken = Array.IndexOf(languages, Localization.Instance!.SelectedLanguage);
        var next = languages[(spoken + 1) % languages.Length];
        LocalizationSystem.Instance!.Prepare(next);
        LocalizationSystem.UpdateSelectedLanguage(next);
    }

    void Say()
    {
        ChatSystem.Instance!.SendChatMessage(Room, ChatSystem.FilterBadWords(field.Value, '*'));
        field.Value = "";
    }

    void ShowLastLine()
    {
        ChatSystem.Instance!.ResetPipNotifications(Room);
        if (ChatSystem.Instance.GetMessages<ChatMessage>(Room)?.LastOrDefault(line => !line.IsSystem) is { } line)
            lastLine.Value = Markup.Plain(line.IsMe ? line.UserMessage : $"{line.UserText}: {line.UserMessage}");
    }

    void ShowLevel()
    {
        level.ClearParameters();
        level.AddParameter(PlayerSystem.Instance.Get<HostPlayerLevel>()?.Value);
    }

    InfinityPoolObject Fill(Func<string, InfinityPoolObject> take, int index)
    {
        var row = (HostRow)take(HostRow.Kind);
        row.Show(index + 1, buildings[index % buildings.Count]);
        return row;
    }

    /// <summary>A text in the library's language.</summary>
    sealed class HostText : LocalizedText
    {
        public HostText(TextKind kind = TextKind.Row) =>
            (Colour, FontSize, Overflow) = (Palette.Text, Label.SizeOf(kind), Overflow.Shrink);
    }

    sealed class HostRow : InfinityPoolObject
    {
        public const string Kind = "building";

        readonly Label number;
        readonly Sign sign;
        readonly HostText title;

        public HostRow()
        {
            Size = new(600, 52);
            Object.Add(new Image(Plates.Row));
            Object.Add(new ReadingLine { Padding = new Edges(14, 0), Spacing = 14 });
            AddChildren(
                number = new Label { IsQuiet = true, Width = 60 }, sign = new Sign("", 28), title = new HostText { Grow = new(1, 0) });
        }

        public void Show(int place, HostBuilding building)
        {
            number.Value = $"{place}";
            (sign.Icon, sign.Active) = (building.Icon, CheatSystem.GetBoolValue(IconsKey));
            title.Key = building.TextKey;
        }
    }
}
