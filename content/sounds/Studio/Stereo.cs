namespace Kelvarn.Content.Sounds;

/// <summary>Sound from two sides.</summary>
sealed record Stereo(Wave Left, Wave Right)
{
    /// <summary>What is the same on both sides is heard in the middle.</summary>
    public static implicit operator Stereo(Wave middle) => new(middle, middle);

    public static Stereo operator +(Stereo one, Stereo other) => new(one.Left + other.Left, one.Right + other.Right);

    public static Stereo operator *(Stereo sound, float volume) => new(sound.Left * volume, sound.Right * volume);

    /// <summary>Noise that differs from side to side: wide, where a single one would sit in the middle.</summary>
    public static Stereo Wide(int seed, Func<int, Wave> make) => new(make(seed), make(seed + 500));

    public Stereo Each(Func<Wave, Wave> change) => new(change(Left), change(Right));

    /// <summary>With its echoes around it.</summary>
    /// <param name="share">How loud they are.</param>
    public Stereo In(Room room, float share)
    {
        var silence = new float[(int)(room.Seconds * 0.8f * Wave.Rate)];
        var whole = Each(side => new Wave([.. side.Samples, .. silence]));
        return whole + room.Answer(whole) * share;
    }
}
