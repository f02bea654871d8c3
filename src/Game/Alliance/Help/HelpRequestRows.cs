namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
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
        ShowName(HelpProgress.NameOf(requestData));
        progress.Load(requestData);
    }

    public void Load(IDonationRequest donation)
    {
        ShowName(donation.Name());
        progress.Load(donation.Given, donation.RequestMax);
    }

    void ShowName(Phrase phrase)
    {
        var name = phrase.ToString();
        taskNameText.Value = name.Length > LongestName ? $"{name[..LongestName]}..." : name;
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
        ShowPerson(asker?.Title ?? default, asker?.Level ?? 0, asker?.Avatar ?? "", asker?.Name ?? "");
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

/// <summary>What an ally asks for, with the button that gives it to him.</summary>
public sealed class DonationRow : PersonRow
{
    public const float FullHeight = 112;

    readonly Photo picture = new() { Size = new(60) };
    readonly Label thing = new("", TextKind.Value) { IsQuiet = true, Height = 26 };
    readonly HelpProgress progress = new();
    IDonationRequest request = null!;

    public DonationRow()
    {
        Height = FullHeight;
        Notes.AddChildren(new ReadingLine
        {
            Spacing = 10,
            Children = [picture, new VerticalLayout { Grow = new(1, 0), Align = Anchor.Left, Spacing = 2, Children = [thing, progress] }],
        });
        (Action.Name, Action.Clicked) = ("Give", GiveClicked);
    }

    /// <param name="asker">None when he has left the alliance.</param>
    public void Load(IDonationRequest donation, GuildMemberData? asker)
    {
        request = donation;
        ShowPerson(asker?.Title ?? default, asker?.Level ?? 0, asker?.Avatar ?? "", asker?.Name ?? "");
        thing.Phrase = donation.Name();
        picture.ShowReward(donation.Thing().Id, donation.Thing().Type);
        progress.Load(donation.Given, donation.RequestMax);
        var isGiven = Manager.LocalPlayer is { } player && donation.HasGiven(player.Key);
        (Action.Icon, Action.Label) = isGiven ? ("check", default) : ("", Phrase.Key("GUILD_DONATION_GIVE"));
        ShowButton();
    }

    void ShowButton() => (Action.Tone, Action.IsInteractable) = request.CanGive() ? (Tone.Amber, true) : (Tone.Grey, false);

    void GiveClicked()
    {
        var asked = request;
        Action.IsInteractable = false;
        asked.Give(_ => { }, reason =>
        {
            People.TellFailure(isDone: false, reason);
            if (IsAlive && request == asked)
                ShowButton();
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

    public void Load(GuildHelpRequest request) => Load(request.Backers.Count, request.MaxContributions);

    public void Load(int done, int wanted)
    {
        bar.Amount = (float)done / Math.Max(wanted, 1);
        text.Value = $"{done}<color=#B9B4A4>/{wanted}</color>";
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
            GuildHelpRequest.ScoutingRequestType => Phrase.Key("GUILD_HELP_SCOUT_REQUEST", PlaceOf(key)),
            _ => Markup.Plain(key),
        };
    }

    /// <summary>Where a region begins on the map, as everywhere else where a place is told.</summary>
    /// <param name="region">Its column and row, such as 59_74.</param>
    static string PlaceOf(string region)
    {
        if (!StringUtility.TrySplitSlotKey(region, out var column, out var row))
            return region;
        var place = PlayerSystem.Instance.PlayerMapRegion.RegionCoordToGameCoord(new Coord(column, row));
        return $"{place.X}:{place.Y}";
    }
}
