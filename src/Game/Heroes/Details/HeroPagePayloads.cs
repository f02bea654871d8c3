namespace Kelvarn.Heroes;

/// <summary>What the page of a hero is told: about whom it is, and the ways that lead on from it.</summary>
/// <param name="LoadHeroCollectionAction">Opens the page of his parts, told a part and its place.</param>
public sealed record HeroDetailsPayload(
    string HeroKey,
    Action LoadHeroStatsAction,
    Action LoadHeroExperienceAction,
    Action<string, int> LoadHeroCollectionAction);

/// <summary>What the page of a hero's parts is told.</summary>
/// <param name="PopBreadcrumb">Leads back to the hero.</param>
/// <param name="PartKey">The part of the place that is chosen first.</param>
public sealed record HeroCollectionPayload(string HeroKey, Action PopBreadcrumb, string PartKey, int PartIndex);
