namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>How much of a resource a squad has dug out, of all that it will bring home.</summary>
public sealed class ExcavationResourceItemController : Holder, IUpdated
{
    readonly AssetIdUtility loadedAssets = new();
    readonly Photo resourceImage;
    readonly Label resourceName;
    readonly Label progressText;
    readonly Bar progressFillImage;
    State<WarDepotOccupantState>? digging;
    int capacity;
    int shown;

    public ExcavationResourceItemController()
    {
        (Height, Grow) = (72, new(1, 0));
        Object.Add(new Image(Plates.Row));
        AddChildren(
            resourceImage = new Photo { Place = Place.Left, Position = new(6, 0), Size = new(58) },
            resourceName = new Label("", TextKind.Caption) { Inset = new(68, 4, 6, 46), IsQuiet = true },
            progressText = new Label("", TextKind.Value) { Inset = new(68, 24, 6, 22) },
            progressFillImage = new Bar(Tone.Amber) { Place = Place.FillBottom, Position = new(31, 8), Size = new(-76, 12) });
    }

    public void Load(string locKey, string spriteName, string key, int resourceCapacity, WarDepotOccupant occupant)
    {
        resourceName.Phrase = Phrase.Key(locKey);
        (capacity, shown) = (resourceCapacity, -1);
        digging = occupant.Resources.ContainsKey(key) ? occupant.GetMiningResourceState(key) : null;
        Update();
        if (shown < 0)
            Show(0);
        loadedAssets.Add(InventoryAsset.GetInventoryItemSprite(spriteName, resourceImage.Object.Id, picture =>
        {
            if (resourceImage.IsAlive)
                resourceImage.Sprite = picture;
        }));
    }

    public void Update()
    {
        if (digging is not { } state)
            return;
        var done = Math.Clamp(state.GetNormalizedProgress(), 0, 1);
        if (done >= 1)
            StopProgress();
        Show((int)(done * capacity));
    }

    /// <summary>It stays where it is.</summary>
    public void StopProgress() => digging = null;

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void Show(int mined)
    {
        if (mined == shown)
            return;
        shown = mined;
        progressText.Value = $"{StringUtility.FancyFormatCompact(mined)}/{StringUtility.FancyFormatCompact(capacity)}";
        progressFillImage.Amount = capacity > 0 ? mined / (float)capacity : 0;
    }
}
