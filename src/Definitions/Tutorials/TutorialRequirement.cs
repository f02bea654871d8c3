namespace Kelvarn.Definitions;

public enum TutorialRequirementName
{
    /// <summary>A number or a mark that follows from the player's state.</summary>
    PlayerData,

    /// <summary>What he has chosen last.</summary>
    PlayerSelection,
    SceneName,

    /// <summary>A question that the game answers itself.</summary>
    Custom,
}

public enum TutoriaSelectionRequirementType
{
    Building,
    MapTile,
    WindowName,
}

public enum TutorialPlayerQuantityComparer
{
    Equals,
    NotEquals,
    GreaterThan,
    LessThan,
    GreaterOrEqualsThan,
    LessOrEqualsThan,

    // These two ask for marks, the others for numbers.
    Complete,
    NotComplete,
}

/// <summary>Something that has to be so before a lesson, or one of its steps, begins.</summary>
public sealed class TutorialRequirement(Row row)
{
    public TutorialRequirementName Name { get; } = row.Text("Name") switch
    {
        "PlayerData" => TutorialRequirementName.PlayerData,
        "PlayerSelection" => TutorialRequirementName.PlayerSelection,
        "Custom" => TutorialRequirementName.Custom,
        _ => TutorialRequirementName.SceneName,
    };

    public TutorialRequirementArgs Args { get; } =
        row.Find("Args") is { IsMap: true } args ? TutorialRequirementArgs.Read(args) : new TutorialRequirementArgs();
}

public sealed record TutorialRequirementArgs
{
    /// <summary>One of them has to be open.</summary>
    public IReadOnlyList<string> SceneNames { get; init; } = [];

    public TutoriaSelectionRequirementType SelectionType { get; init; }

    /// <summary>What has to be chosen.</summary>
    public string ObjectName { get; init; } = "";

    /// <summary>The name of the number or mark.</summary>
    public string Key { get; init; } = "";

    public long Quantity { get; init; }

    public TutorialPlayerQuantityComparer Comparer { get; init; }

    /// <summary>One of these questions has to be answered with yes.</summary>
    public IReadOnlyList<string> MethodNames { get; init; } = [];

    public static TutorialRequirementArgs Read(Row args) => new()
    {
        SceneNames = args.Texts("SceneName"),
        SelectionType = args.Text("SelectionType") switch
        {
            "Building" => TutoriaSelectionRequirementType.Building,
            "MapTile" => TutoriaSelectionRequirementType.MapTile,
            _ => TutoriaSelectionRequirementType.WindowName,
        },
        ObjectName = args.Text("ObjectName"),
        Key = args.Text("Key"),
        Quantity = args.Int("Quantity"),
        Comparer = args.Text("Comparer") switch
        {
            "Equals" => TutorialPlayerQuantityComparer.Equals,
            "NotEquals" => TutorialPlayerQuantityComparer.NotEquals,
            "GreaterThan" => TutorialPlayerQuantityComparer.GreaterThan,
            "LessThan" => TutorialPlayerQuantityComparer.LessThan,
            "GreaterOrEqualsThan" => TutorialPlayerQuantityComparer.GreaterOrEqualsThan,
            "Complete" => TutorialPlayerQuantityComparer.Complete,
            "NotComplete" => TutorialPlayerQuantityComparer.NotComplete,
            _ => TutorialPlayerQuantityComparer.LessOrEqualsThan,
        },
        MethodNames = args.Texts("MethodNames"),
    };

    /// <summary>Whether a number fits. Numbers are neither complete nor incomplete.</summary>
    public bool Fits(long value) => Comparer switch
    {
        TutorialPlayerQuantityComparer.Equals => value == Quantity,
        TutorialPlayerQuantityComparer.NotEquals => value != Quantity,
        TutorialPlayerQuantityComparer.GreaterThan => value > Quantity,
        TutorialPlayerQuantityComparer.LessThan => value < Quantity,
        TutorialPlayerQuantityComparer.GreaterOrEqualsThan => value >= Quantity,
        TutorialPlayerQuantityComparer.LessOrEqualsThan => value <= Quantity,
        _ => false,
    };

    /// <summary>Whether a mark fits. One that was never set counts as not complete.</summary>
    public bool Fits(bool? mark) => Comparer switch
    {
        TutorialPlayerQuantityComparer.Complete => mark == true,
        TutorialPlayerQuantityComparer.NotComplete => mark != true,
        _ => false,
    };
}
