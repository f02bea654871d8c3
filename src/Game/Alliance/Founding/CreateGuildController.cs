namespace Kelvarn.Alliance;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="GuildData">The alliance that is to change; none founds one.</param>
public sealed record CreateGuildPayload(GuildsFullscreenController GuildsFullscreen, GuildData? GuildData);

/// <summary>
/// Founds an alliance or changes what one tells of itself, on one page. An alliance that is there keeps its name and its tag.
/// </summary>
public sealed class CreateGuildController : Content<CreateGuildPayload>
{
    readonly ScreenFrame frame;
    readonly GuildNaming naming;
    readonly GuildForm form;
    readonly ActionButton join, manage, confirm;
    GuildsFullscreenController host = null!;
    GuildData? guild;

    public CreateGuildController() => AddChildren(frame = new ScreenFrame
    {
        Icon = "alliance",
        Back = OnBack,
        Foot =
        [
            join = new ActionButton(Tone.Grey) { Name = "JoinTab", Icon = "search", Clicked = OnJoinTabClicked },
            manage = new ActionButton(Tone.Grey) { Name = "ManageTab", Icon = "mail", Clicked = OnManageTabClicked },
            confirm = new ActionButton { Name = "Confirm", Grow = new(1, 0), Clicked = OnClick },
        ],
        Children =
        [
            new GuildSheet(
                naming = new GuildNaming { Changed = UpdateButton },
                form = new GuildForm()),
        ],
    });

    public enum ManageGuildState
    {
        Create = 0,
        Edit = 1,
    }

    ManageGuildState Mode => guild is null ? ManageGuildState.Create : ManageGuildState.Edit;

    static PlayerSystem Player => PlayerSystem.Instance;

    public override void Load(CreateGuildPayload payload)
    {
        (host, guild) = (payload.GuildsFullscreen, payload.GuildData);
        frame.Close = host.Close;
        join.Active = manage.Active = Mode == ManageGuildState.Create;
        if (guild is null)
        {
            frame.Title = Phrase.Key("GUILD_CREATE_TITLE");
            confirm.Label = Phrase.Key("GUILD_FOUND_LABEL");
            form.Load("", DefinitionSystem.Instance.Tables.GameConfig.Get<string>(GameConfigKey.guild_default_country), RecruitmentType.Open);
        }
        else
        {
            frame.Title = GuildRules.TitleOf(guild);
            confirm.Label = Phrase.Key("GUILD_SAVE_LABEL");
            naming.Fix(guild.Name, guild.Tag);
            form.MayDescribe = Player.PlayerAlliance.GetPlayerMemberData() is { } member
                && DefinitionSystem.Instance.GetAlliancePermissionsDefinition(member.Rank) is { SetExternalMessage: true };
            form.Load(guild.ExternalProfile, guild.Country, guild.RecruitmentType);
        }
        UpdateButton();
    }

    public void OnBack()
    {
        if (Mode == ManageGuildState.Edit)
            host.LoadGuild(Player.PlayerAlliance.GetPlayerGuildData());
        else
            host.LoadSearch();
    }

    public void OnJoinTabClicked() => host.LoadSearch();

    public void OnManageTabClicked() => host.LoadManage();

    public void OnClick()
    {
        if (guild is null)
        {
            GuildNaming.Found(GuildData.Create(naming.GuildName, naming.Tag, form.Message, form.Country, form.RecruitmentType));
            return;
        }
        AllianceSystem.Instance.UpdateAllianceInfo(
            guild.Id, guild.Name, guild.Tag, form.Message, form.Country, form.RecruitmentType,
            (isDone, reason) =>
            {
                People.TellFailure(isDone, reason);
                host.LoadGuild(Player.PlayerAlliance.GetPlayerGuildData());
            });
    }

    void UpdateButton() => confirm.IsInteractable = Mode == ManageGuildState.Edit
        || (naming.IsValid && Player.PlayerHomebase.GetCommandCenterLevel() >= GuildRules.LevelToFound);
}
