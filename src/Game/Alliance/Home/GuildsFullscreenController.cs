namespace Kelvarn.Alliance;

using System.Globalization;
using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;
using GuildView = GuildsFullscreenController.GuildFullscreenData.GuildView;

/// <summary>
/// Everything that alliances have to show, a page at a time. It keeps the player out of pages for which he lacks the alliance or
/// the right, also when he loses them while he reads.
/// </summary>
public sealed class GuildsFullscreenController : Fullscreen<GuildsFullscreenController.GuildFullscreenData>
{
    const string ContextKey = "guild_fullscreen";
    const string BonusLevels = "research_info";
    const string Charter = "charter";
    const int DaysBetweenReminders = 30;

    static readonly ContentDefinition[] pages =
    [
        new("guild", () => new GuildController()),
        new("info", () => new GuildInfoController()),
        new("search", () => new SearchGuildController()),
        new("create", () => new GuildCreateController()),
        new(Charter, () => new CreateGuildController()),
        new("settings", () => new GuildSettingsController()),
        new("member_list", () => new GuildMemberListContentController()),
        new("invitations_applications", () => new GuildInvitationsAndApplicationsManageContentController()),
        new("invitations", () => new GuildInvitationsContentController()),
        new("applications", () => new GuildApplicationsContentController()),
        new("resources", () => new GuildResourcesContentController()),
        new("bonuses", () => new GuildBonusesContentController()),
        new("bonus_stats", () => new GuildBonusStatsContentController()),
        new("bonus_details", () => new GuildBonusDetailsContentController()),
        new(BonusLevels, () => new GuildBonusLevelsController()),
        new("help", () => new GuildHelpController()),
        new("gifts", () => new GuildGiftsContentController()),
        new("generic_info_guild", () => new GenericInfoGuildContentController()),
    ];

    readonly ContentDirector contentController;
    GuildView activeView;

    // Ids: of the alliance whose page is open, and of the player's own when he was last in one.
    string shownGuild = "";
    string ownGuild = "";
    bool isMember;
    int loads;

    public GuildsFullscreenController() => Children = [contentController = new ContentDirector { Definitions = pages }];

    /// <summary>What the screen opens with.</summary>
    /// <param name="ShowGuildWarning">Tells a player without an alliance what he misses.</param>
    public sealed record GuildFullscreenData(bool ShowGuildWarning = true)
    {
        public enum GuildView
        {
            Default,
            Guild,
            Info,
            MemberList,
            Resources,
            Bonuses,
            BonusStats,
            BonusDetails,
            Search,
            Invitations,
            Applications,
            Create,
            Settings,
            Gifts,
            InvitationsApplications,
            Help,
            GenericInfo,
        }

        public GuildView View { get; init; }

        /// <summary>The id of an alliance; the player's own when it is empty.</summary>
        public string GuildName { get; init; } = "";
    }

    static GuildData? Own => PlayerSystem.Instance.PlayerAlliance.GetPlayerGuildData();

    /// <summary>Anybody may look at other alliances.</summary>
    bool IsOpenToAll => activeView is GuildView.Search or GuildView.Create or GuildView.InvitationsApplications
        || (activeView == GuildView.Guild && shownGuild != ownGuild);

    public static void Open(GuildFullscreenData? data = null) =>
        FullscreenSystem.Instance?.ShowFullscreen(new GuildsFullscreenController(), data ?? new GuildFullscreenData());

    public override void StartFullScreen()
    {
        GameContextSystem.Existing?.UISelect(ContextKey);
        var player = PlayerSystem.Instance;
        isMember = player.PlayerAlliance.IsPlayerMemberGuild();
        player.AllianceChangedEvent.Subscribe(this, _ => CheckMembership());
        player.PlayerChangedEvent.Subscribe(this, _ => CheckLoss());
        player.GuildDisbandedEvent.Subscribe(this, _ => OnPlayerRemovedFromGuild());
        ownGuild = Own?.Id ?? "";
        if (Data.GuildName.Length > 0 && Data.GuildName != ownGuild)
        {
            LookUp(Data.GuildName);
        }
        // A lesson says the same, and counts as the reminder.
        else if (Data.ShowGuildWarning && !isMember && IsReminderDue() && TutorialSystem.Existing?.HasLesson != true)
        {
            PopupSystem.Instance.ShowCustomPopup(new JoinGuildPopupController(), new JoinGuildPopupInfo(
                Phrase.Key("GUILD_HUD_NOT_IN_GUILD_WARNING"),
                Phrase.Key("GUILD_CONTINUE_BUTTON_LABEL"),
                JoinGuildPopupController.JoinGuildPopupButtonType.Continue,
                () =>
                {
                    if (IsAlive)
                        Begin();
                }));
        }
        else
        {
            Begin();
        }
    }

    public override void Reload(GuildFullscreenData newData)
    {
        if (newData.GuildName.Length > 0)
            LookUp(newData.GuildName);
        else
            LoadGuild(Own);
    }

    /// <summary>From the pages of an alliance to its first one, and from that of another back to the search.</summary>
    public override bool LeavePage()
    {
        var isHome = Own is { } own ? activeView == GuildView.Guild && shownGuild == own.Id : activeView == GuildView.Search;
        if (isHome)
            return false;
        if (activeView == GuildView.Guild)
            LoadSearch();
        else
            LoadGuild(Own);
        return true;
    }

    /// <param name="guild">Without one the player is led to the search.</param>
    public void LoadGuild(GuildData? guild)
    {
        if (guild is null)
        {
            LoadSearch();
            return;
        }
        shownGuild = guild.Id;
        Load(GuildView.Guild, new GuildControllerPayload(this, guild));
    }

    /// <summary>Shows an alliance once it is known; one that is no more leads to the player's own, or to the search.</summary>
    public void LookUp(string guildId)
    {
        if (guildId == Own?.Id)
        {
            LoadGuild(Own);
            return;
        }
        // Whoever has gone to another page meanwhile stays there.
        var asked = ++loads;
        AllianceSystem.Instance.GetAllianceData(guildId, guild => Show(guild), () => Show(Own));

        void Show(GuildData? guild)
        {
            if (IsAlive && asked == loads)
                LoadGuild(guild);
        }
    }

    public void LoadSearch() => Load(GuildView.Search, this);

    public void LoadInfo() => Load(GuildView.Info, this);

    public void LoadMembers(GuildData guild) => Load(GuildView.MemberList, new GuildMemberListPayload(this, guild));

    public void LoadResources() => Load(GuildView.Resources, this);

    public void LoadBonuses() => Load(GuildView.Bonuses, this);

    public void LoadBonusStats() => Load(GuildView.BonusStats, this);

    /// <param name="research">The level that the alliance has; the first when it has none.</param>
    public void LoadBonusDetails(string treeKey, ResearchTreeSlot slot, ResearchDefinition research) => Load(
        GuildView.BonusDetails,
        new GuildBonusDetailsContentPayload(
            this,
            LoadBonuses,
            PlayerSystem.Instance.PlayerHomebase.PlayerBuildings.FirstOrDefault(building => building.Type == "GuildsEmbassy"),
            treeKey,
            slot,
            research));

    /// <summary>What each level of a bonus brings that has reached its last.</summary>
    public void LoadBonusComplete(ResearchDefinition research)
    {
        loads++;
        contentController.LoadContent(BonusLevels, new GuildBonusLevelsPayload(this, research));
    }

    public void LoadGuildHelp() => Load(GuildView.Help, this);

    public void LoadGuildSettings() => Load(GuildView.Settings, this);

    /// <summary>What the player has applied for, and who has invited him.</summary>
    public void LoadManage() => Load(GuildView.InvitationsApplications, this);

    public void LoadInvitations() => Load(GuildView.Invitations, (Action<GuildData>)LoadMembers);

    public void LoadApplications() => Load(GuildView.Applications, (Action<GuildData>)LoadMembers);

    public void LoadGifts() => Load(GuildView.Gifts, (Action<GuildData>)LoadGuild);

    /// <param name="infoType">The key of a help page.</param>
    public void LoadGenericInfoContent(string infoType, Phrase header, Action onBack) =>
        Load(GuildView.GenericInfo, new GenericInfoGuildContentPayload(infoType, header, onBack));

    public void LoadCreate()
    {
        if (ZoneMasteryWarningPopupController.Forbids(MapZoneGroupDefinition.GUILD_CREATE))
            return;
        if (PlayerSystem.Instance.PlayerHomebase.GetCommandCenterLevel() < GuildRules.LevelToFound)
        {
            GuildEntrance.LeadToCommandCenter(
                Phrase.Key("GUILD_CREATE_POPUP_HEADER"), Phrase.Key("GUILD_CREATE_POPUP_BODY", GuildRules.LevelToFound));
            return;
        }
        Load(GuildView.Create, null);
    }

    /// <summary>Founding and changing on one page.</summary>
    /// <param name="guild">The alliance that is to change; none founds one.</param>
    public void LoadCharter(GuildData? guild)
    {
        loads++;
        activeView = GuildView.Create;
        contentController.LoadContent(Charter, new CreateGuildPayload(this, guild));
    }

    public void LoadGuildStore() => StoreWays.Open(StoreMainDefinition.Guild, () => Open());

    protected override void Destroyed() => GameContextSystem.Existing?.UIClosed(ContextKey);

    /// <summary>Whoever was told lately what he misses without an alliance sees at once which there are.</summary>
    static bool IsReminderDue()
    {
        // Several players may share a machine.
        var (now, lastReminder) = (Manager.ServerNowUtc, $"alliance_reminder_{Manager.LocalPlayer?.Key}");
        if (long.TryParse(Preferences.Current.GetString(lastReminder), CultureInfo.InvariantCulture, out var last)
            && now < last + TimeUtility.DaysToMilliseconds(DaysBetweenReminders))
            return false;
        Preferences.Current.SetString(lastReminder, now.ToString(CultureInfo.InvariantCulture));
        return true;
    }

    void Begin()
    {
        LoadFirst(Own);
        CheckMembership();
    }

    void LoadFirst(GuildData? own)
    {
        Action load = own is null ? LoadSearch : Data.View switch
        {
            GuildView.Info => LoadInfo,
            GuildView.MemberList => () => LoadMembers(own),
            GuildView.Resources => LoadResources,
            GuildView.Bonuses => LoadBonuses,
            GuildView.BonusStats => LoadBonusStats,
            GuildView.Invitations => LoadInvitations,
            GuildView.Applications => LoadApplications,
            GuildView.Settings => LoadGuildSettings,
            GuildView.Gifts => LoadGifts,
            GuildView.Help => LoadGuildHelp,
            _ => () => LoadGuild(own),
        };
        load();
    }

    static string PageOf(GuildView view) => view switch
    {
        GuildView.Info => "info",
        GuildView.MemberList => "member_list",
        GuildView.Resources => "resources",
        GuildView.Bonuses => "bonuses",
        GuildView.BonusStats => "bonus_stats",
        GuildView.BonusDetails => "bonus_details",
        GuildView.Search => "search",
        GuildView.Invitations => "invitations",
        GuildView.Applications => "applications",
        GuildView.Create => "create",
        GuildView.Settings => "settings",
        GuildView.Gifts => "gifts",
        GuildView.InvitationsApplications => "invitations_applications",
        GuildView.Help => "help",
        GuildView.GenericInfo => "generic_info_guild",
        _ => "guild",
    };

    void Load(GuildView view, object? payload)
    {
        loads++;
        activeView = view;
        contentController.LoadContent(PageOf(view), payload);
    }

    /// <summary>
    /// An alliance that has ended or sent him away tells him nothing more: only he himself has changed. The message that says so
    /// may be open already, and stays.
    /// </summary>
    void CheckLoss()
    {
        var wasMember = isMember;
        isMember = PlayerSystem.Instance.PlayerAlliance.IsPlayerMemberGuild();
        if (wasMember && !isMember && !IsOpenToAll)
            LoadSearch();
    }

    void CheckMembership()
    {
        isMember = PlayerSystem.Instance.PlayerAlliance.IsPlayerMemberGuild();
        if (!isMember)
        {
            if (IsOpenToAll)
                return;
            PopupSystem.Instance.DismissCurrentPopup(PopupType.Generic);
            LoadSearch();
            return;
        }
        if (Own is not { } own)
            return;
        ownGuild = own.Id;
        if (activeView is GuildView.InvitationsApplications or GuildView.Create)
            LoadGuild(own);
        if (PlayerSystem.Instance.PlayerAlliance.GetPlayerMemberData() is not { } member)
        {
            Log.Error("Not part of the guild members!");
            LoadSearch();
            return;
        }
        switch (activeView)
        {
            case GuildView.BonusDetails when !member.May(TuningGuildPermission.PurchaseBonus):
                LoadBonuses();
                break;
            case GuildView.Invitations when !member.May(TuningGuildPermission.InvitePermission):
            case GuildView.Applications when !member.May(TuningGuildPermission.ManageApplications):
            case GuildView.Settings when !member.MayChangeGuild:
                LoadGuild(own);
                break;
        }
    }

    void OnPlayerRemovedFromGuild() => Unasked.Open(() => PopupSystem.Instance.ShowStandardPopup(
        "GUILD_DISBANDED_POPUP_TITLE", "GUILD_DISBANDED_POPUP_BODY", dualAction: false, okCallback: LoadSearch));
}
