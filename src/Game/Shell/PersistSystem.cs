namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Analytics;
using Kelvarn.Engine;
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
            new TelemetrySystem { Name = "TelemetrySystem" },
            new AnalyticsSystem { Name = "AnalyticsSystem" },
            new AttributionSystem { Name = "Attribution" },
            new AudioSystem { Name = "AudioSystem" },
            new StateSystem { Name = "StateSystem" },
            new DefinitionSystem { Name = "DefinitionSystem" },
            new AssetSystem { Name = "AssetSystem" },
            new PlayerSystem { Name = "PlayerSystem" },
            new RequestSystem { Name = "RequestSystem" },
            new MapSystem { Name = "MapSystem" },
            new AllianceSystem { Name = "AllianceSystem" },
            new GameContextSystem { Name = "GameContextSystem" },
            new PopupSystem { Name = "PopupSystem" },
            new FullscreenSystem { Name = "FullscreenSystem" },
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
