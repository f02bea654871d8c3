/*
 * Tries out the audio system with buttons that start it, fetch the clips, play one and drop them
 * again. Loading hands each clip to AudioSystem from a callback, so a sound is registered only
 * once its callback has run. Loading and playing draw on the same array of names.
 */
namespace Kelvarn.Debug;

using Kelv.Systems;
using Miravoll.Utility;

/// <summary>Loads music and the sounds of a battle, and plays any of them.</summary>
sealed class AudioTestController : DemoPart
{
    const string bgmAssetName = "LOD1";

    static readonly string[] sfxAssetNames =
    [
        "Battle_Hero_Gunfire", "Battle_Hero_Destruction", "Battle_Hero_Take_Damage", "Battle_Deadeye_Gunfire", "Battle_Gambler_Gunfire",
        "Battle_Scorcher_Flamethrower",
    ];

    public AudioTestController() : base("SOUNDS") => AddChildren(
        Line(Button("Start", () => AudioSystem.Instance.Initialize()), Button("Load", OnLoadAudio)),
        Line(Button("Play", OnPlayAudio), Button("Unload", OnUnloadAudio)));

    public static void OnLoadAudio()
    {
        BGMAsset.GetBGMAudioData(bgmAssetName, data =>
        {
            if (data is not null)
                AudioSystem.Instance.LoadBGM(bgmAssetName, data);
        });
        foreach (var name in sfxAssetNames)
        {
            SFXAsset.GetSFXAudioData(name, data =>
            {
                // A name without data is passed over silently, and the other names are still
                // requested.
                if (data is not null)
                    AudioSystem.Instance.LoadSFX(name, data);
            });
        }
    }

    /// <summary>
    /// Next excludes its upper bound, so the six names give an index from 0 to 5.
    /// </summary>
    public static void OnPlayAudio() => AudioSystem.Instance.PlaySFX(sfxAssetNames[Random.Shared.Next(sfxAssetNames.Length)], true);

    public static void OnUnloadAudio()
    {
        AudioSystem.Instance.UnloadBGMs();
        AudioSystem.Instance.UnloadSFXs();
    }
}
