namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>What the player himself has asked for help with.</summary>
public sealed class GuildHelpRequestItemController : Element
{
    const int LongestName = 23;

    readonly HelpProgress progress;
    readonly Label taskNameText;

    public GuildHelpRequestItemController()
    {
        Height = 50;
        Object.Add(new Image(Plates.Row));
        Object.Add(new ReadingLine { Padding = new Edges(14, 0), Spacing = 14 });
        AddChildren(taskNameText = new Label { Grow = new(1, 0) }, progress = new HelpProgress { Width = 220 });
    }

    public void Load(GuildHelpRequest requestData)
    {
        var name = HelpProgress.NameOf(requestData).ToString();
        taskNameText.Value = name.Length > LongestName ? $"{name[..LongestName]}..." : name;
        progress.Load(requestData);
    }
}

/// <summary>An ally's request, with the button that helps him.</summary>
public sealed class GuildMemberHelpRequestItemController : PersonRow
{
    readonly Label taskNameText;
    readonly HelpProgress progress;
    GuildHelpRequest request = null!;

    public GuildMemberHelpRequestItemController()
    {
        Height = 112;
        Notes.AddChildren(taskNameText = new Label("", TextKind.Value) { IsQuiet = true, Height = 26 }, progress = new HelpProgress());
        (Action.Name, Action.Clicked) = ("HelpAlly", HelpClicked);
    }

    /// <param name="asker">None when he has left the alliance.</param>
    public void Load(GuildHelpRequest requestData, GuildMemberData? asker)
    {
        request = requestData;
        progress.Load(requestData);
        taskNameText.Phrase = asker is null ? default : HelpProgress.NameOf(requestData);
        ShowPerson(asker?.Title ?? default, asker?.Level ?? 0, asker?.Avatar ?? "");
        var hasHelped = Manager.LocalPlayer is { } player && requestData.Backers.Contains(player.Key);
        Action.Tone = requestData.IsOpen ? Tone.Amber : Tone.Grey;
        Action.IsInteractable = requestData.IsOpen;
        (Action.Icon, Action.Label) = hasHelped ? ("check", default) : ("", Phrase.Key("GUILD_HELP_LABEL"));
    }

    void HelpClicked()
    {
        var asked = request;
        Action.IsInteractable = false;
        GuildHelpController.Help(asked, done =>
        {
            if (!done && IsAlive && request == asked)
                Action.IsInteractable = asked.IsOpen;
        });
    }
}

/// <summary>How many have helped, of how many who can.</summary>
sealed class HelpProgress : ReadingLine
{
    readonly Bar bar;
    readonly Label text;

    public HelpProgress()
    {
        (Height, Spacing) = (22, 10);
        AddChildren(
            bar = new Bar(Tone.Green) { Height = 14, Grow = new(1, 0) },
            text = new Label("", TextKind.Caption) { Width = 48, Align = Anchor.Right });
    }

    public void Load(GuildHelpRequest request)
    {
        bar.Amount = (float)request.Backers.Count / Math.Max(request.MaxContributions, 1);
        text.Value = $"{request.Backers.Count}<color=#B9B4A4>/{request.MaxContributions}</color>";
    }

    /// <summary>What a request is about; the bare key for a kind of work that nobody knows.</summary>
    public static Phrase NameOf(GuildHelpRequest request)
    {
        var tables = DefinitionSystem.Instance.Tables;
        var key = request.ActionKey;
        return request.RequestType switch
        {
            GuildHelpRequest.ResearchRequestType when tables.Research.Find(key) is { } research => Phrase.Key(research.LocalizationKey),
            GuildHelpRequest.ConstructionRequestType
                when tables.Lod1.GetTuningBuildingLevel(key) is { } level
                    && tables.Lod1.GetTuningBuilding(level.TuningBuildingKey) is { } building => Phrase.Key(building.LocalizationKey),
            GuildHelpRequest.ScoutingRequestType => Phrase.Key("GUILD_HELP_SCOUT_REQUEST", $"({key.Replace('_', ',')})"),
            _ => Markup.Plain(key),
        };
    }
}
