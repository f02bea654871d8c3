namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="GuildsFullscreen">The screen around the page.</param>
public sealed record GuildControllerPayload(GuildsFullscreenController GuildsFullscreen, GuildData GuildData);

/// <summary>An alliance: its people under their sign, who leads them, and the ways to all that it does.</summary>
public sealed class GuildController : Content<GuildControllerPayload>
{
    readonly GuildBand name;
    readonly GuildStanding facts;
    readonly GuildLeaderCard leader;
    readonly GuildMenuItemController help, gifts, members, store, resources, bonuses;
    /// <summary>How high the way to the members is: of another alliance there is nothing else to see.</summary>
    const float OwnRooms = 122, OtherRooms = 320;

    readonly HorizontalLayout deeds, rooms;
    readonly ActionButton join;
    readonly PictureButton change, info;
    GuildsFullscreenController host = null!;
    GuildData guildData = null!;

    public GuildController()
    {
        AddChildren(
            new GuildParade(),
            new VerticalLayout
            {
                Place = Place.Fill,
                Padding = 12,
                Spacing = 8,
                Children =
                [
                    new Holder { Grow = new(0, 1) },
                    name = new GuildBand(),
                    facts = new GuildStanding(),
                    leader = new GuildLeaderCard(),
                    deeds = new HorizontalLayout
                    {
                        Height = 270,
                        Spacing = 8,
                        Children =
                        [
                            help = new GuildMenuItemController("alliance_help", isLarge: true),
                            gifts = new GuildMenuItemController("alliance_gifts", isLarge: true),
                        ],
                    },
                    rooms = new HorizontalLayout
                    {
                        Spacing = 6,
                        Children =
                        [
                            members = new GuildMenuItemController("alliance_members"),
                            store = new GuildMenuItemController("crates"),
                            resources = new GuildMenuItemController("barrels"),
                            bonuses = new GuildMenuItemController("alliance_emblem"),
                        ],
                    },
                    join = new ActionButton { Name = "Join", Height = 72 },
                ],
            },
            change = new PictureButton { Name = "Change", Place = Place.TopLeft, Position = new(12, -12) },
            info = new PictureButton("info")
            {
                Name = "Info", Place = Place.TopRight, Position = new(-78, -12), Clicked = () => host.LoadInfo(),
            },
            new PictureButton("close")
            {
                Name = "Close", Place = Place.TopRight, Position = new(-12, -12), Clicked = () => host.Close(),
            });
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    static PlayerAlliance Alliance => Player.PlayerAlliance;

    public override void Load(GuildControllerPayload payload)
    {
        (host, guildData) = (payload.GuildsFullscreen, payload.GuildData);
        LoadGuild();
    }

    protected override void Started()
    {
        // The player may just have joined it.
        Player.AllianceChangedEvent.Subscribe(this, _ =>
        {
            if (Alliance.GetPlayerGuildData() is { } own && own.Id == guildData.Id)
                guildData = own;
            LoadGuild();
        });
        Player.PlayerChangedEvent.Subscribe(this, _ => LoadOptions());
    }

    void LoadGuild()
    {
        name.Text = GuildRules.TitleOf(guildData);
        facts.Load(guildData);
        leader.Load(guildData);
        LoadOptions();
    }

    void LoadOptions()
    {
        var own = Alliance.GetPlayerMemberData();
        var isMyGuild = own is not null && Alliance.GetPlayerGuildData()?.Id == guildData.Id;
        foreach (var part in new Element[] { deeds, store, resources, bonuses, change, info })
            part.Active = isMyGuild;
        rooms.Height = isMyGuild ? OwnRooms : OtherRooms;
        members.Load(
            Phrase.Key("GUILD_MENU_OPTION_MEMBER_LIST"),
            isMyGuild ? Alliance.ApplicationCount : 0,
            () => host.LoadMembers(guildData));
        join.Active = !Alliance.IsPlayerMemberGuild() && guildData.IsNearby;
        if (join.Active)
            GuildEntrance.Load(join, guildData, host);
        if (!isMyGuild)
            return;
        help.Load(Phrase.Key("GUILD_MENU_OPTION_GUILD_HELP"), Alliance.WantedHelpCount, host.LoadGuildHelp);
        gifts.Load(Phrase.Key("GUILD_MENU_OPTION_GUILD_GIFTS"), Alliance.PlayerGuildGift.Count, host.LoadGifts);
        store.Load(Phrase.Key("GUILD_MENU_OPTION_GUILD_STORE"), 0, host.LoadGuildStore);
        resources.Load(Phrase.Key("GUILD_MENU_OPTION_GUILD_RESOURCES"), 0, host.LoadResources);
        bonuses.Load(Phrase.Key("GUILD_MENU_OPTION_GUILD_BONUSES"), GuildBonusData.CountAffordable(), host.LoadBonuses);
        if (own!.MayChangeGuild)
            change.Load("edit", Phrase.Key("GUILD_EDIT_LABEL"), host.LoadGuildSettings);
        else
            change.Load("exit", Phrase.Key("GUILD_LEAVE_LABEL"), () => GuildEntrance.Leave(guildData));
    }
}

/// <summary>The name of an alliance on its colour.</summary>
sealed class GuildBand : Holder
{
    static readonly Plate band = new()
    {
        Top = Palette.Blue, Bottom = Palette.DarkBlue, Edge = Palette.Edge, Rim = Colour.Hex("A8D6FF"), Cut = 14,
    };

    readonly Label text;

    public GuildBand()
    {
        Height = 62;
        AddChildren(
            new Image(band) { Inset = new(40, 0), TakesPointer = false },
            text = new Label
            {
                Inset = new(60, 2), FontSize = 42, Align = Anchor.Center, Colour = Palette.Cream, HasShadow = true,
            });
    }

    public Phrase Text
    {
        set => text.Phrase = value;
    }
}
