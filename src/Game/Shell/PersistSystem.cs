namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Analytics;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Quorvel;
using Tools.Telemetry;

/// <summary>Holds the systems that go on through all scenes. There is one in a game.</summary>
public sealed class PersistSystem : SystemComponent<PersistSystem>
{
    public PersistSystem()
    {
        Name = "~PersistSystem";
        Children =
        [
            new VersionSystem { Name = "VersionSystem" },
            new FPSSystem { Name = "FPSSystem" },
            new TelemetrySystem { Name = "TelemetrySystem" },
            new AnalyticsSystem { Name = "AnalyticsSystem" },
            new AttributionSystem { Name = "Attribution" },
            new SettingsSystem { Name = "SettingsSystem" },
            new AudioSystem { Name = "AudioSystem" },
            new StateSystem { Name = "StateSystem" },
            new DefinitionSystem { Name = "DefinitionSystem" },
            new AssetSystem { Name = "AssetSystem" },
            new PlayerSystem { Name = "PlayerSystem" },
            new StatsManagerSystem { Name = "StatsManagerSystem" },
            new RequestSystem { Name = "RequestSystem" },
            new BankSystem { Name = "BankSystem" },
            new MapSystem { Name = "MapSystem" },
            new BattleSystem { Name = "BattleSystem" },
            new AllianceSystem { Name = "AllianceSystem" },
            new ChatSystem { Name = "ChatSystem" },
            new EmojiSystem { Name = "EmojiSystem" },
            new ConfirmationSystem { Name = "ConfirmationSystem" },
            new NotEnoughResourcesSystem { Name = "NotEnoughResourcesSystem" },
            new AcknowledgeNotificationSystem { Name = "AcknowledgeNotificationSystem" },
            new DeviceNotifications { Name = "DeviceNotifications" },
            new MarketingSystem { Name = "MarketingSystem" },
            new GameContextSystem { Name = "GameContextSystem" },
            new TutorialScreenSystem { Name = "TutorialScreenSystem" },
            new TutorialSystem { Name = "TutorialSystem" },
            new DialogSystem { Name = "DialogSystem" },
            new PopupSystem { Name = "PopupSystem" },
            new FullscreenSystem { Name = "FullscreenSystem" },
            new ActionsSystem { Name = "ActionsSystem" },
            new Kelvarn.Controllers.AudioSystem { Name = "InterfaceAudio" },
            new EventManager { Name = "EventManager" },
            new PixelDragDefaultController { Name = "PixelDragDefaultController" },
            new TopHudSystem { Name = "TopHudSystem" },
            new BottomHudSystem { Name = "BottomHudSystem" },
        ];
    }

    /// <summary>Makes it when the game has none yet.</summary>
    public static Error Ensure()
    {
        if (Existing is null)
            Stage.Current.Instantiate(() => new PersistSystem()).Object.IsPersistent = true;
        return Error.NONE;
    }
}
