namespace Kelvarn.Definitions;

public enum EffectType
{
    Screen = 0,
    SFX = 1,
    BGM = 2,
}

public enum Playmode
{
    Play = 0,
    Stop = 1,
}

/// <summary>A conversation between the heroes, line by line.</summary>
public sealed class DialogsDefinition(Row row)
{
    public string Id { get; } = row.Key;
    public IReadOnlyList<Dialog> Dialogs { get; } = [.. row.Items.Select(line => new Dialog(line))];
}

/// <summary>What one hero says, where on the screen, and what is heard and seen with it.</summary>
public sealed class Dialog(Row line)
{
    public string HeroName { get; } = line.Text("hero_name");
    public string Position { get; } = line.Text("position");
    public string LocalizationKey { get; } = line.Text("localizationKey");

    /// <summary>Who stands in for whom in the text.</summary>
    public IReadOnlyDictionary<string, string> Characters { get; } =
        line["character"].EntriesOrNone.ToDictionary(entry => entry.Key, entry => entry.Value.AsString());

    public IReadOnlyList<DialogEffect> Effects { get; } =
        [.. line["effect"].ItemsOrNone.Select(effect => new DialogEffect(effect))];
}

public sealed class DialogEffect(Row effect)
{
    public EffectType Type { get; } = effect.Text("type") switch
    {
        "sfx" => EffectType.SFX,
        "bgm" => EffectType.BGM,
        _ => EffectType.Screen,
    };

    public Playmode Playmode { get; } = effect.Text("playmode") == "Play" ? Playmode.Play : Playmode.Stop;
    public string Marker { get; } = effect.Text("marker");
    public string EffectKey { get; } = effect.Text("key");
}
