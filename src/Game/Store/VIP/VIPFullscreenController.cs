namespace Kelvarn.Store;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>How far the player is as a VIP, whether he is one now, and what that brings him.</summary>
public sealed class VIPFullscreenController : Fullscreen, IUpdated
{
    const int Indicators = 5;

    readonly ScreenFrame frame;
    readonly Image light;
    readonly Photo crown;
    readonly Label vipLevelText;
    readonly VIPStatusChip status;
    readonly VIPProgress progress;
    readonly VIPLevelIndicatorController[] vipLevelsIndicators = [.. Enumerable.Range(0, Indicators).Select(_ => new VIPLevelIndicatorController())];
    readonly VIPBonusList bonuses;
    readonly ActionButton getPoints, addTime;
    readonly VIPLevelsPage informationContent;

    public VIPFullscreenController() => Children =
    [
        frame = new ScreenFrame
        {
            Icon = "vip",
            Title = Phrase.Key("HUD_VIP"),
            Info = OnVipLevelsClicked,
            Close = OnCloseClicked,
            Children =
            [
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new Holder
                        {
                            Height = 400,
                            Children =
                            [
                                light = new Image { Inset = 0, TakesPointer = false },
                                crown = new Photo { Inset = new(0, 8, 0, 92) },
                                vipLevelText = new Label("", TextKind.Title)
                                {
                                    Place = Place.FillBottom, Position = new(0, 52), Size = new(-32, 58), Align = Anchor.Center,
                                    FontSize = 46, Colour = Colour.White, HasEdge = true, InCapitals = true,
                                },
                                status = new VIPStatusChip { Place = Place.Bottom, Position = new(0, 10) },
                            ],
                        },
                        new VerticalLayout
                        {
                            Padding = new Edges(16, 12),
                            Spacing = 12,
                            Children =
                            [
                                progress = new VIPProgress(),
                                new ReadingLine { Name = "Levels", Spacing = 8, Children = [.. vipLevelsIndicators] },
                            ],
                        },
                        new Holder
                        {
                            Grow = new(0, 1),
                            Children =
                            [
                                new Scroller
                                {
                                    Inset = 0,
                                    Children =
                                    [
                                        bonuses = new VIPBonusList(),
                                    ],
                                },
                            ],
                        },
                    ],
                },
                informationContent = new VIPLevelsPage { Inset = 0, Active = false },
            ],
            Foot =
            [
                getPoints = new ActionButton
                {
                    Name = "GetPoints",
                    Label = Phrase.Key("VIP_GET_POINTS").InCapitals,
                    Grow = new(1, 0),
                    Clicked = OnGetPointsClicked,
                },
                addTime = new ActionButton
                {
                    Name = "AddTime",
                    Label = Phrase.Key("VIP_ADD_TIME").InCapitals,
                    Grow = new(1, 0),
                    Clicked = OnAddTimeClicked,
                },
            ],
        },
    ];

    static int Level => PlayerSystem.Instance.PlayerVIP.Level;

    public static void Open() => FullscreenSystem.Instance?.ShowFullscreen(new VIPFullscreenController());

    public override void StartFullScreen()
    {
        crown.Load(AssetLoadMethod.Preload, (id, show) => InventoryAsset.GetInventoryItemSprite("vip", id, show));
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateData());
        UpdateData();
    }

    public override bool LeavePage()
    {
        if (!informationContent.Active)
            return false;
        OnBackClicked();
        return true;
    }

    public void UpdateData()
    {
        vipLevelText.Phrase = Phrase.Key("VIP_POPUP_LEVEL_TEXT", Level);
        getPoints.Active = !PlayerSystem.Instance.PlayerVIP.IsAtTop;
        progress.Refresh();
        SetLevelIndicators();
        bonuses.Load(Level);
        status.Follow();
        ShowStatus();
    }

    /// <summary>Time can run out while nothing else changes.</summary>
    public void Update()
    {
        if (!status.Follow())
            return;
        ShowStatus();
        bonuses.Load(Level);
    }

    public void OnGetPointsClicked() => VIPItemsPopupController.Open(InventoryItemDefinition.VIPPointPack);

    public void OnAddTimeClicked() => VIPItemsPopupController.Open(InventoryItemDefinition.VIPActivationTime);

    public void OnVipLevelsClicked()
    {
        informationContent.Show();
        (frame.Back, frame.Info) = (OnBackClicked, null);
    }

    public void OnBackClicked()
    {
        informationContent.Active = false;
        (frame.Back, frame.Info) = (null, OnVipLevelsClicked);
    }

    public void OnCloseClicked() => Close();

    /// <summary>Those among which the player's level is.</summary>
    void SetLevelIndicators()
    {
        var first = (Math.Max(Level, 1) - 1) / Indicators * Indicators + 1;
        foreach (var (i, indicator) in vipLevelsIndicators.Index())
            indicator.Load(DefinitionSystem.Instance.Tables.VIPLevels.Find($"{VIPLevelDefinition.VIP_Key_Prefix}{first + i}"), Level);
    }

    /// <summary>Without time the bonuses rest, so time comes first.</summary>
    void ShowStatus()
    {
        var isActive = PlayerSystem.Instance.PlayerVIP.IsVIPActive();
        light.Sprite = isActive ? Rays.Sand : Rays.Steel;
        crown.Colour = isActive ? Colour.White : Colour.Hex("A8A8A8");
        (addTime.Tone, getPoints.Tone) = isActive && getPoints.Active ? (Tone.Grey, Tone.Amber) : (Tone.Amber, Tone.Grey);
    }
}
