namespace Kelvarn.Map;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.ControlTiles;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>A lookout: the player sends his guards there, raises his flag when they have arrived, and finds something in it each day.</summary>
public sealed class ControlTilePopup : TileOptionPopup<TileOptionPayload>, IUpdated
{
    readonly Paragraph holder = new();
    readonly Cell gate = new("gate") { Note = Phrase.Key("LOOKOUT_GATE") };
    readonly Cell time = new("time") { Active = false };
    readonly DefaultPopupPromp prompt = new() { Height = 68 };
    MapControlTile? tile;
    string shown = "";

    public ControlTilePopup()
    {
        Panel.AddChildren(
            holder,
            new Paragraph(Phrase.Key("LOOKOUT_HINT"), TextKind.Caption) { IsQuiet = true },
            new HorizontalLayout { Spacing = 6, Children = [gate, time] },
            prompt);
    }

    protected override float Shown => 0.6f;

    Coord GameCoord => new((int)Data.Coord.X, (int)Data.Coord.Y);

    /// <summary>How high a gate has to be whose guards take it.</summary>
    public static int LevelOf(MapControlTile tile) => LevelKey.Number(tile.TuningId.Split('_')[^1]);

    public override void StartPopup()
    {
        LoadCoordBox(Data.Coord);
        MapSystem.Instance.MapEventHandler.Subscribe(this, change =>
        {
            if (change.Coord == GameCoord)
                Load();
        });
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Load());
        Load();
    }

    public void Update()
    {
        if (tile is not { } lookout)
            return;
        var now = Manager.ServerNowUtc;
        var held = Manager.LocalPlayer.Read<HeldLookouts>();
        var key = lookout.Id.ToString(CultureInfo.InvariantCulture);
        // What can be done, and how long the player waits until then.
        var (state, end) = (held.Goal == lookout.Id && lookout.AttackFinalTime > 0, held.Emptied.TryGetValue(key, out var emptied)) switch
        {
            (true, _) => (lookout.AttackFinalTime > now ? "way" : "claim", lookout.AttackFinalTime),
            (_, true) => (emptied + HeldLookouts.Day > now ? "wait" : "open", emptied + HeldLookouts.Day),
            _ => ("attack", 0L),
        };
        (time.Active, time.Amount) = (end > now, end > now ? TimeUtility.TimeToDisplayStringConverter(end - now, false) : "");
        if (state == shown)
            return;
        shown = state;
        time.Note = Phrase.Key(state == "way" ? "LOOKOUT_ARRIVAL" : "WAR_FACTORY_NEXT_REWARD");
        prompt.Active = state != "wait";
        switch (state)
        {
            case "way":
                prompt.Load(Phrase.Key("LOOKOUT_CALL_BACK"), () => RequestSystem.Instance.ControlTileDefeatBattle(lookout.Id), "retreat");
                break;
            case "claim":
                prompt.Load(Phrase.Key("LOOKOUT_CLAIM"), () => RequestSystem.Instance.ClaimControlTile(lookout.Id), "flag");
                break;
            case "open":
                prompt.Load(Phrase.Key("LOOKOUT_OPEN"), OpenCrate, "gift");
                break;
            case "attack":
                prompt.Load(Phrase.Key("LOOKOUT_SEND"), () => RequestSystem.Instance.AttackControlTile(lookout.Id), "attack");
                break;
        }
    }

    protected override void Destroyed() => Data?.DeslectAction?.Invoke();

    void Load()
    {
        tile = MapSystem.Instance.GetControlTileData(GameCoord);
        if (tile is not { } lookout)
        {
            Complete();
            return;
        }
        // A base without a gate has guards of the first level.
        (shown, gate.Amount, gate.Active) = ("", $"{LevelOf(lookout)}", LevelOf(lookout) > 1);
        Panel.Title = Phrase.Key("TARGET_TITLE", Phrase.Key("LOOKOUT").InCapitals, LevelOf(lookout));
        holder.Phrase = lookout.Owner == 0 ? Phrase.Key("LOOKOUT_FREE")
            : lookout.Owner == Manager.LocalPlayer?.Key ? Phrase.Key("LOOKOUT_OWN")
            : Phrase.Key("LOOKOUT_TAKEN", People.TitleOf(lookout.OwnerName));
    }

    void OpenCrate()
    {
        Complete();
        RequestSystem.Instance.ControlTileCollectCrate(tile!.Id, reward => new RewardsPopupPayload(reward).Open());
    }
}
