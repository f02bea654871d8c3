namespace Miravoll.Assets;

using Kelvarn;

/// <summary>Stands for one request to load something. 0 is none.</summary>
public readonly record struct AssetId(int Id)
{
    /// <summary>The next number that will be given out in this game.</summary>
    public static int Index => Game.Current.GetOrCreate<Numbers>().Next;

    public static AssetId GenerateAssetId() => new(Game.Current.GetOrCreate<Numbers>().Next++);

    public override int GetHashCode() => Id;

    sealed class Numbers
    {
        public int Next { get; set; } = 1;
    }
}
