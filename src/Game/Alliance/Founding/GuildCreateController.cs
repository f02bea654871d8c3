namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Where a player founds an alliance of his own. While he writes, it tells him whether name and tag will do.</summary>
public sealed class GuildCreateController : Content
{
    readonly GuildNaming naming;
    readonly GuildForm form;
    readonly ActionButton create;

    public GuildCreateController() => AddChildren(new ScreenFrame
    {
        Icon = "alliance",
        Title = Phrase.Key("GUILD_CREATE_TITLE"),
        Back = () => Object.FindAbove<Fullscreen>()?.LeavePage(),
        Close = () => FullscreenSystem.Instance?.DismissCurrentFullscreen(),
        Foot =
        [
            create = new ActionButton
            {
                Name = "Create", Grow = new(1, 0), Label = Phrase.Key("GUILD_FOUND_LABEL"), Clicked = CreateAlliance,
            },
        ],
        Children =
        [
            new GuildSheet(
                naming = new GuildNaming { Changed = UpdateButton },
                form = new GuildForm()),
        ],
    });

    public override void Load()
    {
        var country = DefinitionSystem.Instance.Tables.GameConfig.Get<string>(GameConfigKey.guild_default_country);
        form.Load("", country, RecruitmentType.Open);
        UpdateButton();
    }

    void UpdateButton() => create.IsInteractable =
        naming.IsValid && PlayerSystem.Instance.PlayerHomebase.GetCommandCenterLevel() >= GuildRules.LevelToFound;

    void CreateAlliance() =>
        GuildNaming.Found(GuildData.Create(naming.GuildName, naming.Tag, form.Message, form.Country, form.RecruitmentType));
}

/// <summary>What an alliance tells of itself, under its sign.</summary>
sealed class GuildSheet : VerticalLayout
{
    public GuildSheet(params Element[] facts)
    {
        (Place, Padding, Spacing) = (Place.Fill, new Edges(20, 0, 20, 12), 8);
        AddChildren([new GuildSign { Grow = new(0, 1) }, .. facts]);
    }
}

/// <summary>The sign under which all alliances march, in a light of its own.</summary>
sealed class GuildSign : Holder
{
    /// <param name="margin">The light goes beyond it, to the edges of what it stands on.</param>
    public GuildSign(float margin = 20)
    {
        var picture = new Photo { Inset = 16 };
        AddChildren(new Image(Rays.Blue) { Inset = new(-margin, 0), TakesPointer = false }, picture);
        Assets.Current.Load<Sprite>("Pictures/alliance_emblem", sprite => picture.Sprite = sprite);
    }
}
