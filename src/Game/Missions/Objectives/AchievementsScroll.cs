namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Marks the list of what the player can achieve, for whoever has to find it.</summary>
public sealed class AchievementsScroll : Component
{
    /// <summary>The last one that was made, while it is there.</summary>
    public static AchievementsScroll? Instance => Game.Current.Find<AchievementsScroll>();

    protected override void Created() => Game.Current.Set(this);

    protected override void Destroyed() => Game.Current.Remove(this);
}

/// <summary>Marks the row of what an achievement brings.</summary>
public sealed class AchievementItemScroll : Component
{
    /// <inheritdoc cref="AchievementsScroll.Instance"/>
    public static AchievementItemScroll? Instance => Game.Current.Find<AchievementItemScroll>();

    protected override void Created() => Game.Current.Set(this);

    protected override void Destroyed() => Game.Current.Remove(this);
}
