namespace Kelvarn.Heroes;

using Kelvarn.UI;

/// <param name="LoadHeroCollectionAction">Opens the page of a part, told its key and its slot.</param>
public sealed record HeroDetailsPayload(
    string HeroKey,
    Action LoadHeroStatsAction,
    Action LoadHeroExperienceAction,
    Action<string, int> LoadHeroCollectionAction);

/// <param name="PopBreadcrumb">Leads back to the hero.</param>
/// <param name="PartKey">The part of the slot that is chosen first.</param>
public sealed record HeroCollectionPayload(string HeroKey, Action PopBreadcrumb, string PartKey, int PartIndex);

// Pages of one hero that are still to come: what they will be about is settled.

public sealed class HeroDetailsController : Content<HeroDetailsPayload>
{
    public override void Load(HeroDetailsPayload payload) => Log.Warning("[HeroDetailsController] isn't there yet");
}

/// <summary>Told the key of the hero.</summary>
public sealed class HeroStatsController : Content<string>
{
    public override void Load(string payload) => Log.Warning("[HeroStatsController] isn't there yet");
}

/// <summary>Told the key of the hero.</summary>
public sealed class HeroAddExperienceController : Content<string>
{
    public override void Load(string payload) => Log.Warning("[HeroAddExperienceController] isn't there yet");
}

public sealed class HeroCollectionController : Content<HeroCollectionPayload>
{
    public override void Load(HeroCollectionPayload payload) => Log.Warning("[HeroCollectionController] isn't there yet");
}
