namespace Kelvarn.Shell;

using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Quorvel;
using Quorvel.App;
using Quorvel.Extension;

/// <summary>
/// The way into the game, step by step. What belongs to a subject that the game doesn't have yet is done at once.
/// </summary>
static class StartupSteps
{
    const string CopiedVersion = "LastAssetCopyVersion";

    static readonly (string, string) noConnection = ("STARTUP_CONNECTION_ERROR_TITLE", "STARTUP_CONNECTION_ERROR_BODY");

    /// <summary>For steps in which nothing is known to go wrong.</summary>
    static readonly (string, string) unknown = ("STARTUP_GAME_ERROR_TITLE", "GENERIC_ERROR_POPUP_BODY");

    /// <summary>The player has no place in the world yet: the lessons lead him to his base.</summary>
    static bool IsNew => Manager.LocalPlayer is not { Areas.Count: > 0 };

    public static IEnumerable<StartupStep> Make()
    {
        // Hundreds of small questions: they are asked as soon as the player is known, while tables are still being read.
        var art = new StartupStep("LoadCMSBundlesStep", "STARTUP_CMS_LOAD", Game("CMS_LOAD"), run =>
            AssetSystem.Instance.LoadStarterAssets(
                DefinitionSystem.Instance.AssetGroupsManifest, (_, done, total, error) => run.Report(done, total, error)));
        var artList = new StartupStep("LoadCMSAssetGroupPackageStep", "STARTUP_CMS_LOAD", Game("TUNING_LOAD"), run =>
            DefinitionSystem.Instance.FetchAssetGroupsManifest(error =>
            {
                if (error == Error.NONE)
                    art.Begin();
                run.End(error);
            }));
        var guild = new StartupStep("LoadGuildPackageStep", "STARTUP_TUNING_LOAD", Game("TUNING_LOAD"), run =>
            Assets.Instance.SyncPackageManifestAndAssets(GuildDefinitions.TuningGuildPackage, run.End, null));
        var texts = new StartupStep("LoadLocalizationPackageStep", "STARTUP_DEFINITIONS_LOAD", Game("TUNING_LOAD"), LoadTexts);
        return
        [
            new("LoadPersistSystemStep", "", noConnection, run => run.End(PersistSystem.Ensure())),
            new("CopyStreamingAssetsStep", "STARTUP_ACCOUNT_LOGIN", Game("CMS_LOAD"), CopyContent),
            new("ShowIntroVideoStep", "", unknown, run =>
            {
                // All content lies here by now, and the next steps wait for the service.
                DefinitionSystem.Instance.ReadAhead();
                VideoSystem.Instance.ShowOnce();
                run.End(Error.NONE);
            }),
            new("SetupServerStep", "STARTUP_ACCOUNT_LOGIN", noConnection, ServerStep.SetUp),
            new("LoginServerStep", "STARTUP_ACCOUNT_LOGIN", noConnection, run => new LogInStep(run).Start()),
            new("LoadTuningPackageStep", "STARTUP_TUNING_LOAD", Game("TUNING_LOAD"), run =>
            {
                artList.Begin();
                guild.Begin();
                texts.Begin();
                LoadTuning(run);
            }),
            guild,
            texts,
            new("RegisterGamePolicyStep", "", unknown, run =>
            {
                GamePolicySystem.Instance.AskAfterIntro();
                run.End(Error.NONE);
            }),
            new("ParseGameConfigStep", "STARTUP_GAMECONFIG_LOAD", Game("GAMECONFIG_LOAD"),
                run => DefinitionSystem.Instance.LoadGameConfig(run.End)),
            new("CheckVersionStep", "STARTUP_VERSION_CHECK", unknown, CheckVersion),
            new("ParseDefinitionsStep", "STARTUP_DEFINITIONS_LOAD", Game("DEFINITIONS_LOAD"),
                run => DefinitionSystem.Instance.LoadDefinitions((_, done, total, error) => run.Report(done, total, error))),
            artList,
            art,
            new("TrackPostUpdateAnnouncementStep", "STARTUP_AREA_LOAD",
                ("STARTUP_ANNOUNCEMENT_ERROR_TITLE", "STARTUP_ANNOUNCEMENT_ERROR_BODY"), run =>
                {
                    // Others begin on the map, and theirs is read when they see that.
                    if (IsNew)
                        ReadHome();
                    ClearNews(run);
                }),
            new("LoadGuildStep", "STARTUP_PLAYER_LOAD", Game("PLAYER_LOAD"),
                run => AllianceSystem.Instance.RegisterDelegates(run.End)),
            new("LoadAreaStep", "STARTUP_AREA_LOAD", Game("AREA_LOAD"),
                run => RequestSystem.Instance.GetValidArea(newAccount: false, (found, _, map, _) =>
                {
                    if (found)
                        LOD2Map.ReadAhead(map);
                    run.End(found ? Error.NONE : Error.NOT_FOUND);
                })),
            new("WaitForIntroVideoStep", "", unknown, run =>
            {
                VideoSystem.Instance.CanSkip = true;
                run.End(Error.NONE);
            }),
            new("LoadInventoryPackageStep", "STARTUP_DEFINITIONS_LOAD", Game("TUNING_LOAD"), run =>
            {
                Inventory.Destroy();
                Inventory.Init(error =>
                {
                    if (error == Error.NONE)
                        AudioSystem.Instance.Initialize();
                    run.End(error);
                });
            }),
            new("LoadPlayerStep", "STARTUP_PLAYER_LOAD", Game("PLAYER_LOAD"),
                run => PlayerSystem.Instance.FetchPlayerData((_, done, total, error) => run.Report(done, total, error))),
            new("RegisterAreaStep", "CONNECTING_TO_AREA", Game("AREA_LOAD"),
                run => MapSystem.Instance.RegisterAreaListener(() => run.End(Error.NONE), run.End)),
            new("RegisterDelegatesStep", "STARTUP_REGISTER_DELEGATES", Game("GAMECONFIG_LOAD"), RegisterDelegates),
        ];
    }

    /// <summary>The land can be read while the player is fetched.</summary>
    static void ReadHome()
    {
        var place = new PlayerLocation();
        place.UpdatePlayerLocation();
        LOD1AssetsPreloadController.ReadLandAhead(place);
    }

    static void RegisterDelegates(StartupStep.Run run)
    {
        Log.Warning("[RegisterDelegatesStep] Start");
        StateSystem.Instance.Initialize(error =>
        {
            Log.Warning($"[RegisterDelegatesStep] Callback, e={error.Name()}");
            if (error == Error.NONE)
                Log.Warning("[RegisterDelegatesStep] Complete");
            run.End(error);
        });
    }

    static (string, string) Game(string what) => ("STARTUP_GAME_ERROR_TITLE", $"STARTUP_GAME_ERROR_{what}_BODY");

    static void CopyContent(StartupStep.Run run)
    {
        var preferences = Engine.Preferences.Current;
        var version = VersionSystem.Instance.VersionData.version;
        if (preferences.GetString(CopiedVersion) == version)
        {
            Log.Info("[CopyStreamingAssetsStep] Not Copying Assets");
            run.End(Error.NONE);
            return;
        }
        Log.Info("[CopyStreamingAssetsStep] Copying Assets");
        Assets.Instance.CopyStreamingAsset(run.Progress, error =>
        {
            if (error == Error.NONE)
                preferences.SetString(CopiedVersion, version);
            run.End(error);
        });
    }

    static void LoadTuning(StartupStep.Run run) => Assets.Instance.SyncMasterManifest(error =>
    {
        if (error != Error.NONE)
        {
            run.End(error);
            return;
        }
        DefinitionSystem.Instance.LoadTuningPackage(
            run.End, (done, total, _) => run.Progress(total > 0 ? (float)done / total : 1));
    });

    static void LoadTexts(StartupStep.Run run) => LocalizationSystem.SyncMainPackage(error =>
    {
        if (error != Error.NONE)
        {
            run.End(error);
            return;
        }
        LocalizationSystem.Instance.Initialize(0, (_, done, total, failed) =>
        {
            if (failed != Error.NONE)
                run.End(failed);
            else if (done == total)
                LocalizationSystem.Instance.LoadLanguagePackage(LocalizationSystem.Localization.SelectedLanguage, run.Report);
        });
    });

    /// <summary>A player without a place in the world is new, and needs no news of what changed before his time.</summary>
    static void ClearNews(StartupStep.Run run)
    {
        if (IsNew)
            GameContextSystem.Instance.ClearPostUpdateAnnouncement(_ => run.End(Error.NONE), _ => run.End(Error.REJECTED));
        else
            run.End(Error.NONE);
    }

    // A client that may not play stays here, with the way to a newer one on the screen.
    static void CheckVersion(StartupStep.Run run)
    {
        if (VersionSystem.Instance.CheckForUpgrade() || VersionSystem.Instance.CheckForDowngrade())
            VersionSystem.Instance.ShowUpgradePopup();
        else
            run.End(Error.NONE);
    }
}
