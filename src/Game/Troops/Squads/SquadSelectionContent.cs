namespace Kelvarn.Troops;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using TroopContract = Kelvarn.Player.TroopContract;

/// <summary>
/// The places of a squad, as they stand on the field. Heroes and troops are put into them; what that means is up to the screen around
/// it, which reads <see cref="SelectedDataSlots"/>.
/// </summary>
public sealed class SquadSelectionContent : Content
{
    /// <summary>As the active tab: no empty place is opened by itself.</summary>
    public const string NoSquadSlotType = "NONE";

    /// <summary>At either end of a row.</summary>
    public const float Margin = 8;

    readonly SquadSelectionSlot[] slots;
    readonly Dictionary<string, SquadSelectionSlot> squadSlots = [];
    readonly Dictionary<string, string> selectedDataSlots = [];
    readonly Label minHeroLevelText;
    readonly bool isNarrow;
    readonly SingleRequest fetching = new("heroes_repair_complete", () => { });
    string selectedSlot = "";
    string activeTab = "";
    bool activeActions;

    /// <param name="isLine">All stand in one row.</param>
    public SquadSelectionContent(bool isLine = false) : this([.. Arena.OffenseSlots.Keys.Select(key => new SquadCardSlot(key))])
    {
        isNarrow = isLine;
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Align = Anchor.Bottom,
            Padding = new Edges(Margin, isLine ? 7 : 14),
            Spacing = 12,
            Children = isLine ? [MakeLine()] : [.. FindRows()],
        });
    }

    /// <param name="slots">They stand wherever the screen has put them.</param>
    public SquadSelectionContent(SquadSelectionSlot[] slots)
    {
        this.slots = slots;
        AddChildren(minHeroLevelText = new Label
        {
            Place = Place.FillTop, Height = 34, Align = Anchor.Center, HasEdge = true, Active = false,
        });
    }

    /// <summary>What each taken place holds: the key of a hero's definition, or that of a troop.</summary>
    public IReadOnlyDictionary<string, string> SelectedDataSlots => selectedDataSlots;

    public Action? OnHeroSlotClicked { get; set; }

    /// <summary>Told the type of the place.</summary>
    public Action<string>? OnTroopSlotClicked { get; set; }

    /// <summary>What the field of battle adds to the player's own bonuses.</summary>
    public IReadOnlyDictionary<string, float>? FieldBonuses { get; set; }

    /// <summary>Told the hero's key, and whether he came or went.</summary>
    public Action<string, bool>? UpdateHeroPower { get; set; }

    public Action<string, bool>? UpdateTroopPower { get; set; }

    /// <summary>The place that the next one goes to; empty when there is none.</summary>
    public string SelectedSlot => selectedSlot;

    static BattleArenaDefinition Arena
    {
        get
        {
            var definitions = DefinitionSystem.Instance;
            return definitions.GetBattleArenaDefinition(
                definitions.GetGameConfigDefinition().Get<string>(GameConfigKey.pvp_arena) ?? "")!;
        }
    }

    public override void Load()
    {
        activeActions = true;
        var places = Arena.OffenseSlots;
        foreach (var slot in slots)
        {
            slot.Load(OnSlotClicked);
            slot.Type = places.GetValueOrDefault(slot.SlotKey)?.Type ?? "";
            squadSlots[slot.SlotKey] = slot;
        }
    }

    public void OnSlotClicked(string slotKey)
    {
        if (squadSlots.TryGetValue(slotKey, out var slot))
            OnSlotClicked(slot);
    }

    public void OnSlotClicked(SquadSelectionSlot slot)
    {
        if (slot.Type == PlatoonSlotType.Hero)
            OnHeroClicked(slot);
        else
            OnTroopClicked(slot);
    }

    /// <summary>The player wants a hero in the chosen place. He comes if he can be sent; otherwise the player is told why not.</summary>
    /// <param name="came">Called when he has come, which may take a while.</param>
    public void PickHero(PlayerHeroData hero, Action? came = null)
    {
        var place = selectedSlot;
        // Whoever stands there already only leaves it.
        if (selectedDataSlots.GetValueOrDefault(place) == hero.DefinitionKey)
        {
            SelectHero(hero);
            came?.Invoke();
            return;
        }
        Admit(hero, () =>
        {
            // The player may have turned to another place meanwhile.
            if (selectedSlot == place && FindHero(hero.DefinitionKey) is { } present)
                SelectHero(present);
            else
                Move(place, hero.DefinitionKey);
            came?.Invoke();
        });
    }

    /// <summary>A hero of the player goes to the chosen place, from wherever he stands. In that very place he only leaves it.</summary>
    public void SelectHero(PlayerHeroData hero)
    {
        var held = selectedDataSlots.FirstOrDefault(slot => slot.Value == hero.DefinitionKey).Key;
        if (held is not null)
            RemoveHero(held);
        if (selectedSlot.Length > 0 && held != selectedSlot)
        {
            RemoveHero(selectedSlot);
            AddHero(selectedSlot, hero.DefinitionKey, hero.Level, hero.Tier, hero.Collection.Level, hero.NormalizedHP, hero.State);
        }
        UpdateSelectSlotState();
    }

    /// <summary>Whoever is meant by a key of <see cref="SelectedDataSlots"/> takes a place, from whoever stands there.</summary>
    public void Put(string slot, string key)
    {
        if (squadSlots.GetValueOrDefault(slot)?.Type == PlatoonSlotType.Hero)
            RemoveHero(slot);
        else
            RemoveFrontTroop(slot);
        if (FindHero(key) is { } hero)
            AddHero(slot, key, hero.Level, hero.Tier, hero.Collection.Level, hero.NormalizedHP);
        else if (TroopKey.Parse(key) is { Name.Length: > 0 } troop)
            AddFrontTroop(slot, new TroopContract(troop.Name, troop.Level, troop.Tier, 1));
    }

    /// <summary>Shows into which places somebody can be dragged.</summary>
    public void Invite(string key)
    {
        foreach (var slot in slots)
            slot.Selected = Fits(slot, key);
    }

    /// <summary>Somebody was dragged to a place. Whoever stands there leaves it.</summary>
    /// <param name="place">None when he was let go beside all of them.</param>
    public void Drop(SquadSelectionSlot? place, string key)
    {
        if (!IsAlive)
            return;
        foreach (var slot in slots)
            slot.Selected = slot.SlotKey == selectedSlot;
        if (place is null || !Fits(place, key) || selectedDataSlots.GetValueOrDefault(place.SlotKey) == key)
            return;
        if (FindHero(key) is { } hero)
        {
            Admit(hero, () =>
            {
                Move(place.SlotKey, key);
                GoOn();
            });
        }
        else if (MakeFree(key))
        {
            Put(place.SlotKey, key);
            GoOn();
        }

        void GoOn()
        {
            OnSlotClicked(place);
            UpdateSelectSlotState();
        }
    }

    /// <summary>A hero whom only his numbers describe.</summary>
    public void SelectHero(string slot, HeroStats stats) =>
        AddHero(slot, stats.HeroKey, stats.HeroLevel, stats.HeroTier, stats.HeroCollectionLevel, stats.HeroHealthPercent);

    /// <summary>The troop that stands in the place already leaves it.</summary>
    /// <param name="slot">The chosen place when this is empty.</param>
    public void SelectTroop(string troopName, int level, int tier, string slot = "")
    {
        var isOwn = slot.Length == 0;
        if (isOwn)
            slot = selectedSlot;
        if (slot.Length == 0)
            return;
        var troop = TroopContract.GetTroopKey(troopName, level, tier);
        var old = selectedDataSlots.GetValueOrDefault(slot);
        if (isOwn && old != troop && !MakeFree(troop))
            return;
        if (old is not null)
            RemoveFrontTroop(slot);
        if (old != troop)
            AddFrontTroop(slot, new TroopContract(troopName, level, tier, 1));
        UpdateSelectSlotState();
    }

    /// <summary>Lets a hero in who can be sent. One who only waits in the garage is fetched first.</summary>
    void Admit(PlayerHeroData hero, Action enter)
    {
        if (PlayerSystem.Instance.PlayerRepairQueue.RepairBaysByHeroId.GetValueOrDefault(hero.InstanceId) is { } repair && repair.State.IsExpired())
        {
            fetching.Send(
                (done, refused) => RequestSystem.Instance.CompleteRepairHero(repair.HeroId, repair.BuildingId, done, refused),
                () => StartRoutine(Enter()));
        }
        else if (HeroWays.MaySend(hero))
        {
            enter();
        }

        // Only after the answer everybody knows that he is whole.
        IEnumerator<Wait> Enter()
        {
            yield return Wait.Frame;
            enter();
        }
    }

    /// <summary>A hero leaves wherever he stands for another place.</summary>
    void Move(string slot, string hero)
    {
        if (selectedDataSlots.FirstOrDefault(place => place.Value == hero).Key is { } held)
            RemoveHero(held);
        Put(slot, hero);
    }

    /// <summary>When all of a kind stand in the squad, one of them leaves his place for another.</summary>
    /// <returns>Whether the player has one to place.</returns>
    bool MakeFree(string troop)
    {
        var count = PlayerSystem.Instance.PlayerTroopContracts.TroopContracts.GetValueOrDefault(troop)?.Count ?? 0;
        if (selectedDataSlots.Values.Count(used => used == troop) < count)
            return true;
        if (selectedDataSlots.LastOrDefault(slot => slot.Value == troop).Key is not { } held)
            return false;
        RemoveFrontTroop(held);
        return true;
    }

    /// <summary>Chooses the place that the next one goes to. With neither given, the next free one.</summary>
    /// <param name="tab">The type of places that can be chosen.</param>
    public void UpdateSelectSlotState(string tab = "", string slot = "")
    {
        var isOtherSlot = slot.Length > 0 && slot != selectedSlot;
        var isOtherTab = tab.Length > 0 && tab != activeTab;
        var isNext = slot.Length == 0 && tab.Length == 0;
        if (!isOtherSlot && !isOtherTab && !isNext)
            return;
        var last = selectedSlot;
        Choose("");
        if (isOtherTab)
            activeTab = tab;
        if (isOtherSlot && squadSlots.GetValueOrDefault(slot)?.Type == activeTab)
            Choose(slot);
        else if (isOtherTab || isNext)
            Choose(slots.FirstOrDefault(free => free.Type == activeTab && !selectedDataSlots.ContainsKey(free.SlotKey))?.SlotKey ?? "");
        if (isNext && selectedSlot.Length == 0 && activeTab != NoSquadSlotType && slots.FirstOrDefault(free => free.Empty) is { } empty)
            OnSlotClicked(empty);
        // In a full squad whoever is picked next takes somebody's place.
        if ((isNext || isOtherTab) && selectedSlot.Length == 0)
        {
            var held = slots.FirstOrDefault(held => held.Type == activeTab && held.SlotKey == last)
                ?? slots.FirstOrDefault(held => held.Type == activeTab);
            Choose(held?.SlotKey ?? "");
        }
    }

    public void SetDefaultSlot(string slotKey) => selectedSlot = slotKey;

    public void DisableActions() => activeActions = false;

    /// <summary>Says from which level on heroes are wanted here.</summary>
    public void HeroLevelRequired(int level)
    {
        minHeroLevelText.Phrase = Phrase.Key("WAR_DEPOT_MIN_HERO_LEVEL_LABEL", level);
        minHeroLevelText.Active = level > 1;
    }

    /// <summary>Those who have been chosen, ready for battle.</summary>
    /// <param name="places">Where they will stand.</param>
    public IEnumerable<(PlatoonSlot Slot, PlatoonData Platoon)> GetPlatoons(IReadOnlyDictionary<string, PlatoonSlot> places)
    {
        foreach (var (key, slot) in places)
        {
            if (!selectedDataSlots.TryGetValue(key, out var held))
                continue;
            if (slot.Type == PlatoonSlotType.Hero)
            {
                if (FindHero(held) is { } hero)
                    yield return (slot, PlatoonData.FromHeroInstance(hero, slot.Layer, FieldBonuses));
            }
            else if (TroopStats.FindTroop(held, FieldBonuses) is { } troop && slot.Type.Contains(troop.Definition.BattleSlotType, StringComparison.Ordinal))
            {
                yield return (slot, PlatoonData.FromTroopStats(troop.Stats, troop.Definition, slot.Layer));
            }
        }
    }

    /// <summary>The keys of places as they lie on the field.</summary>
    public static List<string> FromLeftToRight(IReadOnlyDictionary<string, PlatoonSlot> places) =>
        [.. places.OrderBy(place => place.Value.PosX).Select(place => place.Key)];

    HorizontalLayout MakeLine()
    {
        foreach (var slot in slots)
            (slot.Width, slot.Grow) = (100, new(1, 0));
        return new HorizontalLayout
        {
            Spacing = 6,
            Height = SquadCardSlot.Tall,
            Children = [.. FromLeftToRight(Arena.OffenseSlots).Select(key => slots.First(slot => slot.SlotKey == key))],
        };
    }

    /// <summary>Those who support the others stand behind them; from left to right as on the field.</summary>
    IEnumerable<HorizontalLayout> FindRows()
    {
        var places = Arena.OffenseSlots;
        return slots
            .GroupBy(slot => places[slot.SlotKey].Type == PlatoonSlotType.SupportUnit)
            .OrderByDescending(row => row.Key)
            .Select(row => new HorizontalLayout
            {
                Align = Anchor.Center,
                Spacing = 12,
                Height = SquadCardSlot.Tall,
                Children = [.. row.OrderBy(slot => places[slot.SlotKey].PosX)],
            });
    }

    static PlayerHeroData? FindHero(string key) => PlayerSystem.Instance.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(key);

    static bool Fits(SquadSelectionSlot slot, string key) => FindHero(key) is not null
        ? slot.Type == PlatoonSlotType.Hero
        : DefinitionSystem.Instance.GetTroopDefinition(TroopKey.Parse(key).Name) is { } troop
            && slot.Type.Contains(troop.BattleSlotType, StringComparison.Ordinal);

    void Choose(string slot)
    {
        squadSlots.GetValueOrDefault(selectedSlot)?.Selected = false;
        selectedSlot = slot;
        squadSlots.GetValueOrDefault(selectedSlot)?.Selected = true;
    }

    void OnHeroClicked(SquadSelectionSlot slot)
    {
        if (!activeActions)
            return;
        OnHeroSlotClicked?.Invoke();
        if (slot.SlotKey != selectedSlot)
            UpdateSelectSlotState(slot: slot.SlotKey);
    }

    void OnTroopClicked(SquadSelectionSlot slot)
    {
        OnTroopSlotClicked?.Invoke(slot.Type);
        if (slot.SlotKey != selectedSlot)
            UpdateSelectSlotState(slot: slot.SlotKey);
    }

    /// <param name="state">Only who defends a place may be away from it for a while.</param>
    void AddHero(
        string slotKey, string heroKey, int level, int tier, int collectionLevel, float health, HeroState state = HeroState.Idle)
    {
        if (!squadSlots.TryGetValue(slotKey, out var slot))
            return;
        if (slot.SquadCardContent is { } holder)
        {
            var card = new HeroSquadCard { Place = Place.Fill, Size = default };
            card.Load(heroKey, level, tier, collectionLevel, state, health, true, _ => OnHeroClicked(slot));
            holder.AddChildren(card);
        }
        Take(slot, heroKey);
        UpdateHeroPower?.Invoke(heroKey, true);
    }

    void RemoveHero(string slotKey)
    {
        if (Clear(slotKey) is { } hero)
            UpdateHeroPower?.Invoke(hero, false);
    }

    void AddFrontTroop(string slotKey, TroopContract troop)
    {
        if (!squadSlots.TryGetValue(slotKey, out var slot))
            return;
        if (slot.SquadCardContent is { } holder)
        {
            // In a row there is room for one soldier only.
            var card = isNarrow
                ? new TroopCardController { Place = Place.Fill, Size = default, IsNarrow = true, Nearer = 14 }
                : new TroopCardController { Place = Place.Fill, Size = default };
            card.Load(troop.TroopName, troop.Level, troop.Tier, _ => OnTroopClicked(slot));
            holder.AddChildren(card);
        }
        Take(slot, troop.TroopId);
        UpdateTroopPower?.Invoke(troop.TroopId, true);
    }

    void RemoveFrontTroop(string slotKey)
    {
        if (Clear(slotKey) is { } troop)
            UpdateTroopPower?.Invoke(troop, false);
    }

    void Take(SquadSelectionSlot slot, string key)
    {
        slot.Empty = false;
        selectedDataSlots[slot.SlotKey] = key;
    }

    /// <returns>Who stood there.</returns>
    string? Clear(string slotKey)
    {
        if (!selectedDataSlots.Remove(slotKey, out var key))
            return null;
        var slot = squadSlots[slotKey];
        foreach (var card in slot.SquadCardContent?.Object.Children.ToArray() ?? [])
            card.Destroy();
        slot.Empty = true;
        return key;
    }
}
