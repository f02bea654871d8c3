namespace Kelvarn.Definitions;

/// <summary>A box with a word of advice that lies over the game for a while.</summary>
public sealed class TutorialHintDefinition(Row row)
{
    public string HintTitleLocalizationKey { get; } = row.Text("title_key");

    public string HintContentLocalizationKey { get; } = row.Text("content_key");

    public float HintPopupOffsetY { get; } = row.Float("popup_offset_y");

    /// <summary>In seconds; 0 for no end.</summary>
    public float HintDuration { get; } = row.Float("duration");

    /// <summary>The player goes on playing below it.</summary>
    public bool IgnoreInputs { get; } = row.Flag("ignore_inputs");
}

/// <summary>A subject of the game, explained on a few pages with pictures.</summary>
public sealed class TutorialPopupDefinition(Row row)
{
    /// <summary>The same as the lesson that shows it.</summary>
    public string TutorialPopupId { get; } = row.Key;

    public string TitleLocalizationKey { get; } = row.Text("title_localization_key");

    public string VoiceOverSFXName { get; } = row.Art("voice_over_sfx", AssetKinds.Sounds);

    public IReadOnlyList<TutorialPopupPagesDefinition> Pages { get; } =
        [.. row["pages"].ItemsOrNone.Select(page => new TutorialPopupPagesDefinition(page))];
}

public sealed class TutorialPopupPagesDefinition(Row row)
{
    public string HeaderImage { get; } = row.Art("header_image", AssetKinds.TutorialPictures);

    public string DescriptionLocalizationKey { get; } = row.Text("description_localization_key");
}
