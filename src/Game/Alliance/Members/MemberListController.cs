namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>Members below the names of their ranks, the highest first.</summary>
public sealed class MemberListController : Holder
{
    readonly ScrollList<Line> list;
    GuildData? guild;
    bool canViewLocation;
    Action<GuildMemberData>? openMemberManagement;
    IReadOnlyCollection<long> onlineMembers = [];

    public MemberListController()
    {
        Place = Place.Fill;
        AddChildren(list = new ScrollList<Line>(new VerticalLayout { Spacing = 6, Padding = 14 })
        {
            KeyOf = line => line.Member?.PlayerKey ?? (object)line.Role,
            Rows =
            {
                { () => new RankHeaderController(), (row, line) => row.Load(line.Role), line => line.Member is null },
                { () => new MemberController(), (row, line) => row.Load(line.Member!, canViewLocation, IsOnline(line), openMemberManagement) },
            },
        });
    }

    /// <summary>A member, or the rank of those who follow.</summary>
    public readonly record struct Line(string Role, GuildMemberData? Member = null);

    /// <param name="canView">Whether the player may see where the members are, and whether they are there.</param>
    public void Load(GuildData shown, bool canView, Action<GuildMemberData> onManage)
    {
        (guild, canViewLocation, openMemberManagement) = (shown, canView, onManage);
        list.Items = Arrange(shown.GetSortedMemberList());
    }

    public void ShowOnline(IReadOnlyCollection<long> online)
    {
        onlineMembers = online;
        if (guild is not null)
            list.Refresh();
    }

    /// <param name="members">From the highest rank down.</param>
    public static IReadOnlyList<Line> Arrange(IReadOnlyList<GuildMemberData> members) =>
        [.. members.GroupBy(member => member.Role).SelectMany(rank => rank.Select(member => new Line(rank.Key, member)).Prepend(new Line(rank.Key)))];

    bool IsOnline(Line line) => onlineMembers.Contains(line.Member!.PlayerKey);
}

/// <summary>The name and the sign of a rank, over those who have it.</summary>
public sealed class RankHeaderController : ReadingLine
{
    readonly Sign icon;
    readonly Label text;

    public RankHeaderController()
    {
        (Height, Padding, Spacing) = (42, new Edges(6, 8, 6, 0), 10);
        AddChildren(
            icon = new Sign("", 26) { Colour = Palette.Amber },
            text = new Label("", TextKind.Button) { Colour = Palette.Amber, InCapitals = true, Grow = new(1, 0) });
    }

    /// <param name="role">Of one that the rules don't know there is nothing to say.</param>
    public void Load(string role)
    {
        var known = DefinitionSystem.Instance.Tables.Guild.Roles.GetValueOrDefault(role);
        (icon.Icon, text.Phrase) = known is null ? ("", default) : (known.AssetName, Phrase.Key(known.LocalizationKey));
    }
}

/// <summary>A member, with what he is up to and where he lives.</summary>
public sealed class MemberController : PersonRow
{
    static readonly Plate own = new()
    {
        Top = Colour.Hex("3B5566"), Bottom = Colour.Hex("2A3B47"), Cut = 12, Edge = Palette.Edge, Rim = Palette.Blue,
    };

    readonly Label online = new("", TextKind.Value) { Height = 26 };
    readonly LocationButton location;
    readonly Image ground;
    GuildMemberData member = null!;
    Action<GuildMemberData>? clickAction;

    public MemberController()
    {
        ground = Object.Find<Image>()!;
        location = new LocationButton { Name = "Location", Clicked = OnLocationClicked };
        Notes.AddChildren(new ReadingLine { Height = 34, Spacing = 12, Children = [location, online] });
        (Action.Name, Action.Clicked) = ("Member", OnClick);
    }

    /// <param name="isPartner">He is in the player's own alliance.</param>
    public void Load(GuildMemberData memberData, bool isPartner, bool isOnline, Action<GuildMemberData>? clickDel)
    {
        (member, clickAction) = (memberData, clickDel);
        ground.Sprite = memberData.PlayerKey == Manager.LocalPlayer?.Key ? own : Plates.Card;
        ShowPerson(memberData.Title, memberData.Level, memberData.Avatar, memberData.Name);
        location.Active = online.Active = isPartner;
        location.Coordinate = memberData.Location;
        var away = TimeUtility.TimeToDisplayStringConverter(Manager.ServerNowUtc - memberData.LastActive, false);
        online.Phrase = isOnline ? Phrase.Key("GUILD_MEMBER_ONLINE_LABEL") : Phrase.Key("GUILD_MEMBER_ONLINE_FULL_TEXT", away);
        online.Colour = isOnline ? Palette.Green : Palette.Quiet;
        var manager = isPartner ? PlayerSystem.Instance.PlayerAlliance.GetPlayerMemberData() : null;
        var canManage = manager?.StandsAbove(memberData) == true
            && (manager.May(TuningGuildPermission.KickPermission)
                || manager.May(TuningGuildPermission.PromotePermission)
                || manager.May(TuningGuildPermission.DemotePermission));
        Action.Label = Phrase.Key(canManage ? "GUILD_MANAGE_LABEL" : "PLAYER_PROFILE_GUILD_VIEW_TEXT");
    }

    void OnClick() => clickAction?.Invoke(member);

    void OnLocationClicked()
    {
        MapWays.Visit(member.Location);
        FullscreenSystem.Instance?.DismissCurrentFullscreen();
    }

    sealed class LocationButton : Button
    {
        readonly Label text;

        public LocationButton()
        {
            Object.Add(new Image(Plates.Chip));
            Object.Add(new ButtonSFXController());
            Object.Add(new HorizontalLayout { Padding = new Edges(8, 0, 10, 0), Spacing = 6, Align = Anchor.Left });
            AddChildren(new Sign("pin", 20) { Colour = Palette.Amber }, text = new Label("", TextKind.Caption));
        }

        public Coord Coordinate
        {
            set => text.Value = $"{value.X}, {value.Y}";
        }
    }
}
