/*
 * Checks how music, jingles and voice lines give way to each other and what unloading leaves
 * behind. The tests load silent sounds into one AudioSystem, keep the sources they get back, let
 * frames pass and compare what is playing and how loud.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Shell;

public sealed class AudioTests : GameFixture
{
    readonly AudioSystem audio;

    public AudioTests() => audio = Stage.Instantiate(() => new AudioSystem());

    [Fact]
    public void Music_takes_turns_and_a_jingle_gives_the_place_back()
    {
        var (march, song, jingle) = (Music("march"), Music("song"), Music("jingle", seconds: 2, loops: false));
        audio.FadeInBGM("march");
        Frames(7);
        audio.FadeInBGM("song");
        // Two frames into the change both pieces must be heard, each at part of its volume.
        Frames(2);
        Assert.True(march.IsPlaying && march.Volume < 1 && song.Volume is > 0 and < 1);
        Frames(5);
        Assert.Equal((false, true, 1f), (march.IsPlaying, song.IsPlaying, song.Volume));

        audio.FadeInBGM("jingle");
        Frames(7);
        Assert.Equal((false, true), (song.IsPlaying, jingle.IsPlaying));
        // The jingle lasts two seconds and doesn't loop, so it runs out here and the song returns
        // at full volume without being asked for.
        Frames(25);
        Assert.Equal((true, 1f, false), (song.IsPlaying, song.Volume, jingle.IsPlaying));
    }

    [Fact]
    public void Nobody_is_interrupted_by_his_own_line_and_everybody_by_another()
    {
        var (order, alarm) = (Effect("order"), Effect("alarm"));
        audio.PlayVO("order");
        Frames(5);
        // Asking for the line that is playing doesn't start it again: it ends in its own time,
        // counted from the first call.
        audio.PlayVO("order");
        Frames(7);
        Assert.False(order.IsPlaying);

        audio.PlayVO("order");
        audio.PlayVO("alarm");
        Assert.Equal((false, true), (order.IsPlaying, alarm.IsPlaying));
    }

    [Fact]
    public void What_a_scene_brought_ends_with_it()
    {
        using var log = Log.Capture();
        var march = Music("march");
        // The name is already taken, so nothing is loaded and null comes back.
        Assert.Null(audio.LoadBGM("march", march.Data));
        audio.FadeInBGM("march");
        audio.UnloadBGMs();
        Assert.False(march.IsPlaying);
        // Unloading stopped the music and also dropped its name, so playing it only writes a log
        // line.
        audio.PlayBGM("march");
        Assert.Contains(log.Lines, line => line.Message.Contains("march - not found", StringComparison.Ordinal));
    }

    AudioSource Music(string name, int seconds = 60, bool loops = true) =>
        audio.LoadBGM(name, new AudioData([Silence(seconds)], "", loops))!;

    AudioSource Effect(string name) => audio.LoadSFX(name, new AudioData([Silence(1)], "", Loops: false))!;

    /// <summary>
    /// One channel at 100 samples a second, so the array's length sets the duration: 200 samples
    /// for two seconds.
    /// </summary>
    static Sound Silence(int seconds) => new(new short[100 * seconds], 1, 100);
}
