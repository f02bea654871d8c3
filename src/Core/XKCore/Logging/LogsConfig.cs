namespace XKCore;

using System.Collections.Immutable;
using System.Text.Json;
using Kelvarn;

public enum LogsEnable
{
    ByTags,
    ForceAll,
    ForceNone,
}

/// <summary>
/// Which information messages are written. Any thread may ask while the developer's overlay changes it: every change puts a new
/// list in place of the old one.
/// </summary>
public sealed class LogsConfig
{
    /// <summary>The built-in configuration.</summary>
    public const string FILE_NAME = "DefaultLoggerConfig";

    static readonly JsonSerializerOptions compact = new(JsonSerializerDefaults.Web);
    static readonly JsonSerializerOptions indented = new(JsonSerializerDefaults.Web) { WriteIndented = true };

    volatile Rules rules = Read(LoadJsonAsset());

    public LogsEnable Enabled
    {
        get => rules.Enable;
        set => rules = rules with { Enable = value };
    }

    public IReadOnlyList<EnabledMessageCondition> Conditions => rules.Conditions;

    /// <summary>A message without tags needs no condition.</summary>
    public bool MessageEnabled(params ReadOnlySpan<LogTag> tags) => rules.Enable switch
    {
        LogsEnable.ForceAll => true,
        LogsEnable.ForceNone => false,
        _ => tags.IsEmpty || IsConditionMet(tags),
    };

    public bool IsConditionMet(ReadOnlySpan<LogTag> tags)
    {
        foreach (var condition in rules.Conditions)
        {
            if (condition.IsMet(tags))
                return true;
        }
        return false;
    }

    public void AddCondition(params IEnumerable<LogTag> tags) =>
        rules = rules with { Conditions = rules.Conditions.Add(new EnabledMessageCondition(tags)) };

    /// <summary>Removes every condition with exactly these tags, in whatever order.</summary>
    public void RemoveCondition(params LogTag[] tags) =>
        rules = rules with { Conditions = rules.Conditions.RemoveAll(condition => condition.TagsEquals(tags)) };

    public string ToJson(bool indent)
    {
        var conditions = rules.Conditions
            .Select(condition => new ConditionData([.. condition.RequiredTags.Select(tag => tag.Name)]));
        return JsonSerializer.Serialize(new Data((int)rules.Enable, [.. conditions]), indent ? indented : compact);
    }

    /// <summary>Takes over a stored configuration; without one, or if it can't be read, the built-in one.</summary>
    public void Load(string? json)
    {
        try
        {
            rules = Read(json ?? LoadJsonAsset());
        }
        catch (JsonException error)
        {
            Log.Warning($"[LogsConfig] can't be read, {FILE_NAME} is used: {error.Message}");
            rules = Read(LoadJsonAsset());
        }
    }

    static string LoadJsonAsset()
    {
        using var stream = typeof(LogsConfig).Assembly.GetManifestResourceStream(FILE_NAME + ".json")!;
        return new StreamReader(stream).ReadToEnd();
    }

    public override string ToString() => $"Enable: {rules.Enable}\nConditions: {string.Join("; ", rules.Conditions)}";

    static Rules Read(string json)
    {
        var data = JsonSerializer.Deserialize<Data>(json, compact) ?? throw new JsonException("it is empty");
        return new Rules((LogsEnable)data.Enable, [.. (data.Conditions ?? []).Select(
            condition => new EnabledMessageCondition((condition.Tags ?? []).Select(name => new LogTag(name))))]);
    }

    sealed record Rules(LogsEnable Enable, ImmutableArray<EnabledMessageCondition> Conditions);

    sealed record Data(int Enable, ConditionData[]? Conditions);

    sealed record ConditionData(string[]? Tags);
}
