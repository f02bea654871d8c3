namespace Kelvarn.Engine;

using System.Collections.Frozen;
using System.Text;

/// <summary>Makes what the game asks for from the bytes of a file. The kind asked for decides how they are read.</summary>
static class AssetReader
{
    static readonly FrozenDictionary<Type, Func<string, byte[], object>> readers =
        new Dictionary<Type, Func<string, byte[], object>>
        {
            [typeof(byte[])] = static (_, file) => file,
            [typeof(string)] = static (_, file) => Encoding.UTF8.GetString(file),
            [typeof(Model)] = static (name, file) => ModelFile.Read(name, file),
            [typeof(Texture)] = static (_, file) => TextureFile.Read(file),
            [typeof(Sprite)] = static (name, file) =>
                IsOutline(file) ? new Icon(name, Encoding.UTF8.GetString(file)) : new TextureSprite(TextureFile.Read(file)),
            [typeof(Icon)] = static (name, file) => new Icon(name, Encoding.UTF8.GetString(file)),
            [typeof(Sound)] = static (_, file) => SoundFile.Read(new MemoryStream(file)),
        }.ToFrozenDictionary();

    public static object Read<T>(string name, byte[] file) => readers.TryGetValue(typeof(T), out var read)
        ? read(name, file)
        : throw new InvalidOperationException($"No file is a {typeof(T).Name}.");

    /// <summary>
    /// What it always does, like a flag in the wind, it does from the start; its other clips wait until they are played.
    /// </summary>
    public static Template ModelTemplate(string name, Model model) => new(name, () =>
    {
        var view = new ModelView(model);
        if (model.Clips.Count > 0)
        {
            var always = model.Clips.FirstOrDefault(clip => clip.Name == "Idle");
            view.Object.Add(new Animator(model.Clips) { First = always is null ? null : new AnimatorState(always.Name, always) });
        }
        return view;
    });

    /// <summary>An outline is a text that begins by moving the pen; no picture file begins so.</summary>
    static bool IsOutline(byte[] file) => file is [(byte)'M' or (byte)'m', _, ..];
}
