namespace Kelvarn.Definitions;

/// <summary>A gift that comes as a letter: what it says, and what lies in it.</summary>
public sealed class MailBoxRewardDefinition(Row row)
{
    public string RewardKey { get; } = row.Key;

    /// <summary>The key of its text, as each player reads it in his language.</summary>
    public string Title { get; } = row.Text("title");

    public string Message { get; } = row.Text("message");

    public IReadOnlyList<Payload> Payloads { get; } =
        [.. row.Find("payload").ItemsOrNone.Where(part => part.IsMap).Select(part => new Payload(part))];

    public sealed class Payload(Row row)
    {
        public string ItemId { get; } = row.Link("id", RecipeComponent.TableOf(row.Text("type")));
        public string Type { get; } = RecipeComponent.TypeOf(row);
        public int Count { get; } = row.Int("count");
    }
}
