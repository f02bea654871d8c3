/*
 * Checks the sounds that screens play under two holders. Fading the unique holder silences and
 * removes what is in it but leaves the other alone, and loudness follows the player's setting for
 * effects.
 */
namespace Kelvarn.Tests;

using Kelvarn.Controllers;
using Kelvarn.Engine;

/// <summary>The sounds of single screens.</summary>
public sealed class InterfaceAudioTests : GameFixture
{
    readonly Sound hum = new(new short[44100], 1, 44100);

    [Fact]
    public void Sounds_fade_together_and_are_gone_and_the_others_play_on()
    {
        var audio = Stage.Instantiate(() => new AudioSystem());
        // Fading an empty holder must not touch sounds added later: the engine is still at full
        // volume ten frames on.
        audio.FadeAudioVolumeUnique();
        var engine = Stage.Instantiate(() => new SoundObject(hum) { Loops = true }, audio.AudioHolderUnique);
        var wind = Stage.Instantiate(() => new SoundObject(hum) { Loops = true }, audio.AudioHolder);
        Frames(10);
        Assert.Equal((1, true), (engine.Volume, engine.IsAlive));

        audio.FadeAudioVolumeUnique();
        // After 0.1 seconds the fade is under way; after another half second the sound is gone.
        Frames(2, seconds: 0.05);
        Assert.InRange(engine.Volume, 0.1f, 0.9f);
        Frames(10, seconds: 0.05);
        Assert.Equal((false, true, 1), (engine.IsAlive, wind.IsAlive, wind.Volume));
    }

    [Fact]
    public void They_are_as_loud_as_the_player_wants_effects()
    {
        Stage.Instantiate(() => new Kelv.Systems.AudioSystem()).SetSFXVolume(-20);
        Assert.Equal(-20, Audio.Current.Play(hum).Group.Decibels);
    }
}
